// The rewards for the ranks of the weekly round.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ScrollView.h"
#include "league/screens/WeeklyLeaderboard.h"
#include "ui/common/ItemCells.h"

class LGWeeklyMatchRewardItem final : public Component {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> titleText{this, "titleText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};  // with fewer rewards, the first cells are hidden
    void SetData(const ConfPvPMatchWeeklyReward& row, int index);
};

class LGWeeklyMatchRewardUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> rankRewardContent{this, "rankRewardContent"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;
};
