#include "career/console/CareerLog.h"

#include <fmt/format.h>

#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/GameLogic.h"
#include "facade/UIDataManager.h"

namespace {
bool IsMajor(ConfMatchEnum matchId) {
    const ConfMatch* row = ConfTable<ConfMatch>().GetByID(static_cast<int>(matchId));
    return row && row->MatchType == static_cast<int>(ConfMatchTypeEnum::SLAM);
}

std::string Place(int place) { return place == 0 ? "-" : std::to_string(place); }
std::string WithThousandsSeparators(std::int64_t number) { return Utility::ChangeThousandsSeparator(number); }
std::string CountWithNoun(int count, const char* one, const char* many) {
    return fmt::format("{} {}", count, count == 1 ? one : many);
}

template <class Honour>
std::string HonoursText(const OrderedMap<Honour, int>& honours) {
    std::string text;
    for (const auto& [honour, times] : honours) {
        text += fmt::format(" {}", EnumName(static_cast<ConfHonorEnum>(honour)));
        if (times > 1) text += fmt::format(" x{}", times);
    }
    return text;
}
}  // namespace

CareerLog::CareerLog() {
    const RoleData& role = FastLink::RoleData();
    const bool isNew = role.today == role.birthDate;
    honours_ = isNew ? 0 : FastLink::RoleMiniData().honorGetIds.size();
    Begin();
}

void CareerLog::Begin() {
    const RoleMiniData& role = FastLink::RoleMiniData();
    running_ = {};
    running_.age = role.age;
    running_.year = FastLink::RoleData().birthDate.Year() + role.age - ConfConst::USER_BEGIN_AGE;
    running_.tier = role.matchId;
}

bool CareerLog::AddCareerStep(double cooldownSeconds) {
    const RoleMiniData& role = FastLink::RoleMiniData();
    ++running_.presses;
    running_.waited += cooldownSeconds;
    AddStepResults();
    running_.prize += GameLogic::Round().GetBattleErning();
    running_.worldRank = role.worldRank;
    if (role.worldRank > 0 && (running_.bestWorldRank == 0 || role.worldRank < running_.bestWorldRank)) {
        running_.bestWorldRank = role.worldRank;
    }
    if (role.matchId != running_.tier) running_.promotedTo = role.matchId;
    if (role.age == running_.age && !role.isRetire) return false;
    for (; honours_ < role.honorGetIds.size(); ++honours_) {
        running_.honours[static_cast<ConfHonorEnum>(role.honorGetIds[honours_])] += 1;
    }
    seasons_.push_back(running_);
    Begin();
    return true;
}

void CareerLog::AddStepResults() {
    for (const auto& result : UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
        const PlayerData* player = Player(*result->battleData);
        if (!player) continue;
        ++running_.rounds;
        running_.ability += (player->_avgAbility - running_.ability) / running_.rounds;
        running_.aces += GetMatchData(player->stats, MatchDataId::HOLE_IN_ONE);
        const MatchSchedule& event = *result->ScheduleData;
        if (event.state != MatchState::END || LastBattleData(event) != result->battleData.get()) continue;
        const int place = GetMatchData(player->stats, MatchDataId::RANK);
        ++running_.events;
        running_.wins += place == 1;
        if (running_.bestPlace == 0 || place < running_.bestPlace) running_.bestPlace = place;
        if (IsMajor(result->battleData->matchId)) {
            ++running_.majors;
            running_.majorsWon += place == 1;
        }
    }
    for (const auto& result : UIDataManager::GetActionResultList<TargetAchieveResult>(ConfEventEnum::TargetAchieve)) {
        running_.targetResult = result->targetData.targetAchieve ? 1 : -1;
        running_.targetId = result->targetData.targetId;
    }
    const auto courses =
        UIDataManager::GetActionResultList<SkillTrainCompleteResult>(ConfEventEnum::SkillTrainComplete);
    for (const auto& result : courses) {
        ++running_.courses;
        running_.courseLevels += result->NowLevel - result->LastLevel;
    }
    for (const auto& result : UIDataManager::GetActionResultList<SeasonEndResult>(ConfEventEnum::SeasonEnd)) {
        AddSeasonEnd(result->MatchId, result->Stage);
    }
}

