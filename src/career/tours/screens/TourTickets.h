// Buying tour tickets for diamonds.
#pragma once

#include "facade/Items.h"

struct ConfTourBuyTicket;

namespace TourTickets {
ItemData PriceOf(const ConfTourBuyTicket& row, int quantity);

// Pays and shows the new tickets. If the payment is refused, tells the player why and returns false.
bool Buy(const ItemData& cost, const ItemData& tickets, ItemChangeReason reason);
}  // namespace TourTickets
