/*
 * Offers just the tickets that are missing for a tour. MakeOffer works out their count and price
 * afresh from the owned tickets on each call, so the display, the goods listener and the purchase
 * don't rely on a stored offer that could be out of date. A change in resources redraws the page,
 * and a change in goods redraws it or closes it once nothing is missing.
 */
#include "career/tours/screens/TourNoTicketUI.h"

#include <algorithm>

#include "career/tours/screens/TourTickets.h"
#include "core/ActionManager.h"
#include "core/Utility.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"

TourNoTicketUI::Offer TourNoTicketUI::MakeOffer() const {
    const auto& singleTicketOffer = ConfTable<ConfTourBuyTicket>().GetOrThrow(ConfTourBuyTicketEnum::ONCE);
    const int ownedCount = GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS);
    // With a rule that asks for 5 tickets and 3 owned, 2 are missing; with 7 owned the result is 0
    // rather than -2.
    const int missingCount = std::max(0, Properties().confIndividualTourRule.TicketCount - ownedCount);
    // The reward text of the single-ticket row only supplies the kind of item, as its count is
    // replaced by the missing count.
    ItemData tickets = RewardUtil::StrToReward(singleTicketOffer.Reward).value_or(ItemData());
    tickets.count = missingCount;
    return {TourTickets::PriceOf(singleTicketOffer, missingCount), tickets};
}

void TourNoTicketUI::OnPropertiesSet() {
    const auto [cost, tickets] = MakeOffer();
    ticketNeedTipText->text = Utility::SafeFormat(UIUtil::Local("cs_tour_no_ticket_content"),
                                                  Properties().confIndividualTourRule.TicketCount);
    ticketBuyNumText->text = "x" + std::to_string(tickets.count);
    diamondCostNumText->text = Utility::ChangeThousandsSeparator(cost.count);
    diamondCostNumText->color = cost.IsEnough() ? enoughColor : notEnoughColor;
}

void TourNoTicketUI::AddListeners() {
    for (Button* const button : {closeButton.Get(), notBuyButton.Get()}) {
        On(button, UIUtil::PlayClickAndHidePanel<TourNoTicketUI>);
    }
    On(buyButton, [this] { OnClickBuyBtn(); });
    On(ActionManager::Common::ResoucesChanged, [this] { OnPropertiesSet(); });  // the player may have bought diamonds
    On(ActionManager::Common::GoodsChanged, [this] {
        if (MakeOffer().tickets.count > 0) return OnPropertiesSet();
        UIController::Instance().HidePanel<TourNoTicketUI>();  // the player has enough tickets by now
    });
}

void TourNoTicketUI::OnClickBuyBtn() {
    UIUtil::PlayClick();
    // Computed again, because tickets may have arrived since the page was drawn. With none
    // missing, nothing is bought and the page closes; a refused purchase leaves it open.
    const auto [cost, tickets] = MakeOffer();
    const bool isNeeded = tickets.count > 0;
    if (isNeeded && !TourTickets::Buy(cost, tickets, ItemChangeReason::TourTicketQuickBuy)) return;
    UIController::Instance().HidePanel<TourNoTicketUI>();
}
