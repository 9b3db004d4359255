// The summary of a college season for the player's golfer and their team.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/SeasonSummaryItem.h"
#include "ui/common/WidgetAnimations.h"

class CGLMatchEndResultUI final : public ResultScreen<APanelController<VOCGLMatchEndResultData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<ShowItemAnim> animList{this, "animList"};  // shows the parts of the screen one after another
    Field<Text> matchRankValue{this, "matchRankValue"}, matchStrokesValue{this, "matchStrokesValue"},
        matchPointValue{this, "matchPointValue"}, matchFansValue{this, "matchFansValue"};
    Field<SeasonSummaryItem> seasonSummaryItem{this, "seasonSummaryItem"};
    Field<Image> myTeamIcon{this, "myTeamIcon"};
    Field<Text> myTeamRankingValue{this, "myTeamRankingValue"}, myTeamChampionValue{this, "myTeamChampionValue"};
    Field<RankOSA> teamPlayerOSA{this, "teamPlayerOSA"};
    void AfterActive() override;
};
