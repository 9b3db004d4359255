// The lists behind the weekly round: its board, and what each place wins.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ScrollView.h"
#include "league/screens/WeeklyBoard.h"
#include "ui/common/ItemCells.h"

// The rows arrive finished in the properties, in the order in which the opener built them; the
// screen passes them on to its list without sorting or requesting anything.
class LGWeeklyMatchRankUI final : public APanelController<LGWeeklyMatchRankUIProperties> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<LGWeeklyMatchRankUIOSA> lGWeeklyMatchRankUIOSA{this, "lGWeeklyMatchRankUIOSA"};

    // The list gets its rows once the screen is active, not already when the properties are set.
    void AfterActive() override { lGWeeklyMatchRankUIOSA->SetData(Properties().LGWeeklyMatchRankDataList); }
    void AddListeners() override;
};

// One line of the reward list, filled from one row of the configuration table.
class LGWeeklyMatchRewardItem final : public Component {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> titleText{this, "titleText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};  // the rewards stand in the last ones
    void SetData(const ConfPvPMatchWeeklyReward& row, int index);
};

// It opens without properties, so the opener passes nothing in.
class LGWeeklyMatchRewardUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> rankRewardContent{this, "rankRewardContent"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;
};
