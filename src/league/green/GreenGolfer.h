// A computer golfer for the green challenge. It finds the pull that holes the ball, and adds an error that is smaller
// for a higher skill. Tests judge greens with it, and the developers' automatic golfer uses it in the game.
#pragma once

#include "core/RandUtil.h"
#include "league/green/GreenChallengeSession.h"

struct GreenPull {
    float amount = 0, degrees = 0;  // the parameters of GreenChallengeSession::Predict
};

// The pull that holes the ball or comes closest to the hole. `minAmount`: the shortest pull that the screen accepts.
GreenPull FindBestPull(GreenChallengeSession& session, float minAmount);
// Adds a random error to the pull, as a golfer of this skill (0 to 100) would make.
GreenPull AddRandomError(GreenPull pull, int skill, float minAmount, RandomSource& random);
