// The lobby's card for a level of head-to-head matches: cost and winnings, the cups on the way to its box, and the
// start button. A locked level is in chains; they burst when the player first sees it unlocked.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfPvpMatches.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/common/ImageFont.h"
#include "ui/framework/MyItemOSABase.h"

struct MainMatchItemData {
    const ConfPvpMatch1vs1* cfg;
};

class MainMatchItem final : public MyOSAItemBase<MainMatchItemData> {
public:
    Field<Button> enterMainMatchButton{this, "enterMainMatchButton"}, helpButton{this, "helpButton"},
        cupBoxPanel{this, "cupBoxPanel"};
    Field<RectTransform> costLayout{this, "costLayout"};
    Field<Text> playText{this, "playText"}, costText{this, "costText"}, nameText{this, "nameText"};
    Field<ImageFont> winTrophyText{this, "winTrophyText"}, loseTrophyText{this, "loseTrophyText"};
    Field<Image> levelImage{this, "levelImage"};
    Field<Button> leftButton{this, "leftButton"}, rightButton{this, "rightButton"};
    Field<Image> leftImage{this, "leftImage"}, rightImage{this, "rightImage"};
    // Visible while a box can be opened on a level further left or right.
    Field<Node> leftRedDot{this, "leftRedDot"}, rightRedDot{this, "rightRedDot"};
    Field<Node> lockPanel{this, "lockPanel"}, darkBg{this, "darkBg"}, unlockTip{this, "unlockTip"},
        chainImage{this, "chainImage"};
    Field<Text> unlockTipText{this, "unlockTipText"};
    Field<ClipPlayer> chainAnim{this, "chainAnim"};
    Field<Image> cupProgress{this, "cupProgress"};
    Field<Node> cupBoxIcon{this, "cupBoxIcon"};  // the box that the bar leads to, until it has been opened
    Field<Text> cupProgressText{this, "cupProgressText"};

    void SetData(int index, MainMatchItemData& data) override;
    RectTransform* EnterMainMatchButton() const { return RectTransform::Of(enterMainMatchButton->GetNode()); }
    void OnEnable() override;
    void OnDisable() override;

private:
    void RefreshNormalInfo();
    void RefreshPlayText();
    void RefreshBox();
    void RefreshRedDots();
    void RefreshLock();
    void RefreshCupProgress();
    bool IsLocked() const;
    void PlayUnlockAnim();
    void OnClickEnterMainMatchButton();
    void OnClickCupBoxPanel();

    const ConfPvpMatch1vs1* cfg_ = nullptr;
    Sequence unlockAnimation_;
    ScopedListeners listeners_;
};
