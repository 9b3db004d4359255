/*
 * Gathers what each career step did to the current golfer into a running season log, closes that
 * log when the golfer's age changes or the golfer retires, and turns finished seasons into text
 * and career totals. A step's data come partly from the list of its action results and partly from
 * the save, so each step must be logged once, before the next one. Printing and summing up read
 * the save as well, for money, fans, form and honours, and thus depend on which golfer is current.
 */
#include "career/console/CareerLog.h"

#include <fmt/format.h>

#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Goals.h"
#include "facade/Seasons.h"
#include "facade/SideCompetitions.h"
#include "facade/UIDataManager.h"

namespace {
bool IsMajor(ConfMatchEnum matchId) {
    // A match without a table row counts as no major.
    const ConfMatch* row = ConfTable<ConfMatch>().GetByID(matchId);
    return row && row->MatchType == ConfMatchTypeEnum::SLAM;
}

std::string FormatPlace(int place) { return place == 0 ? "-" : std::to_string(place); }
std::string WithThousandsSeparators(std::int64_t number) { return Utility::ChangeThousandsSeparator(number); }
std::string CountWithNoun(int count, const char* singular, const char* plural) {
    return fmt::format("{} {}", count, count == 1 ? singular : plural);
}

// The key type is left open and cast to the honour enum, so a map with another key type will do
// too. Each honour starts with a space, as the text is appended to a label, and a count is shown
// only from two on.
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
    // On the first day, any honours already in the list are counted in the first season. A golfer
    // who is further on has earned them before this log began, so they are skipped.
    const bool isNew = role.today == role.birthDate;
    loggedHonours_ = isNew ? 0 : FastLink::RoleMiniData().honorGetIds.size();
    BeginSeason();
}

void CareerLog::BeginSeason() {
    const RoleMiniData& role = FastLink::RoleMiniData();
    // Clears all counters. Age and tier are then read from the save, which must already have moved
    // on to the new season.
    currentSeason_ = {};
    currentSeason_.age = role.age;
    // `birthDate` is the day on which the career starts, at USER_BEGIN_AGE, and not the day of
    // birth. If that age were 18 and the date in 2024, a golfer of 20 would be in the season of
    // 2026.
    currentSeason_.year = FastLink::RoleData().birthDate.Year() + role.age - ConfConst::USER_BEGIN_AGE;
    currentSeason_.tier = role.matchId;
}

// Adds the step to the current season before looking for a season's end, because the step that
// ends a season also brings its last results. After retirement, each further call would close
// another season, so calls have to stop there.
bool CareerLog::AddLatestCareerStep(double cooldownSeconds) {
    const RoleMiniData& role = FastLink::RoleMiniData();
    ++currentSeason_.presses;
    currentSeason_.cooldownSeconds += cooldownSeconds;
    AddStepResults();
    currentSeason_.prize += GameLogic::Round().GetBattleErning();
    currentSeason_.worldRank = role.worldRank;
    // Lower is better, but 0 means unranked, both in the save and in the log, and must not win the
    // comparison.
    if (role.worldRank > 0 && (currentSeason_.bestWorldRank == 0 || role.worldRank < currentSeason_.bestWorldRank)) {
        currentSeason_.bestWorldRank = role.worldRank;
    }
    // The log keeps the tier in which the season began. A different tier in the save is noted as
    // the next one.
    if (role.matchId != currentSeason_.tier) currentSeason_.promotedTo = role.matchId;
    // The season goes on as long as the age stays the same. Retirement has to be tested too, or
    // the last season might never be closed.
    if (role.age == currentSeason_.age && !role.isRetire) return false;
    // Honours from this index on are new since the last season's end. This relies on the list
    // growing only at its end. An honour that was won twice is in it twice and is counted twice.
    for (; loggedHonours_ < role.honorGetIds.size(); ++loggedHonours_) {
        currentSeason_.honours[static_cast<ConfHonorEnum>(role.honorGetIds[loggedHonours_])] += 1;
    }
    currentSeason_.canEnterCelebrityCup = GameLogic::Celebrity().IsInviteUnlock();
    seasons_.push_back(currentSeason_);
    // Must follow the push, as it wipes the season that was just stored.
    BeginSeason();
    return true;
}