void CareerLog::AddSeasonEnd(ConfMatchEnum matchId, int stage) {
    const auto season = GetMatch(FastLink::RoleData().matchData, matchId, stage);
    if (!season || matchId != running_.tier) return;
    const PlayerData* me = season->players.Find(FastLink::RoleId());
    const TeamData* team = MyTeam(*season);
    int place = me ? me->rank : 0;
    if (matchId == ConfMatchEnum::CGL) {
        place = !team ? 0 : stage == 1 ? team->rank : BracketPlace(*team);
    }
    if (stage == 1) {
        running_.regularPlace = place;
        running_.fieldSize = static_cast<int>(season->players.size());
        running_.points = me ? GetMatchData(me->stats, MatchDataId::POINT) : 0;
        return;
    }
    running_.playoffPlace = place;
    for (const PlayerData& prize : GetPlayerRanksWithSeasonErnings(*season)) {
        if (IsPlayer(prize)) running_.prize += GetMatchData(prize.stats, MatchDataId::ERNING);
    }
}

void PrintSeason(const SeasonLog& s, const LinePrinter& say) {
    const RoleData& role = FastLink::RoleData();
    std::string text = fmt::format("{}  {}/{:02}  {}  {}, {}, best {}  ", s.age, s.year, (s.year + 1) % 100,
                                   EnumName(s.tier), CountWithNoun(s.rounds, "round", "rounds"),
                                   CountWithNoun(s.wins, "win", "wins"), Place(s.bestPlace));
    text += s.tier == ConfMatchEnum::CGL
                ? fmt::format("area {}, bracket {}", Place(s.regularPlace), Place(s.playoffPlace))
                : fmt::format("season {}, playoffs {}", Place(s.regularPlace), Place(s.playoffPlace));
    if (s.majors > 0) text += fmt::format("  {}, {} won", CountWithNoun(s.majors, "major", "majors"), s.majorsWon);
    text += fmt::format("  points {}", WithThousandsSeparators(s.points));
    if (s.targetResult != 0) text += s.targetResult > 0 ? "  target met" : "  target missed";
    if (s.promotedTo != ConfMatchEnum{}) text += fmt::format("  up to {}", EnumName(s.promotedTo));
    say(text);
    say(fmt::format("    prize {}  money {}  fans {}  world {}  ability {:.0f}  form {}  {}, {:.0f} min waited",
                    WithThousandsSeparators(s.prize), WithThousandsSeparators(role.money),
                    WithThousandsSeparators(role.prestige), Place(s.worldRank), s.ability, role.status,
                    CountWithNoun(s.presses, "press", "presses"), s.waited / 60));
    if (!s.honours.empty()) say("    honours" + HonoursText(s.honours));
}

CareerSum Sum(const std::vector<SeasonLog>& seasons) {
    CareerSum sum;
    for (const SeasonLog& season : seasons) {
        if (season.tier != ConfMatchEnum::CGL) sum.titles += season.wins;
        sum.majors += season.majorsWon;
        sum.seasonsAtTop += season.worldRank == 1;
    }
    sum.inHall = GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::HOF_PLAYER));
    return sum;
}

void PrintCareer(const std::vector<SeasonLog>& seasons, const LinePrinter& say) {
    int best = 0;
    for (const SeasonLog& season : seasons) {
        if (season.bestWorldRank > 0 && (best == 0 || season.bestWorldRank < best)) best = season.bestWorldRank;
    }
    const CareerSum sum = Sum(seasons);
    say(fmt::format("career of {}: {}, {}, best world rank {}, {} at number one, {}", FastLink::RoleMiniData().name,
                    CountWithNoun(sum.titles, "title", "titles"), CountWithNoun(sum.majors, "major", "majors"),
                    Place(best), CountWithNoun(sum.seasonsAtTop, "year", "years"),
                    sum.inHall ? "in the hall of fame" : "not in the hall of fame"));
    say("    honours" + HonoursText(FastLink::RoleData().honorData.dataDic));
}
