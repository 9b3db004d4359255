// The season's standings: the golfers of each college area, or all golfers of a tier. Opens on the row of the player's
// golfer.
#pragma once

#include "career/competitions/screens/AreaLeaderboard.h"
#include "career/competitions/screens/RankItem.h"

class SeasonRankUI final : public AreaLeaderboard<VOSeasonRankData> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Node> cGLAreaTab{this, "cGLAreaTab"};  // the tabs of the areas, only visible in college
    Field<Node> seasons{this, "seasons"};        // headings of the columns
    Field<RankOSA> seasonRankOSA{this, "seasonRankOSA"};
    Field<Node> emptyNode{this, "emptyNode"};

    void AddListeners() override;
    void AfterActive() override;

protected:
    void ShowRows(Rows rows) override;
};