void CareerLog::AddStepResults() {
    for (const auto& result : UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
        const PlayerData* player = Player(*result->battleData);
        // The golfer didn't play in this round.
        if (!player) continue;
        ++currentSeason_.rounds;
        // Updates the mean without keeping a sum, so the round must be counted first. With a mean
        // of 60 after two rounds, a third at 66 gives 60 + 6 / 3 = 62.
        currentSeason_.ability += (player->_avgAbility - currentSeason_.ability) / currentSeason_.rounds;
        currentSeason_.aces += GetMatchData(player->stats, MatchDataId::HOLE_IN_ONE);
        const MatchSchedule& tournament = *result->ScheduleData;
        // A tournament counts once, with the result of its last round. The state alone isn't
        // enough: if one step brings several rounds of a finished tournament, they share its
        // schedule, and the earlier ones would be counted as well.
        if (tournament.state != MatchState::END || LastBattleData(tournament) != result->battleData.get()) continue;
        const int place = GetMatchData(player->stats, MatchDataId::RANK);
        ++currentSeason_.tournaments;
        currentSeason_.wins += place == 1;
        // The 0 stands for no tournament so far, so the first place is taken whatever it is.
        if (currentSeason_.bestPlace == 0 || place < currentSeason_.bestPlace) currentSeason_.bestPlace = place;
        if (IsMajor(result->battleData->matchId)) {
            ++currentSeason_.majors;
            currentSeason_.majorsWon += place == 1;
        }
    }
    for (const auto& result : UIDataManager::GetActionResultList<TargetAchieveResult>(ConfEventEnum::TargetAchieve)) {
        currentSeason_.targetResult = result->targetData.targetAchieve ? 1 : -1;
        currentSeason_.targetId = result->targetData.targetId;
    }
    const auto courses =
        UIDataManager::GetActionResultList<SkillTrainCompleteResult>(ConfEventEnum::SkillTrainComplete);
    for (const auto& result : courses) {
        ++currentSeason_.specialTrainings;
        // A training may raise the level by more than one, or not at all, so the difference is
        // added.
        currentSeason_.trainedLevels += result->NowLevel - result->LastLevel;
    }
    for (const auto& result : UIDataManager::GetActionResultList<SeasonEndResult>(ConfEventEnum::SeasonEnd)) {
        AddSeasonEnd(result->MatchId, result->Stage);
    }
}

// Stage 1 fills in the regular season, any other stage the playoffs. Ends of competitions outside
// the season's own tier are ignored.
void CareerLog::AddSeasonEnd(ConfMatchEnum matchId, int stage) {
    const auto season = GetMatch(FastLink::RoleData().matchData, matchId, stage);
    if (!season || matchId != currentSeason_.tier) return;
    const PlayerData* me = season->players.Find(FastLink::RoleId());
    const TeamData* team = MyTeam(*season);
    int place = me ? me->rank : 0;
    if (matchId == ConfMatchEnum::CGL) {
        // College is a team competition, so the golfer's own rank is replaced by the team's, or by
        // 0 without a team.
        place = !team ? 0 : stage == 1 ? team->rank : BracketPlace(*team);
    }
    if (stage == 1) {
        currentSeason_.regularPlace = place;
        currentSeason_.fieldSize = static_cast<int>(season->players.size());
        // Points are the golfer's own, even in college, where the place is the team's.
        currentSeason_.points = me ? GetMatchData(me->stats, MatchDataId::POINT) : 0;
        return;
    }
    currentSeason_.playoffPlace = place;
    // What the season itself pays comes on top of the rounds' prize money, and only from the
    // golfer's own entry in the ranking.
    for (const PlayerData& ranked : GetPlayerRanksWithSeasonErnings(*season)) {
        if (IsPlayer(ranked)) currentSeason_.prize += GetMatchData(ranked.stats, MatchDataId::ERNING);
    }
}

