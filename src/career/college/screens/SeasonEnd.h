// The three pages that end the regular season, each of which leads to the next: the golfers of each area and who plays
// for their title, the teams of each area and who goes on, and all who meet in the playoffs.
#pragma once

#include <string>

namespace SeasonEnd {
// From the page `screen` to the one behind it. False when none is left.
bool ShowNext(const std::string& screen);
}  // namespace SeasonEnd
