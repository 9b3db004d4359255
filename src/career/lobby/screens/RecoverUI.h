// Restores energy or form: most of it for watching a video, all of it for diamonds. A normal form can only be improved
// with diamonds.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class RecoverUI final : public APanelController<VORecoverData>, public ICheckNextPop {
public:
    Field<Text> titleTxt{this, "titleTxt"}, messageTxt{this, "messageTxt"};
    Field<Button> closeBtn{this, "closeBtn"};
    Field<VideoBtn> videoBtn{this, "videoBtn"};
    Field<Button> diamondBtn{this, "diamondBtn"};
    Field<Text> diamondText{this, "diamondText"};
    Field<Node> iconImageEnergy{this, "iconImageEnergy"};
    // Today's form, and the form to which each offer would bring it.
    Field<Image> iconImageState{this, "iconImageState"}, videoFormIcon{this, "videoFormIcon"},
        diamondFormIcon{this, "diamondFormIcon"};
    Field<Text> formRule{this, "formRule"};
    Field<Text> videoTitleText{this, "videoTitleText"}, costTitleText{this, "costTitleText"};
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void AddListeners() override;
    void RemoveListeners() override;
    void OnPropertiesSet() override;
    void AfterActive() override;

private:
    void RefreshPrice();
    void OnClose();
    void OnVideo(const std::shared_ptr<VORecoverData>& requestedRecovery);
    void OnCost();
    // `amount`: of energy or form. An empty `price` means that it is free.
    void RecoverEnergyOrForm(bool isEnergy, int amount, const std::string& price);
};
