// The regular season is over: the golfers of each area, and who plays for their title.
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
