/*
 * Adds both panel classes to Templates; another developer screen needs its own line here.
 */
#include "devtools/league/LeagueDevelopScreens.h"

#include "devtools/league/LGDevelopUI.h"
#include "devtools/league/LGFightGreenDevUI.h"
#include "engine/template/Templates.h"

void RegisterLeagueDevelopScreens() {
    Templates::Add<LGDevelopUI>();
    Templates::Add<LGFightGreenDevUI>();
}
