// Decides what follows a stroke in a solo game: another stroke, or one of the ends below.
#pragma once

#include "league/LGMatchManager.h"

enum class SoloGameStep {
    Play,
    ConquestEnd,
    BirdieEnd,
    WeeklyEnd,
    WeeklyScores,    // show the scorecard between two holes
    NextWeeklyHole,  // request the next hole from the server
};
// The end of a round is checked before the end of a hole, as the server reports both after the last hole.
SoloGameStep GetNextSoloGameStep(LGMatchManager& match, bool areScoresShown);
