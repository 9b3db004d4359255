// The three pages at the end of the regular college season, which follow each other: CGLPlayerRankUI,
// CGLMatchEndTeamRankUI and CGLPromotionUI.
#pragma once

#include <string>

namespace SeasonEnd {
// Replaces the page `currentScreen` with the next one. Returns false when there is none.
bool ShowNextPage(const std::string& currentScreen);
}  // namespace SeasonEnd
