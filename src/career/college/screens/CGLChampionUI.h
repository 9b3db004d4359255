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

struct CGLChampionTeamRankUIProperties : IScreenProperties {
    CGLChampionTeamRankUIProperties() = default;
    explicit CGLChampionTeamRankUIProperties(RankRows datas) : datas(std::move(datas)) {}
    RankRows datas;
};

class CGLChampionTeamRankUI final : public APanelController<CGLChampionTeamRankUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<RankOSA> cGLChampionTeamRankOSA{this, "cGLChampionTeamRankOSA"};
    void AddListeners() override;
    void AfterActive() override;
};

// The golfers' title.
class CGLPersonlChampionUI final : public ResultScreen<APanelController<VOCGLPersonlChampionData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<CGLPersonlChampionUIAnim> anim{this, "anim"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Text> championName{this, "championName"}, strokesValue{this, "strokesValue"}, pointValue{this, "pointValue"},
        bonusValue{this, "bonusValue"};
    FieldList<Node> bonusPanels{this, "bonusPanels"};
    Field<Text> doubleEagleValue{this, "doubleEagleValue"}, eagleValue{this, "eagleValue"},
        birdieValue{this, "birdieValue"}, parValue{this, "parValue"}, bogeyValue{this, "bogeyValue"},
        fansValue{this, "fansValue"};
    Field<RankOSA> osa{this, "osa"};
    void AfterActive() override;
};
