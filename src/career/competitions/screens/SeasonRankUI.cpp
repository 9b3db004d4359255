/*
 * Shows a ranking through the tabs of the base class if the data are split by area, or else passes
 * the single list straight to ShowRows.
 */
#include "career/competitions/screens/SeasonRankUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

void SeasonRankUI::AddListeners() {
    AreaLeaderboard::AddListeners();
    On(closeBtn, UIUtil::PlayClickAndHidePanel<SeasonRankUI>);
}

void SeasonRankUI::AfterActive() {
    const bool hasAreas = !Properties().RankDatas.empty();
    cGLAreaTab->SetActive(hasAreas);
    hasAreas ? AreaLeaderboard::AfterActive() : ShowRows(Properties().SeasonRankItemDatas);
}

void SeasonRankUI::ShowRows(Rows rows) {
    const bool hasRows = !rows.empty();
    emptyNode->SetActive(!hasRows);
    seasons->SetActive(hasRows);
    seasonRankOSA->GetNode()->SetActive(hasRows);
    // The list is neither set up nor scrolled for an empty ranking, since there is no row to move
    // to.
    if (!hasRows) return;
    seasonRankOSA->InitIfNeeded();
    seasonRankOSA->SetData(std::move(rows));
    OSAAnim::MoveToPlayerRow(seasonRankOSA.Get());
}
