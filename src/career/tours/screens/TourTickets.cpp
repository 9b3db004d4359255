/*
 * Prices tickets and exchanges diamonds for them, with a tip on refusal and a display of the
 * tickets on success.
 */
#include "career/tours/screens/TourTickets.h"

#include "core/CodecUtils.h"
#include "data/conf/ConfItems.h"
#include "facade/Belongings.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "ui/common/UIUtil.h"

ItemData TourTickets::PriceOf(const ConfTourBuyTicket& row, int quantity) {
    // The price is stored encoded and has to be decoded before it is multiplied: a decoded 20
    // makes 3 tickets cost 60.
    return RewardUtil::DiamondToData(DecodeUtilExtension::Decode(row.Diamond) * quantity);
}

bool TourTickets::Buy(const ItemData& cost, const ItemData& tickets, ItemChangeReason reason) {
    if (!GameLogic::Item().ExchangeItem(cost, tickets, reason)) {
        UIUtil::ShowTip(Refusal::ReasonText(cost, tickets));
        return false;
    }
    UIUtil::ShowRewards(tickets);
    return true;
}
