// Decides whether a purchase is refused, and why: nobody should pay for something useless.
#pragma once

#include <string>

#include "facade/Items.h"

namespace Refusal {
// Key of the text that says why a retired golfer can't buy anything for future rounds; null if they still play.
const char* Retired();

// Key of the text that says why a reward would be useless to the golfer now; null if it is useful.
const char* Useless(const ItemData& reward);

// The part of a reward that is useful to the golfer now. Energy is reduced to what still fits.
std::vector<ItemData> Useful(std::vector<ItemData> reward);

// For items that must not be lost, because they were paid for, sent or kept for the golfer: replaces energy that no
// longer fits, and candy while the seasonal tree is closed, with diamonds.
std::vector<ItemData> WithoutLoss(const std::vector<ItemData>& items);

// A question that tells the player what they would lose by taking the reward; empty if nothing.
std::string Doubt(const ItemData& reward);

// Says what is missing to pay the price or, if nothing is, why the reward can't be bought.
std::string Text(const ItemData& cost, const ItemData& reward);
}  // namespace Refusal
