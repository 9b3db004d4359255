#include "league/lobby/screens/StartMatch.h"

#include "core/LocaleSaveUtil.h"
#include "league/LG.h"
#include "services/ReportLogManager.h"
#include "ui/framework/UIController.h"

class LGFindMatchUI;

void StartMatch(int level) {
    LG::Network().SendMatch1V1Start(level, [level](proto::RetCode code, const auto&) {
        if (code != proto::SUCCESS) return;
        UIController::Instance().ShowPanel<LGFindMatchUI>();
        ReportLogManager::LogPvpTourMatch(level, 0, 0, 0, 0, 0);
        LocaleSaveUtil::SaveInt("lastSelectedLevel", level);
    });
}
