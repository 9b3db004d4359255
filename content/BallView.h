// What is behind and before the land that players see from behind the ball: the evening sky with hills, and the long
// grass at their feet. The shot screen draws the rest over it (BallGround.h).
#pragma once

#include "Holes.h"

// The left and the right edge fit together, so that wide windows can repeat the drawing.
std::string DrawBallView(const Hole& hole, Tint tint);
