// What a player does beside the career, without a screen: for the automatic player and the console.
#pragma once

#include <memory>

struct MatchSchedule;

// One look at the two competitions: takes the day's free ticket, fetches prizes, enters tours as long as there are
// tickets, and plays the celebrity cup as soon as it lets the golfer in.
void PlayBesides();
// The cup's next round, with that card at every offer. Null when there is none to play.
std::shared_ptr<MatchSchedule> PlayPairRound(int card);
