#include "league/lobby/screens/StartMatch.h"

#include "core/LocaleSaveUtil.h"
#include "league/GameScreens.h"
#include "league/LG.h"
#include "services/ReportLogManager.h"
#include "ui/framework/UIController.h"

class LGFindMatchUI;

void StartMatch(int level) {
    const bool returnsToMatch(LG::Match().UnfinishedMatch());
    LG::Network().SendMatch1V1Start(level, [level, returnsToMatch](proto::RetCode code, const auto&) {
        if (code != proto::SUCCESS) return;
        // That match has ended meanwhile, or the player has left the league. Without this, the server would start a new
        // match, which costs gold.
        if ((returnsToMatch && !LG::Match().UnfinishedMatch()) || !GameScreens::CanOpen())
            return LG::Network().SendMatch1V1Cancel(nullptr);
        UIController::Instance().ShowPanel<LGFindMatchUI>();
        ReportLogManager::LogPvpTourMatch(level, 0, 0, 0, 0, 0);
        LocaleSaveUtil::SaveInt("lastSelectedLevel", level);
    });
}
