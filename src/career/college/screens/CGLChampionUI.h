// The result of a college tournament for teams: the winners, and how the player's own team and golfer have done.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeChampions.h"
#include "ui/common/shows/ResultAnimations.h"

class CGLChampionUI final : public ResultScreen<APanelController<VOCGLChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<CGLChampionUIAnim> anim{this, "anim"};

    // The card of the winning team. Its background depends on whether this is the player's team.
    Field<Node> meBgImage{this, "meBgImage"}, otherBgImage{this, "otherBgImage"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Text> teamName{this, "teamName"}, strokesValue{this, "strokesValue"}, pointValue{this, "pointValue"},
        bonusValue{this, "bonusValue"};
    Field<Button> moreRank{this, "moreRank"};          // opens the ranking of all teams
    FieldList<Node> bonusPanels{this, "bonusPanels"};  // prize money with its headings; hidden when there is none

    Field<Image> myTeamIcon{this, "myTeamIcon"};
    Field<Text> myTeamName{this, "myTeamName"}, myTeamRankingValue{this, "myTeamRankingValue"},
        myTeamPointsValue{this, "myTeamPointsValue"};
    Field<RankOSA> cGLChampionTeamPlayerOSA{this, "cGLChampionTeamPlayerOSA"};

    // Results of the player's golfer.
    Field<Text> myRankValue{this, "myRankValue"}, myPointsValue{this, "myPointsValue"},
        myBonusValue{this, "myBonusValue"}, myBirdieValue{this, "myBirdieValue"}, myEagleValue{this, "myEagleValue"},
        myFansValue{this, "myFansValue"};

    void AddListeners() override;
    void AfterActive() override;

private:
    Sequence enterSeq_;
};
