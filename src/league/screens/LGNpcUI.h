// The league's guide: he steps in, speaks, and goes when the player has read it.
#pragma once

#include <functional>
#include <optional>

#include "engine/canvas/Text.h"
#include "ui/common/shows/DialogShows.h"
#include "ui/framework/Screen.h"

struct LGNpcUIProperties final : PanelProperties {
    LGNpcUIProperties() = default;
    explicit LGNpcUIProperties(std::string dialog, std::function<void()> callback = nullptr, bool hideDarkImage = false)
        : Dialog(std::move(dialog)), callback(std::move(callback)), HideDarkImage(hideDarkImage) {}
    std::string Dialog;              // in the player's language
    std::function<void()> callback;  // when he has gone; may be empty
    bool HideDarkImage = false;
    std::optional<float> smallAt;  // he stands small, his words so far above the middle: what he shows stays in sight
};

class LGNpcUI final : public APanelController<LGNpcUIProperties> {
public:
    Field<Node> darkImage{this, "darkImage"};
    Field<Button> enterBtn{this, "enterBtn"};
    Field<LGNpcUIAnim> anim{this, "anim"};
    Field<Text> desc{this, "desc"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void Place();
    void OnClickEnterBtn();
};
