// The season at a glance, fourth tab of the career: standings, in college the team, and every event with its result.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "career/flow/SeasonData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ScrollView.h"
#include "ui/framework/Screen.h"

class DataScheduleItem final : public MyOSAItemBase<DataScheduleItemData> {
public:
    Field<Node> darkBg{this, "darkBg"};
    Field<Text> date{this, "date"}, bonus{this, "bonus"}, strokesAndPar{this, "strokesAndPar"}, rank{this, "rank"},
        score{this, "score"};
    void SetData(int index, DataScheduleItemData& data) override;
};

// The events as a list of its own; the page, which scrolls as a whole, lays its rows out itself.
class DataSchedulesOSA final : public MyItemOSABase<DataScheduleItem, DataScheduleItemData> {};

class DataUI final : public APanelController<VODataUIData> {
public:
    Field<Button> seasonDataButton{this, "seasonDataButton"}, personalDataButton{this, "personalDataButton"};
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> emptyPanel{this, "emptyPanel"};  // without a season

    Field<Text> seasonNameValue{this, "seasonNameValue"}, seasonGoalsValue{this, "seasonGoalsValue"},
        seasonRankValue{this, "seasonRankValue"}, pointValue{this, "pointValue"}, winCountValue{this, "winCountValue"};
    Field<Node> winCountPanel{this, "winCountPanel"};  // professionals only

    Field<Node> cGLMyTeamPanel{this, "cGLMyTeamPanel"};  // in college only
    Field<Image> myTeamIcon{this, "myTeamIcon"};
    Field<Text> teamNameValue{this, "teamNameValue"}, teamAreaValue{this, "teamAreaValue"},
        teamRankValue{this, "teamRankValue"}, teamWinCountValue{this, "teamWinCountValue"};
    Field<RankOSA> dataUICGLTeamPlayerOSA{this, "dataUICGLTeamPlayerOSA"};

    Field<Node> dataScheduleTitle{this, "dataScheduleTitle"};
    Field<Node> schedulesPanel{this, "schedulesPanel"};  // the rows of the events; they are kept for the next showing
    Field<Node> schedulesEmptyNode{this, "schedulesEmptyNode"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void SetBaseInfo();
    void SetMyTeamInfo();
    void SetSchedulesData(const std::vector<std::shared_ptr<DataScheduleItemData>>& events);
};
