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

const ConfMatch& Row(ConfMatchEnum matchId) { return ConfTable<ConfMatch>().Need(static_cast<int>(matchId)); }

std::string NameOf(const AtLevel& level) {
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(static_cast<int>(level.matchId));
    return match ? match->Name : "";
}

void LogInvalidAtLevel(const ConfMatch& match) { GolfDebug::LogWarning("AtLevel配置错误：", match.AtLevel); }
}  // namespace

AtLevel CompetitionGate::ParseAtLevelColumn(const ConfMatch& match) {
    const std::string text = Replace(match.AtLevel, " ", "");
    if (text.empty()) return {};
    const bool from = text.starts_with(">=");
    int number = 0;
    if (!TryParse(from ? text.substr(2) : text, number)) return {AtLevelKind::Unreadable};
    return {from ? AtLevelKind::From : AtLevelKind::Only, static_cast<ConfMatchEnum>(number)};
}

bool CompetitionGate::IsMatchOpen(ConfMatchEnum competition) {
    const AtLevel level = ParseAtLevelColumn(Row(competition));
    const ConfMatchEnum now = FastLink::RoleMiniData().matchId;
    switch (level.kind) {
        case AtLevelKind::From: return now >= level.matchId;
        case AtLevelKind::Only: return now == level.matchId;
        case AtLevelKind::Unreadable: LogInvalidAtLevel(Row(competition)); return true;
        default: return true;
    }
}

std::string CompetitionGate::GetOpenMatchName(ConfMatchEnum competition) {
    return NameOf(ParseAtLevelColumn(Row(competition)));
}

std::string CompetitionGate::TipForClosedCompetition(ConfMatchEnum competition) {
    return Utility::SafeFormat(i18nManager::i18n("cs_enter_match_open_tip"), GetOpenMatchName(competition));
}

std::string CompetitionGate::TipForClosedGrandSlam(const ConfMatch& match) {
    const AtLevel level = ParseAtLevelColumn(match);
    if (level.kind == AtLevelKind::Everybody) return "";
    if (level.kind != AtLevelKind::From) {
        LogInvalidAtLevel(match);
        return "";
    }
    if (FastLink::RoleMiniData().matchId >= level.matchId) return "";
    return Utility::SafeFormat(i18nManager::i18n("slam_open_tip"), NameOf(level));
}
