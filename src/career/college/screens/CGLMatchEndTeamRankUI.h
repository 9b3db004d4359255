// The regular season is over: the teams of each area, and who goes on.
#pragma once

#include "career/college/screens/AreaRankUI.h"
#include "career/competitions/screens/RankItem.h"
#include "career/flow/CollegeRanks.h"

class CGLMatchEndTeamRankUI final : public AreaRankUI<VOCGLMatchEndTeamRankData> {
public:
    Field<RankOSA> osa{this, "osa"};

protected:
    void ShowRows(Rows rows) override;
    void OnClickNextBtn() override;
};
