// Buying tour tickets for diamonds.
#pragma once

#include "facade/Items.h"

struct ConfTourBuyTicket;

namespace TourTickets {
ItemData PriceOf(const ConfTourBuyTicket& row, int times);

// Pays, and shows the tickets. If that is refused, tells the player why and returns false.
bool Buy(const ItemData& cost, const ItemData& tickets, ItemChangeReason reason);
}  // namespace TourTickets
