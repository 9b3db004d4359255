// The land around a hole as its players see it from behind the ball: the evening sky, hills, trees and long grass. The
// shot screen draws two things over it: the flag ahead, and the ground under the ball (BallGround.h).
#pragma once

#include "Holes.h"

// The left and the right edge fit together, so that wide windows can repeat the drawing.
std::string DrawBallView(const Hole& hole, Tint tint);
