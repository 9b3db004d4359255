// What follows a stroke on a hole that is played alone, besides the next stroke.
#pragma once

#include "league/LGMatchManager.h"

enum class NextSolo {
    Play,
    ConquestEnd,
    BirdieEnd,
    WeeklyEnd,
    WeeklyScores,  // the scorecard between two holes
    WeeklyHole,    // the server is asked for the next one
};
// Ends come before holes: after the last one the server tells both.
NextSolo GetNextSolo(LGMatchManager& match, bool areScoresShown);
