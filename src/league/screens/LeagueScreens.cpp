/*
 * Makes the league's widget classes known by type: those used as templates go to Templates, and
 * the list class of the weekly leaderboard goes to Classes.
 */
#include "league/screens/LeagueScreens.h"

#include "engine/template/Templates.h"
#include "league/screens/ConquestTrack.h"
#include "league/screens/HoleFacts.h"
#include "league/screens/LGAllResourceItem.h"
#include "league/screens/LGBuyGoodsUI.h"
#include "league/screens/LGGoodsNumItem.h"
#include "league/screens/LGNpcUI.h"
#include "league/screens/LGRewardItem.h"
#include "league/screens/TicketPanel.h"
#include "league/screens/WeatherItem.h"
#include "league/screens/WeeklyLeaderboard.h"

void RegisterLeagueWidgets() {
    Templates::Add<LGAllResourceItem>();
    Templates::Add<LGRewardItem>();
    Templates::Add<LGGoodsNumItem>();
    Templates::Add<LGBuyGoodsUI>();
    Templates::Add<TicketPanel>();
    Templates::Add<LGNpcUI>();
    Templates::Add<WeatherItem>();
    Templates::Add<GaugeTile>();
    Templates::Add<HoleFacts>();
    Templates::Add<ConquestTrack>();
    Templates::Add<LGRankRow>();
    Templates::Add<LGWeeklyMatchRankUIItem>();
    // The list is registered apart from its row type, LGWeeklyMatchRankUIItem, which is a template
    // above. Both are needed for the leaderboard, so keep the two together.
    Classes::Add<LGWeeklyMatchRankUIOSA>();
}
