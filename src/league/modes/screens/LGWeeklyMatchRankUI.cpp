/*
 * Shows the leaderboard rows passed in by the opener, or a placeholder when there are none.
 */
#include "league/modes/screens/LGWeeklyMatchRankUI.h"

#include "core/ActionManager.h"
#include "league/screens/CloseWhenSeasonEnds.h"
#include "league/screens/PlayClickAndLog.h"

void LGWeeklyMatchRankUI::AfterActive() {
    const auto& rows = Properties().LGWeeklyMatchRankDataList;
    emptyNode->SetActive(rows.empty());
    lGWeeklyMatchRankUIOSA->SetData(rows);
}

void LGWeeklyMatchRankUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog("LGWeeklyMatchRankUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGWeeklyMatchRankUI>();
    });
    // The check gets the season data held at the moment the listeners are added, and runs on each
    // update while they are attached.
    On(ActionManager::Update::OnUpdate, CloseWhenSeasonEnds(LG::Match().matchWeeklyInfoData, "LGWeeklyMatchRankUI"));
}
