#include "league/screens/LeagueScreens.h"

#include "engine/template/Templates.h"
#include "league/screens/LGAllResourceItem.h"
#include "league/screens/LGNpcUI.h"
#include "league/screens/TicketPanel.h"

void RegisterLeagueWidgets() {
    Templates::Add<LGAllResourceItem>();
    Templates::Add<TicketPanel>();
    Templates::Add<LGNpcUI>();
}
