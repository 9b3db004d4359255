/*
 * Shows either the list under its column headings or the empty note, and passes rows to the list
 * only if there are some.
 */
#include "career/competitions/screens/WorldRankUI.h"

#include "ui/common/UIUtil.h"

void WorldRankUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<WorldRankUI>); }

void WorldRankUI::AfterActive() {
    const RankRows& rows = Properties().WorldRankItemDatas;
    emptyNode->SetActive(rows.empty());
    seasons->SetActive(!rows.empty());
    worldRankOSA->GetNode()->SetActive(!rows.empty());
    if (!rows.empty()) worldRankOSA->SetData(rows);
}
