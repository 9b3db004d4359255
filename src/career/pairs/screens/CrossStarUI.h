// The home page of the celebrity cup. Shows the celebrities whom the player can invite as a partner, the time until the
// cup continues, or the button that continues it.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/CelebrityCupData.h"
#include "career/pairs/screens/CelebrityCard.h"
#include "core/ActionEvent.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/WidgetAnimations.h"
#include "ui/framework/Screen.h"

class CrossStarItem final : public Component {
public:
    Field<Button> crossStarItemButton{this, "crossStarItemButton"};
    Field<CelebrityCard> card{this, "card"};
    Field<Node> selectImage{this, "selectImage"}, superBgImage{this, "superBgImage"};

    void SetData(const PlayerData& player);
    int PlayerId() const { return playerId_; }
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClick();
    int playerId_ = 0;
    ScopedListeners listeners_;
    Sequence seq_;
};

class CrossStarUI final : public APanelController<CrossStarUIProperties> {
public:
    Field<Button> returnBtn{this, "returnBtn"}, helpButton{this, "helpButton"}, rewardButton{this, "rewardButton"},
        recordButton{this, "recordButton"};
    Field<Text> matchNameText{this, "matchNameText"};
    // ── while the player can invite a partner ──
    Field<Node> selectionPanel{this, "selectionPanel"};
    Field<CourseCard> courseCard{this, "courseCard"};
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> layout{this, "layout"};  // holds the celebrities
    Field<Button> inviteButton{this, "inviteButton"};
    // ── once there is a partner, and before the cup opens ──
    Field<Node> countdownPanel{this, "countdownPanel"}, timePanel{this, "timePanel"};
    Field<Text> titleText{this, "titleText"}, tipText{this, "tipText"};
    FieldList<Text> tileNumText{this, "tileNumText"};  // days, hours, minutes, seconds
    // Both open the bracket: the first to look at it during a wait, the second to play.
    Field<Button> spiderButton{this, "spiderButton"}, nextButton{this, "nextButton"};
    // ── the club gift ──
    Field<Button> giftPanel{this, "giftPanel"};
    Field<Image> progressBarFgImage{this, "progressBarFgImage"};
    Field<LoopAnim> giftLoopAnim{this, "giftLoopAnim"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void RefreshUI();
    void RefreshTime();
    void RefreshGiftInfo();
    void ShowCelebrities();
    void OnClickInviteButton();
    Ref<CrossStarItem> selectCrossStarItem_;  // stays selected while the screen is hidden
};
