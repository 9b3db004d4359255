#include "league/clubhouse/screens/ClubhouseScreens.h"

#include "engine/template/Templates.h"
#include "league/clubhouse/screens/LGClubUpgradeWindow.h"
#include "league/clubhouse/screens/LGEquipUI.h"
#include "league/clubhouse/screens/LGShopUI.h"

void RegisterClubhouseScreens() {
    Templates::Add<LGEquipUIClubItem>();
    Templates::Add<LGEquipUI>();
    Templates::Add<LGClubUpgradeWindowAbilityItem>();
    Templates::Add<LGClubUpgradeWindow>();
    Templates::Add<LGShopDiamondItem>();
    Templates::Add<LGShopGoldItem>();
    Templates::Add<LGShopUI>();
}
