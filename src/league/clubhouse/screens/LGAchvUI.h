// The league's achievements: groups that unfold, medals to claim, and the box that these medals open.
#pragma once

#include "ui/common/AwardWidgets.h"
#include "ui/common/WidgetAnimations.h"
#include "ui/framework/Screen.h"

class LGAchvUI final : public APanelController<> {
public:
    Field<AchvOSA> lGAchvOSA{this, "lGAchvOSA"};
    Field<MedalFly> medalFly{this, "medalFly"};

    Field<Button> progressPanel{this, "progressPanel"};  // the next box; a press opens it
    Field<Image> progressFgImage{this, "progressFgImage"};
    Field<Text> medalNumText{this, "medalNumText"}, boxTitleText{this, "boxTitleText"};
    Field<Node> boxLightImage{this, "boxLightImage"};  // visible while the box can be opened
    Field<LoopAnim> boxImageLoopAnim{this, "boxImageLoopAnim"};

    void OnPropertiesSet() override { RefreshBox(); }
    void AddListeners() override;
    void AfterActive() override;

private:
    void Refresh();  // updates which achievements are finished or claimed
    void RefreshBox();
    void RefreshBoxLight();
    void ShowPoints(std::int64_t points);
    void OnMedalLanded();
    void OnReceiveBtnClick(const AchvItemData& award, RectTransform* button);
    void OnProgressPanelClick();
    std::int64_t shownPoints_ = 0;
};
