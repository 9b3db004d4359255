// The duels of a round between two teams, golfer against golfer.
#pragma once

#include "career/competitions/screens/DuelSides.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/progression/screens/ExpDotsItem.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/shows/AnimationSteps.h"
#include "ui/framework/MyItemOSABase.h"

// A hole and the lead after it: blue's bars grow up, red's down.
class HoleUpItem final : public Component {
public:
    Field<RectTransform> views{this, "views"};  // drops into its place when the row appears
    Field<Text> holeNum{this, "holeNum"}, blueUp{this, "blueUp"}, redUp{this, "redUp"};
    // Pictures of five and of ten bars. One bar is visible for each hole of the lead.
    Field<Image> blueLine5{this, "blueLine5"}, blueLine10{this, "blueLine10"}, redLine5{this, "redLine5"},
        redLine10{this, "redLine10"};
    Field<Node> unplayed{this, "unplayed"};  // makes the hole pale
    void SetData(int index, int blueLead, bool isPlayed);
};

class BattleTeamPlayerResultItem final : public MyOSAItemBase<BattleTeamPlayerResultData> {
public:
    Field<Text> battleIndex{this, "battleIndex"};
    Field<DuelSides> sides{this, "sides"};
    Field<Button> recordBtn{this, "recordBtn"};  // shows the duel hole by hole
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
    bool SetData(Datas datas) override;  // scrolls to the duel of the player's golfer; visible rows play their entrance
};

class BattleTeamResultUI final : public ResultScreen<APanelController<VOBattleTeamResultData>> {
public:
    Field<DateItem> dateItem{this, "dateItem"};
    Field<ExpDotsItem> expDotsItem{this, "expDotsItem"};  // hidden when there is no experience to allot
    Field<Image> blueTeamIcon{this, "blueTeamIcon"}, redTeamIcon{this, "redTeamIcon"};
    Field<Text> blueTeamName{this, "blueTeamName"}, redTeamName{this, "redTeamName"};
    Field<Text> pointText{this, "pointText"};
    Field<BattleTeamPlayerResultOSA> battleTeamPlayerOSA{this, "battleTeamPlayerOSA"};
    void AfterActive() override;
};
