/*
 * Makes the clubhouse screens known to the engine, together with the rows that their lists create,
 * and then adds the preview data of both preview files. A new screen or row type has to be added
 * here as well as in its own file.
 */
#include "league/clubhouse/screens/ClubhouseScreens.h"

#include "engine/template/Templates.h"
#include "league/clubhouse/screens/LGAchvUI.h"
#include "league/clubhouse/screens/LGBattlePassBuyLevelUI.h"
#include "league/clubhouse/screens/LGBattlePassUI.h"
#include "league/clubhouse/screens/LGClubUpgradeWindow.h"
#include "league/clubhouse/screens/LGEquipUI.h"
#include "league/clubhouse/screens/LGQuestUI.h"
#include "league/clubhouse/screens/LGRankUI.h"
#include "league/clubhouse/screens/LGShopUI.h"

void RegisterClubhouseScreens() {
    Templates::Add<LGEquipUIClubItem>();
    Templates::Add<LGEquipUI>();
    Templates::Add<LGClubUpgradeWindowAbilityItem>();
    Templates::Add<LGClubUpgradeWindow>();
    Templates::Add<LGShopDiamondItem>();
    Templates::Add<LGShopGoldItem>();
    Templates::Add<LGShopUI>();
    Templates::Add<LGAchvUI>();
    Templates::Add<LGQuestItem>();
    Templates::Add<LGQuestUI>();
    Templates::Add<LGBattlePassItem>();
    // The two lists are registered through Classes, as plain classes without a template; the rows
    // that they show are templates.
    Classes::Add<LGBattlePassOSA>();
    Templates::Add<LGBattlePassUI>();
    Templates::Add<LGBattlePassBuyLevelUI>();
    Templates::Add<LGRankUIItem>();
    Classes::Add<LGRankUIOSA>();
    Templates::Add<LGRankUI>();
    RegisterGoalScreenPreviews();
    RegisterClubhouseScreenPreviews();
}
