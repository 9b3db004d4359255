// The end of the regular season: the final standings of the golfers in each area, and which of them will play for the
// golfers' title.
#pragma once

#include "career/college/screens/AreaRankUI.h"
#include "career/competitions/screens/RankItem.h"
#include "career/flow/CollegeRanks.h"

class CGLPlayerRankUI final : public AreaRankUI<VOCGLPlayerRankData> {
public:
    Field<RankOSA> cGLPlayerRankOSA{this, "cGLPlayerRankOSA"};

protected:
    void ShowRows(Rows rows) override;
    void OnClickNextBtn() override;
};
