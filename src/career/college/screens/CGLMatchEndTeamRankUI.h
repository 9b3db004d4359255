// The end of the regular season: the final standings of the teams in each area, and which of them reach the playoffs.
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
