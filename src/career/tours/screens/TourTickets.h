// How tickets of tours are paid for.
#pragma once

#include "facade/Items.h"

struct ConfTourBuyTicket;

namespace TourTickets {
ItemData PriceOf(const ConfTourBuyTicket& row, int times);

// Pays and shows what came; false, with a tip, when there are too few diamonds.
bool Buy(const ItemData& cost, const ItemData& tickets, ItemChangeReason reason);
}  // namespace TourTickets
