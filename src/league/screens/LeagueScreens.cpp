#include "league/screens/LeagueScreens.h"

#include "engine/template/Templates.h"
#include "league/screens/LGAllResourceItem.h"

void RegisterLeagueWidgets() { Templates::Add<LGAllResourceItem>(); }
