// A duel of two golfers, hole by hole.
#pragma once

#include "career/competitions/screens/DuelSides.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// The list reuses a row for other holes as it scrolls, so SetData has to set every text and
// picture again, including those that the row's last hole left hidden or coloured.
class BlueRedResultItem final : public MyOSAItemBase<BlueRedResultItemData> {
public:
    Field<DarkLightItem> bgDarkLightItemItem{this, "bgDarkLightItemItem"};
    Field<Node> holeBlueWinImage{this, "holeBlueWinImage"}, holeRedWinImage{this, "holeRedWinImage"},
        holeSameImage{this, "holeSameImage"};
    Field<Text> holeNumText{this, "holeNumText"}, parNumText{this, "parNumText"};
    Field<GrossItem> blueGrossItem{this, "blueGrossItem"}, redGrossItem{this, "redGrossItem"};
    Field<UpNumItem> upNumItem{this, "upNumItem"};  // the lead after this hole
    void SetData(int index, BlueRedResultItemData& data) override;
};
class BlueRedResultOSA final : public MyItemOSABase<BlueRedResultItem, BlueRedResultItemData> {};

// The panel shows one duel and can't choose it by itself: whoever opens it passes the duel's index
// in the round together with the duel's data, as the record button of a duel's row does.
class BattleTeamRecordUI final : public APanelController<VOBattleTeamRecordData> {
public:
    Field<Text> title{this, "title"};
    Field<Button> closeBtn{this, "closeBtn"};
    Field<DuelSides> sides{this, "sides"};
    Field<BlueRedResultOSA> blueRedResultOSA{this, "blueRedResultOSA"};
    void AddListeners() override;
    void AfterActive() override;
};
