// Which competitions a golfer may enter yet: the column AtLevel of the match table names the tier that opens them.
//     if (!CompetitionGate::IsMatchOpen(ConfMatchEnum::Individual_Tour)) UIUtil::ShowTip(ClosedTip(...));
#pragma once

#include <string>

#include "data/conf/ConfEnums.h"
#include "engine/base/NamedEnum.h"

struct ConfMatch;

namespace CompetitionGate {
NAMED_ENUM(AtLevelKind, Everybody = 0, From = 1, Only = 2, Unreadable = 3);
struct AtLevel {
    AtLevelKind kind = AtLevelKind::Everybody;
    ConfMatchEnum matchId{};
};
AtLevel ReadAtLevel(const ConfMatch& match);  // no log line

// Of the current golfer. What cannot be read is open, with a warning.
bool IsMatchOpen(ConfMatchEnum competition);
std::string GetOpenMatchName(ConfMatchEnum competition);  // of the tier that opens it; blank for everybody
std::string ClosedTip(ConfMatchEnum competition);         // what a closed entry says

// The same for a grand-slam card, which knows no competitions of a single tier: blank when open.
std::string SlamTip(const ConfMatch& match);
}  // namespace CompetitionGate
