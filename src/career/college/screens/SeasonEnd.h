// The three pages at the end of the regular college season, which follow each other: CGLPlayerRankUI,
// CGLMatchEndTeamRankUI and CGLPromotionUI.
#pragma once

#include <string>

namespace SeasonEnd {
// Replaces the page `currentScreen` with the next one. When there is none, returns false and leaves the page open.
bool ShowNextPage(const std::string& currentScreen);
}  // namespace SeasonEnd
