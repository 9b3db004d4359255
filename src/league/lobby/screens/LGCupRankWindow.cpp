/*
 * Wires the close button: a press is logged, then the panel is hidden.
 */
#include "league/lobby/screens/LGCupRankWindow.h"

#include "league/screens/PlayClickAndLog.h"

void LGCupRankWindow::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog("LGCupRankWindow", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGCupRankWindow>();
    });
}
