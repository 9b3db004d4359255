#include "league/lobby/screens/LGCupRankWindow.h"

#include "league/screens/Press.h"

void LGCupRankWindow::AddListeners() {
    On(closeButton, [] {
        Press("LGCupRankWindow", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGCupRankWindow>();
    });
}
