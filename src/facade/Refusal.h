// Which rewards are useful to the golfer now, and why a purchase is refused: nobody should pay for useless ones.
#pragma once

#include <string>

#include "facade/Items.h"

namespace Refusal {
// Returns the key of the text that says why a retired golfer can't buy anything for future rounds; null if they still
// play.
const char* ReasonKeyIfGolferRetired();

// Returns the key of the text that says why a reward would be useless to the golfer now; null if it is useful.
const char* ReasonKeyIfUseless(const ItemData& reward);

// Returns the part of a reward that would not be lost now. Energy is reduced to the amount that the golfer lacks.
// Fragments and talent points pile up, even if nothing needs them.
std::vector<ItemData> UsableItems(const std::vector<ItemData>& reward);

// For items that were paid for, sent or kept for the golfer: replaces with diamonds what the golfer cannot use, such as
// energy that no longer fits, or fragments that no club needs any more.
std::vector<ItemData> ReplaceUnusableWithDiamonds(const std::vector<ItemData>& items);

// Returns a question that tells the player what they would lose by taking the reward; "" if they lose nothing.
std::string LossWarning(const ItemData& reward);

// Returns a text that says why the golfer can't use the reward or, if they can, what the player lacks to pay the price.
std::string ReasonText(const ItemData& cost, const ItemData& reward);
}  // namespace Refusal
