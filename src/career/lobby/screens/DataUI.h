// The season at a glance, the career's fourth tab: standings, the team (in college), and each tournament with its
// result.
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

// The tournaments as a separate list. DataUI doesn't use it: that page scrolls as a whole and lays out the rows itself.
class DataSchedulesOSA final : public MyItemOSABase<DataScheduleItem, DataScheduleItemData> {};

class DataUI final : public APanelController<VODataUIData> {
public:
    Field<Button> seasonDataButton{this, "seasonDataButton"}, personalDataButton{this, "personalDataButton"};
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> emptyPanel{this, "emptyPanel"};  // shown when there is no season

    Field<Text> seasonNameValue{this, "seasonNameValue"}, seasonGoalsValue{this, "seasonGoalsValue"},
        seasonRankValue{this, "seasonRankValue"}, pointValue{this, "pointValue"}, winCountValue{this, "winCountValue"};
    Field<Node> winCountPanel{this, "winCountPanel"};  // only visible for professionals

    Field<Node> cGLMyTeamPanel{this, "cGLMyTeamPanel"};  // only visible in college
    Field<Image> myTeamIcon{this, "myTeamIcon"};
    Field<Text> teamNameValue{this, "teamNameValue"}, teamAreaValue{this, "teamAreaValue"},
        teamRankValue{this, "teamRankValue"}, teamWinCountValue{this, "teamWinCountValue"};
    Field<RankOSA> dataUICGLTeamPlayerOSA{this, "dataUICGLTeamPlayerOSA"};

    Field<Node> dataScheduleTitle{this, "dataScheduleTitle"};
    Field<Node> schedulesPanel{this, "schedulesPanel"};  // holds the rows of the tournaments, which are reused
    Field<Node> schedulesEmptyNode{this, "schedulesEmptyNode"};
    Field<Node> coursePicture{this, "coursePicture"};  // only visible if there is room for it

    void OnPropertiesSet() override;
    void AddListeners() override;
    void OnLateFrame() override;

private:
    void SetBaseInfo();
    void SetMyTeamInfo();
    void SetSchedulesData(const std::vector<std::shared_ptr<DataScheduleItemData>>& tournaments);
    float ViewHeight() const { return RectTransform::Of(scrollView->GetNode())->Height(); }
    void FillSpaceBelowRows();
    float filledHeight_ = 0;  // the view's height when its free space was last filled
};
