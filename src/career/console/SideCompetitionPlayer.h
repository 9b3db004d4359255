// Plays the two side competitions, the individual tours and the celebrity cup, without a screen: for the automatic
// player and the console.
#pragma once

#include <memory>

struct MatchSchedule;

// Does all that is possible right now: takes today's free ticket, claims prizes, enters tours while there are tickets,
// and plays a round of the celebrity cup if one is due.
void AutoPlaySideCompetitions();
// Plays the cup's next round and chooses this card (from 1) at every offer. Null when no round can be played.
std::shared_ptr<MatchSchedule> PlayCelebrityCupRound(int chosenCard);
