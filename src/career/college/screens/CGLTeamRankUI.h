// The standings of the teams in each college area after a tournament. When the screen opens, the row of the player's
// team moves to its new rank.
#pragma once

#include "career/college/screens/AreaRankUI.h"
#include "career/competitions/screens/RankChangeOSA.h"
#include "career/flow/CollegeRanks.h"

class CGLTeamRankItem final : public MyOSAItemBase<CGLTeamRankData> {
public:
    Field<IRankChangeRow> rankRow{this, "rankRow"};
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Text> teamName{this, "teamName"}, allPoint{this, "allPoint"};
    Value<Color> normalColor{this, "normalColor", {0, 0, 0, 1}}, isMineColor{this, "isMineColor", {0, 1, 0, 1}};
    void SetData(int index, CGLTeamRankData& data) override;
};

class CGLTeamRankOSA final : public RankChangeOSA<CGLTeamRankItem, CGLTeamRankData> {
public:
    CGLTeamRankOSA();
};

class CGLTeamRankUI final : public AreaRankUI<VOCGLTeamRankData> {
public:
    Field<CGLTeamRankOSA> cGLTeamRankOSA{this, "cGLTeamRankOSA"};
    void OnPropertiesSet() override;

protected:
    void ShowRows(Rows rows) override;

private:
    bool hasShownRows_ = false;  // true once an area has been shown, as the row moves only once
};
