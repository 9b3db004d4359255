// The three pages at the end of the regular college season, which follow each other: CGLPlayerRankUI,
// CGLMatchEndTeamRankUI and CGLPromotionUI.
#pragma once

#include <string>

namespace SeasonEnd {
// Replaces the page `screen` by the next one. Returns false when there is none.
bool ShowNext(const std::string& screen);
}  // namespace SeasonEnd
