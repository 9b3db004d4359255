// Decides what follows a stroke in a solo game: another stroke, or one of the ends below.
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
// The end of a round is checked before the end of a hole, as the server reports both after the last hole.
NextSolo GetNextSolo(LGMatchManager& match, bool areScoresShown);
