#include "league/screens/TicketPanel.h"

#include "core/ActionManager.h"
#include "league/LGItemData.h"
#include "league/screens/Counters.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

namespace {
LGItemData Held() {
    LGItemData tickets(ConfPvpItemTypeEnum::GOODS, static_cast<int>(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS), 0);
    tickets.count = tickets.GetNowCount();
    return tickets;
}
}  // namespace

void TicketPanel::OnEnable() {
    ShowNumber(ticketText, Held().count);
    // Listen to changed goods, too, because the ticket for a round is taken from the goods only.
    for (auto* const change : {&ActionManager::UpdateData::RefreshUser, &ActionManager::UpdateData::RefreshGoods})
        listening_.Add(*change, [this] { CountTo(ticketText, Held().count); });
    listening_.Add(ticketButton->onClick, [] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig("TicketPanel", "OnClickTicketButton");
        const LGItemData tickets = Held();
        UIUtil::ShowGoodsTip(&tickets);
    });
}
