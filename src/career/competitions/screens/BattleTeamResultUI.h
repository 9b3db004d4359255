// Two teams, golfer against golfer: the duels of a round, and each of them hole by hole.
#pragma once

#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/progression/screens/ExpDotsItem.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/shows/Show.h"
#include "ui/framework/MyItemOSABase.h"

// One side's result of a duel: "3 & 2", "1 UP" or "TIED", and nothing for who has lost.
class PointInfoItem final : public Component {
public:
    Field<Node> tied{this, "tied"}, andNode{this, "andNode"}, upNode{this, "upNode"};
    Field<Image> andLeft{this, "andLeft"}, andRight{this, "andRight"}, upLeft{this, "upLeft"};
    void SetData(int lead, int holesLeft);  // the side's own lead, below 0 when it is behind
};

// Both sides of a duel: the user's name has a colour of its own.
class DuelSides final : public Component {
public:
    Field<Text> bluePlayerName{this, "bluePlayerName"}, redPlayerName{this, "redPlayerName"};
    Field<PointInfoItem> bluePointInfo{this, "bluePointInfo"}, redPointInfo{this, "redPointInfo"};
    Value<Color> normalColor{this, "normalColor", {0, 0, 0, 1}}, greenColor{this, "greenColor", {0, 1, 0, 1}};
    void SetData(const BattleTeamPlayerResultData& duel);
};

// A hole and who led after it: blue's bars grow up, red's down.
class HoleUpItem final : public Component {
public:
    Field<RectTransform> views{this, "views"};  // drops in
    Field<Text> holeNum{this, "holeNum"}, blueUp{this, "blueUp"}, redUp{this, "redUp"};
    // Pictures of five and of ten bars, shown up to the lead.
    Field<Image> blueLine5{this, "blueLine5"}, blueLine10{this, "blueLine10"}, redLine5{this, "redLine5"},
        redLine10{this, "redLine10"};
    void SetData(int index, int up);
};

// ── the duels ──

class BattleTeamPlayerResultItem final : public MyOSAItemBase<BattleTeamPlayerResultData> {
public:
    Field<Text> battleIndex{this, "battleIndex"};
    Field<DuelSides> sides{this, "sides"};
    Field<Button> recordBtn{this, "recordBtn"};  // hole by hole
    FieldList<HoleUpItem> holesInfo{this, "holesInfo"};
    Field<RectTransform> views{this, "views"}, blueSide{this, "blueSide"}, redSide{this, "redSide"};

    void SetData(int index, BattleTeamPlayerResultData& data) override;
    void PlayShowAnim(float delay);
    void OnEnable() override { recordBtn->onClick.Attach(this, &BattleTeamPlayerResultItem::OnClickRecordBtn); }
    void OnDisable() override { recordBtn->onClick.Detach(this, &BattleTeamPlayerResultItem::OnClickRecordBtn); }

private:
    void OnClickRecordBtn();
    int index_ = 0;
    Sequence itemSeq_;
};

class BattleTeamPlayerResultOSA final : public MyItemOSABase<BattleTeamPlayerResultItem, BattleTeamPlayerResultData> {
public:
    bool SetData(Datas datas) override;  // the own duel in the middle; all that are seen enter
};

class BattleTeamResultUI final : public ResultScreen<APanelController<VOBattleTeamResultData>> {
public:
    Field<DateItem> dateItem{this, "dateItem"};
    Field<ExpDotsItem> expDotsItem{this, "expDotsItem"};  // only while experience waits
    Field<Image> blueTeamIcon{this, "blueTeamIcon"}, redTeamIcon{this, "redTeamIcon"};
    Field<Text> blueTeamName{this, "blueTeamName"}, redTeamName{this, "redTeamName"};
    Field<Text> pointText{this, "pointText"};
    Field<BattleTeamPlayerResultOSA> battleTeamPlayerOSA{this, "battleTeamPlayerOSA"};
    void AfterActive() override;
};

// ── a duel, hole by hole ──

class BlueRedResultItem final : public MyOSAItemBase<BlueRedResultItemData> {
public:
    Field<DarkLightItem> bgDarkLightItemItem{this, "bgDarkLightItemItem"};
    Field<Node> holeBlueWinImage{this, "holeBlueWinImage"}, holeRedWinImage{this, "holeRedWinImage"},
        holeSameImage{this, "holeSameImage"};
    Field<Text> holeNumText{this, "holeNumText"}, parNumText{this, "parNumText"};
    Field<GrossItem> blueGrossItem{this, "blueGrossItem"}, redGrossItem{this, "redGrossItem"};
    Field<UpNumItem> upNumItem{this, "upNumItem"};  // the lead after it
    void SetData(int index, BlueRedResultItemData& data) override;
};
class BlueRedResultOSA final : public MyItemOSABase<BlueRedResultItem, BlueRedResultItemData> {};

class BattleTeamRecordUI final : public APanelController<VOBattleTeamRecordData> {
public:
    Field<Text> title{this, "title"};
    Field<Button> closeBtn{this, "closeBtn"};
    Field<DuelSides> sides{this, "sides"};
    Field<BlueRedResultOSA> blueRedResultOSA{this, "blueRedResultOSA"};
    void AddListeners() override;
    void AfterActive() override;
};
