/*
 * Turns the AtLevel text of a match row into a rule and holds the current golfer's tier against
 * it. ParseAtLevel does the reading, and the questions and tips build on its result, turning the
 * tier's id into a name where a text needs one. Rule and tier are read afresh on each call, so a
 * new tier counts from the next call.
 */
#include "career/lobby/CompetitionGate.h"

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
using namespace CompetitionGate;

const ConfMatch& MatchRow(ConfMatchEnum matchId) { return ConfTable<ConfMatch>().GetOrThrow(matchId); }

std::string TierName(const AtLevel& level) {
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(level.matchId);
    // A tier id without a row gives an empty name here, whereas MatchRow insists on finding its
    // row.
    return match ? match->Name : "";
}

void LogInvalidAtLevel(const ConfMatch& match) { GolfDebug::LogWarning("AtLevel配置错误：", match.AtLevel); }
}  // namespace

AtLevel CompetitionGate::ParseAtLevel(const ConfMatch& match) {
    const std::string text = Replace(match.AtLevel, " ", "");
    if (text.empty()) return {};
    // With blanks removed, ">= 1002" becomes ">=1002", and substr(2) leaves "1002" to parse:
    // AtLeast with 1002. A plain "1002" gives Exactly.
    const bool isMinimum = text.starts_with(">=");
    int number = 0;
    if (!TryParse(isMinimum ? text.substr(2) : text, number)) return {AtLevelKind::Invalid};
    return {isMinimum ? AtLevelKind::AtLeast : AtLevelKind::Exactly, static_cast<ConfMatchEnum>(number)};
}

bool CompetitionGate::IsMatchOpen(ConfMatchEnum competition) {
    const AtLevel level = ParseAtLevel(MatchRow(competition));
    const ConfMatchEnum currentTier = FastLink::RoleMiniData().matchId;
    switch (level.kind) {
        // Tiers are compared by the numbers of their ids, so a higher tier must have a larger id.
        case AtLevelKind::AtLeast: return currentTier >= level.matchId;
        case AtLevelKind::Exactly: return currentTier == level.matchId;
        case AtLevelKind::Invalid: LogInvalidAtLevel(MatchRow(competition)); return true;
        default: return true;
    }
}

std::string CompetitionGate::GetOpenMatchName(ConfMatchEnum competition) {
    return TierName(ParseAtLevel(MatchRow(competition)));
}

std::string CompetitionGate::TipForClosedCompetition(ConfMatchEnum competition) {
    return Utility::SafeFormat(i18nManager::i18n("cs_enter_match_open_tip"), GetOpenMatchName(competition));
}

std::string CompetitionGate::TipForClosedGrandSlam(const ConfMatch& match) {
    const AtLevel level = ParseAtLevel(match);
    if (level.kind == AtLevelKind::AnyTier) return "";
    // AnyTier has already returned, so this catches Exactly as well as Invalid.
    if (level.kind != AtLevelKind::AtLeast) {
        LogInvalidAtLevel(match);
        return "";
    }
    if (FastLink::RoleMiniData().matchId >= level.matchId) return "";
    return Utility::SafeFormat(i18nManager::i18n("slam_open_tip"), TierName(level));
}
