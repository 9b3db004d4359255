// A golfer on the green of the challenge: finds the line into the hole, and misses it as the skill allows. It judges
// the greens in tests, and leads the finger that plays them in the game.
#pragma once

#include "core/RandUtil.h"
#include "league/green/GreenChallengeSession.h"

struct GreenPull {
    float amount = 0, degrees = 0;  // as GreenChallengeSession::Predict takes them
};

// The pull that drops, or comes closest to it; `least` is the shortest that the screen plays.
GreenPull BestPull(GreenChallengeSession& session, float least);
// What becomes of it in the hands of somebody of that skill, 0 to 100.
GreenPull Missed(GreenPull pull, int skill, float least, RandomSource& chance);
