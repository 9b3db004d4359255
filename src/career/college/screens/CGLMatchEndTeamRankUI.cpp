#include "career/college/screens/CGLMatchEndTeamRankUI.h"

#include "career/college/screens/SeasonEnd.h"

void CGLMatchEndTeamRankUI::ShowRows(Rows rows) { osa->SetData(std::move(rows)); }

void CGLMatchEndTeamRankUI::OnClickNextBtn() {
    if (!SeasonEnd::ShowNextPage(ScreenId)) AreaRankUI::OnClickNextBtn();
}
