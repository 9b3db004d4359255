#include "career/college/screens/CGLMatchEndTeamRankUI.h"

#include "career/college/screens/SeasonEnd.h"

void CGLMatchEndTeamRankUI::ShowRows(Rows rows) { osa->SetData(std::move(rows)); }

void CGLMatchEndTeamRankUI::OnClickNextBtn() {
    if (!SeasonEnd::ShowNext(ScreenId)) AreaRankUI::OnClickNextBtn();
}