// Money, fans and form are those of the save at this moment, so a season should be printed before
// the next press changes them.
void PrintSeason(const SeasonLog& season, const LinePrinter& printLine) {
    const RoleData& role = FastLink::RoleData();
    // The second year has two digits: 2029 gives "2029/30", and 2099 gives "2099/00".
    std::string text =
        fmt::format("{}  {}/{:02}  {}  {}, {}, best {}  ", season.age, season.year, (season.year + 1) % 100,
                    EnumName(season.tier), CountWithNoun(season.rounds, "round", "rounds"),
                    CountWithNoun(season.wins, "win", "wins"), FormatPlace(season.bestPlace));
    text +=
        season.tier == ConfMatchEnum::CGL
            ? fmt::format("area {}, bracket {}", FormatPlace(season.regularPlace), FormatPlace(season.playoffPlace))
            : fmt::format("season {}, playoffs {}", FormatPlace(season.regularPlace), FormatPlace(season.playoffPlace));
    if (season.majors > 0)
        text += fmt::format("  {}, {} won", CountWithNoun(season.majors, "major", "majors"), season.majorsWon);
    text += fmt::format("  points {}", WithThousandsSeparators(season.points));
    if (season.targetResult != 0) text += season.targetResult > 0 ? "  target met" : "  target missed";
    // The empty enum value means that the tier didn't change.
    if (season.promotedTo != ConfMatchEnum{}) text += fmt::format("  up to {}", EnumName(season.promotedTo));
    printLine(text);
    printLine(fmt::format("    prize {}  money {}  fans {}  world {}  ability {:.0f}  form {}  {}, {:.0f} min waited",
                          WithThousandsSeparators(season.prize), WithThousandsSeparators(role.money),
                          WithThousandsSeparators(role.prestige), FormatPlace(season.worldRank), season.ability,
                          role.status, CountWithNoun(season.presses, "press", "presses"), season.cooldownSeconds / 60));
    if (!season.honours.empty()) printLine("    honours" + HonoursText(season.honours));
}

CareerTotals SumUpCareer(const std::vector<SeasonLog>& seasons) {
    CareerTotals sum;
    for (const SeasonLog& season : seasons) {
        // Wins in college are left out here, though they stay in the season's own count.
        if (season.tier != ConfMatchEnum::CGL) sum.titles += season.wins;
        sum.majors += season.majorsWon;
        sum.seasonsAtTop += season.worldRank == 1;
    }
    sum.isInHallOfFame = GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::HOF_PLAYER));
    return sum;
}

void PrintCareer(const std::vector<SeasonLog>& seasons, const LinePrinter& printLine) {
    int bestWorldRank = 0;
    for (const SeasonLog& season : seasons) {
        // Seasons without a rank are passed over. If there is no other, the result stays 0 and is
        // printed as "-".
        if (season.bestWorldRank > 0 && (bestWorldRank == 0 || season.bestWorldRank < bestWorldRank))
            bestWorldRank = season.bestWorldRank;
    }
    const CareerTotals sum = SumUpCareer(seasons);
    printLine(fmt::format("career of {}: {}, {}, best world rank {}, {} at number one, {}",
                          FastLink::RoleMiniData().name, CountWithNoun(sum.titles, "title", "titles"),
                          CountWithNoun(sum.majors, "major", "majors"), FormatPlace(bestWorldRank),
                          CountWithNoun(sum.seasonsAtTop, "year", "years"),
                          sum.isInHallOfFame ? "in the hall of fame" : "not in the hall of fame"));
    // These are the honours in the golfer's save, not the sum of the season logs.
    printLine("    honours" + HonoursText(FastLink::RoleData().honorData.dataDic));
}
