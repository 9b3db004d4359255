// The match of the player's golfer in the nations cup, hole by hole.
#pragma once

#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/NationsCupData.h"
#include "career/pro/screens/NationsCupWidgets.h"
#include "career/progression/screens/ExpDotsItem.h"
#include "ui/framework/MyItemOSABase.h"

class NBattleHoleGradeItem final : public MyOSAItemBase<NBattleHoleGradeData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> holeOrder{this, "holeOrder"}, parValue{this, "parValue"}, yardsValue{this, "yardsValue"};
    Field<CupPlayerNames> players{this, "players"};
    // The scores are in the order of the names. Only the lowest ones of the hole are visible.
    FieldList<GrossItem> grossItems{this, "grossItems"};
    Field<UpNumItem> upNumItem{this, "upNumItem"};
    Field<Node> notUseHoleImage{this, "notUseHoleImage"};  // shown if the match was decided before this hole
    void SetData(int index, NBattleHoleGradeData& data) override;
};
class NBattleHoleGradeOSA final : public MyItemOSABase<NBattleHoleGradeItem, NBattleHoleGradeData> {};

class NBattleHolesGradeUI final : public ResultScreen<APanelController<VONBattleHolesGradeData>> {
public:
    Field<PlaceInfoItem> placeInfoItem{this, "placeInfoItem"};
    Field<ExpDotsItem> expDotsItem{this, "expDotsItem"};
    Field<CupSides> sides{this, "sides"};
    Field<Text> bluePlayerCount{this, "bluePlayerCount"}, redPlayerCount{this, "redPlayerCount"};
    Field<NBattleHoleGradeOSA> nBattleHoleGradeOSA{this, "nBattleHoleGradeOSA"};
    void AfterActive() override;
};
