// What a hole's land consists of: coloured areas and trees. The shot screen draws it as the player sees it from behind
// the ball (league/play/HoleLand.h), with the colours and the trees of the hole's picture from above.
#pragma once

#include "HolePaint.h"

std::string DescribeLand(const Hole& hole, Tint tint);
