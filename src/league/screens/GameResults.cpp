/*
 * Chooses the result screen by the end push that the match holds, and hands that push to the
 * screen. Without a conquest, birdie or weekly push, the general result opens.
 */
#include "league/screens/GameResults.h"

#include "league/LG.h"
#include "ui/framework/UIController.h"

class LGBirdieMatchEndUI;
class LGConquestCourseMatchEndUI;
class LGMatchEndUI;
class LGWeeklyMatchEndUI;

void ShowGameResult() {
    LGMatchManager& match = LG::Match();
    if (!match.EndedVsId()) return;
    UIController& screens = UIController::Instance();
    // Marks the result as seen before any screen opens, whichever branch follows.
    match.MarkResultSeen(match.EndedVsId());
    if (const auto& conquest = match.notifyConquestCourseEnd) {
        screens.OpenWindow<LGConquestCourseMatchEndUI>(
            std::make_shared<LGConquestCourseMatchEndUIProperties>(conquest));
    } else if (const auto& birdie = match.notifyMatchBirdieEnd) {
        screens.OpenWindow<LGBirdieMatchEndUI>(std::make_shared<LGBirdieMatchEndUIProperties>(birdie));
    } else if (const auto& round = match.notifyMatchWeeklyEnd) {
        screens.ShowPanel<LGWeeklyMatchEndUI>(std::make_shared<LGWeeklyMatchEndUIProperties>(round));
    } else {
        screens.ShowPanel<LGMatchEndUI>();
    }
}
