/*
 * Keeps the ticket count on the panel current while it is enabled, and opens the tickets' tip on a
 * click.
 */
#include "league/screens/TicketPanel.h"

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/LGItemData.h"
#include "league/screens/NumberText.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

namespace {
// The item is built with a count of 0 first, because GetNowCount needs its type and id to look up
// the amount.
LGItemData OwnedTickets() {
    LGItemData tickets(ConfPvpItemTypeEnum::GOODS, static_cast<int>(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS), 0);
    tickets.count = tickets.GetNowCount();
    return tickets;
}
}  // namespace

void TicketPanel::OnEnable() {
    // Sets the number at once, so that later changes count from a real amount.
    ShowNumber(ticketText, OwnedTickets().count);
    // Listen to changed goods, too, because the ticket for a round is taken from the goods only.
    for (auto* const change : {&ActionManager::UpdateData::RefreshUser, &ActionManager::UpdateData::RefreshGoods})
        listeners_.Add(*change, [this] { CountTo(ticketText, OwnedTickets().count); });
    listeners_.Add(ticketButton->onClick, [] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig("TicketPanel", "OnClickTicketButton");
        const LGItemData tickets = OwnedTickets();
        UIUtil::ShowGoodsTip(&tickets);
    });
}
