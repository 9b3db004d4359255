// The end of an event in college: the team that won, with the own team and golfer, and all teams on request.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeChampions.h"
#include "ui/common/shows/ResultShows.h"

class CGLChampionUI final : public ResultScreen<APanelController<VOCGLChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<CGLChampionUIAnim> anim{this, "anim"};

    // The winner. The card is another one when it is the own team.
    Field<Node> meBgImage{this, "meBgImage"}, otherBgImage{this, "otherBgImage"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Text> teamName{this, "teamName"}, strokesValue{this, "strokesValue"}, pointValue{this, "pointValue"},
        bonusValue{this, "bonusValue"};
    Field<Button> moreRank{this, "moreRank"};          // all teams
    FieldList<Node> bonusPanels{this, "bonusPanels"};  // with their headings; gone when nobody was paid

    // The own team.
    Field<Image> myTeamIcon{this, "myTeamIcon"};
    Field<Text> myTeamName{this, "myTeamName"}, myTeamRankingValue{this, "myTeamRankingValue"},
        myTeamPointsValue{this, "myTeamPointsValue"};
    Field<RankOSA> cGLChampionTeamPlayerOSA{this, "cGLChampionTeamPlayerOSA"};

    // The own golfer.
    Field<Text> myRankValue{this, "myRankValue"}, myPointsValue{this, "myPointsValue"},
        myBonusValue{this, "myBonusValue"}, myBirdieValue{this, "myBirdieValue"}, myEagleValue{this, "myEagleValue"},
        myFansValue{this, "myFansValue"};

    void AddListeners() override;
    void AfterActive() override;

private:
    Sequence enterSeq_;
};
