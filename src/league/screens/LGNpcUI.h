// The league's guide: a figure who enters, speaks, and leaves when the player presses the button.
#pragma once

#include <functional>
#include <optional>

#include "engine/canvas/Text.h"
#include "ui/common/shows/DialogAnimations.h"
#include "ui/framework/Screen.h"

struct LGNpcUIProperties final : PanelProperties {
    LGNpcUIProperties() = default;
    explicit LGNpcUIProperties(std::string dialog, std::function<void()> callback = nullptr, bool hideDarkImage = false)
        : Dialog(std::move(dialog)), callback(std::move(callback)), HideDarkImage(hideDarkImage) {}
    std::string Dialog;              // what the guide says, in the player's language
    std::function<void()> callback;  // called when the guide has left; may be empty
    bool HideDarkImage = false;
    // When set, the guide is small and the text is at this height above the middle of the screen, so that it doesn't
    // hide what the guide explains.
    std::optional<float> smallGuideY;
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
    void ApplyLayout();
    void OnClickEnterBtn();
};
