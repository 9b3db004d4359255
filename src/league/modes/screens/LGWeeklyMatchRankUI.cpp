#include "league/modes/screens/LGWeeklyMatchRankUI.h"

#include "league/screens/Press.h"

void LGWeeklyMatchRankUI::AddListeners() {
    On(closeButton, [] {
        Press("LGWeeklyMatchRankUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGWeeklyMatchRankUI>();
    });
}
