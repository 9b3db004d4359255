// Why a purchase is refused. Nobody pays for what would bring nothing.
#pragma once

#include <string>

#include "facade/Items.h"

namespace Refusal {
// Key of the text that says why a golfer who has retired is sold nothing for the rounds of a season; null before that.
const char* Retired();

// Key of the text that says why a reward would bring the golfer nothing now; null when it would bring something.
const char* Useless(const ItemData& reward);

// What of a reward would bring the golfer something now; of energy, as much as still fits.
std::vector<ItemData> Useful(std::vector<ItemData> reward);

// What was paid for, sent or kept for the golfer, and comes whatever he has: diamonds in place of energy that does not
// fit any more and of candy without a tree.
std::vector<ItemData> WithoutLoss(const std::vector<ItemData>& items);

// What the player loses by taking the reward, as a question; blank when nothing.
std::string Doubt(const ItemData& reward);

// What is lacking; when the price is held, why the reward is not to be had.
std::string Text(const ItemData& cost, const ItemData& reward);
}  // namespace Refusal
