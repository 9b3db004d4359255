// Plays the green challenge by itself: it finds the pull that holes the ball, and adds a miss that shrinks with its
// skill. Tests judge greens with it, and the developers' automatic golfer plays them in the game.
#pragma once

#include "core/RandUtil.h"
#include "league/green/GreenChallengeSession.h"

struct GreenPull {
    float amount = 0, degrees = 0;  // as GreenChallengeSession::Predict takes them
};

// The pull that holes the ball or comes closest to it; `least` is the shortest that the screen accepts.
GreenPull BestPull(GreenChallengeSession& session, float least);
// The same pull with a random miss, as by a golfer of this skill, 0 to 100.
GreenPull Missed(GreenPull pull, int skill, float least, RandomSource& chance);
