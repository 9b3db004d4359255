/*
 * Makes the conquest, weekly and birdie screens known by type, together with the rows and parts
 * they are built from. A single call to RegisterLGModeScreens does it all, game by game, and ends
 * with the previews. Each type is named as a template argument, so a new screen needs its header
 * included here and its own line in the function.
 */
#include "league/modes/screens/LGModeScreens.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "engine/template/Templates.h"
#include "league/modes/screens/LGBirdieMatchEndUI.h"
#include "league/modes/screens/LGBirdieMatchUI.h"
#include "league/modes/screens/LGConquestCourseMatchEndUI.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "league/modes/screens/LGConquestCourseMatchMapListUI.h"
#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"
#include "league/modes/screens/LGWeeklyMatchEndUI.h"
#include "league/modes/screens/LGWeeklyMatchMidUI.h"
#include "league/modes/screens/LGWeeklyMatchRankUI.h"
#include "league/modes/screens/LGWeeklyMatchRewardUI.h"
#include "league/modes/screens/LGWeeklyMatchUI.h"

void RegisterLGModeScreens() {
    Classes::Add<ConquestCar>();
    // The list itself is added as a class, while its row and the screen that holds it are added as
    // templates below.
    Classes::Add<LGConquestCourseMatchMapListOSA>();
    Templates::Add<LGConquestCourseMatchMapHoleItem>();
    Templates::Add<LGConquestCourseMatchMapHoleUI>();
    Templates::Add<LGConquestSpeedUpConfirmUI>();
    Templates::Add<LGConquestCourseMatchMapListItem>();
    Templates::Add<LGConquestCourseMatchMapListUI>();
    Templates::Add<LGConquestCourseMatchEndUI>();

    Classes::Add<HolePages>();
    // Shared by the screen between holes and the screen at the end of the round, so it is added
    // once for both.
    Templates::Add<WeeklyScorecard>();
    Templates::Add<LGWeeklyMatchUI>();
    Templates::Add<LGWeeklyMatchMidUI>();
    Templates::Add<LGWeeklyMatchEndUI>();
    Templates::Add<LGWeeklyMatchRankUI>();
    // The row that LGWeeklyMatchRewardUI repeats for each line of the reward table.
    Templates::Add<LGWeeklyMatchRewardItem>();
    Templates::Add<LGWeeklyMatchRewardUI>();

    Templates::Add<LGBirdieMatchUISatgeItem>();
    Templates::Add<LGBirdieMatchUISelectBallItem>();
    Templates::Add<BirdiePunishment>();
    Templates::Add<LGBirdieMatchUI>();
    Templates::Add<LGBirdieMatchEndUI>();
    // Both functions are declared in this file's header. They are called after the screens above
    // have been added.
    RegisterLGConquestScreenPreviews();
    RegisterLGSeasonScreenPreviews();
}
