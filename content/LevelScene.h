// A head-to-head hole as its players see it from the fairway, for the card of its level in the lobby.
#pragma once

#include "Holes.h"

std::string DrawLevelScene(const Hole& hole, Tint tint, int level);  // each level has its own time of day
