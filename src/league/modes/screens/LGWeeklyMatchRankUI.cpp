#include "league/modes/screens/LGWeeklyMatchRankUI.h"

#include "core/ActionManager.h"
#include "league/screens/Press.h"
#include "league/screens/WithSeason.h"

void LGWeeklyMatchRankUI::AfterActive() {
    const auto& rows = Properties().LGWeeklyMatchRankDataList;
    emptyNode->SetActive(rows.empty());
    lGWeeklyMatchRankUIOSA->SetData(rows);
}

void LGWeeklyMatchRankUI::AddListeners() {
    On(closeButton, [] {
        Press("LGWeeklyMatchRankUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGWeeklyMatchRankUI>();
    });
    On(ActionManager::Update::OnUpdate, WithSeason(LG::Match().matchWeeklyInfoData, "LGWeeklyMatchRankUI"));
}
