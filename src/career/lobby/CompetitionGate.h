// Which competitions the golfer may enter: the column AtLevel of the match table names the tier that opens them.
//     if (!CompetitionGate::IsMatchOpen(ConfMatchEnum::Individual_Tour)) UIUtil::ShowTip(TipForClosedCompetition(...));
#pragma once

#include <string>

#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"

struct ConfMatch;

namespace CompetitionGate {
NAMED_ENUM(AtLevelKind, AnyTier = 0, AtLeast = 1, Exactly = 2, Invalid = 3);
// The column AtLevel: `matchId` and the tiers above it (">=1002"), only that tier ("1002"), or any tier (empty).
struct AtLevel {
    AtLevelKind kind = AtLevelKind::AnyTier;
    ConfMatchEnum matchId{};
};
AtLevel ParseAtLevel(const ConfMatch& match);  // logs nothing

// Whether the current golfer may enter. A competition whose AtLevel cannot be read is open; a warning is logged.
bool IsMatchOpen(ConfMatchEnum competition);
std::string GetOpenMatchName(ConfMatchEnum competition);         // name of the tier that opens it; empty: open to all
std::string TipForClosedCompetition(ConfMatchEnum competition);  // the tip for a press on a closed competition

// The text on a closed grand-slam card; empty when the card is open. Only conditions of the form ">=" close a card:
// others are logged and ignored.
std::string TipForClosedGrandSlam(const ConfMatch& match);
}  // namespace CompetitionGate
