// The league's clubs, one card each, locked until the player has them, and the pieces that upgrade them.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "league/LGClubs.h"
#include "league/screens/LGRewardItem.h"
#include "ui/framework/Screen.h"

class LGEquipUIClubItem final : public Component {
public:
    Field<Button> normalPanel{this, "normalPanel"}, lockPanel{this, "lockPanel"};  // only one of them is visible
    Field<Text> nameText{this, "nameText"}, starText{this, "starText"},
        fragmentNeedCountText{this, "fragmentNeedCountText"};
    Field<Image> clubIconImage{this, "clubIconImage"}, fragmentIconImage{this, "fragmentIconImage"};
    Field<Node> fragment{this, "fragment"}, maxLevelText{this, "maxLevelText"}, upRedDot{this, "upRedDot"};
    Field<Node> unusedPanel{this, "unusedPanel"};  // says that no stroke is ever made with this club

    void SetData(const ConfPvpClub& confPvpClub);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    const ConfPvpClub* confPvpClub_ = nullptr;
    ScopedListeners listeners_;
};

class LGEquipUI final : public APanelController<> {
public:
    Field<Button> selectBallButton{this, "selectBallButton"};
    FieldList<LGRewardItem> lGEquipUIFragmentItemList{this, "lGEquipUIFragmentItemList"};
    Field<Node> content{this, "content"};

    static bool IsCanUpgrade() { return LGClubs::CanUpgradeAnyClub(); }
    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void RefreshFragment();
    void RefreshClubItem();
};
