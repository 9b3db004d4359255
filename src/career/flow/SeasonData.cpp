/*
 * Answers the questions of the season screen from the save at the time of each call; the object
 * itself keeps nothing. Rank, points and wins come from RegularSeason(), whereas HasData() and the
 * list of tournaments use LatestSeason(). Places are read from the ranked season that Match()
 * returns, while points and wins come straight from the saved statistics. A missing season gives
 * 0, an empty list or null, and a missing college gives "--" as its name and region.
 */
#include "career/flow/SeasonData.h"

#include <algorithm>
#include <numeric>

#include "career/flow/CareerQueries.h"
#include "career/sim/Entrants.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
std::shared_ptr<MatchBase> LatestSeason() { return UIDataManager::GetMatch(FastLink::RoleMiniData().matchId, 0); }

std::shared_ptr<MatchBase> RegularSeason() { return UIDataManager::GetMatch(FastLink::RoleMiniData().matchId, 1); }

// Returns 0 both without a season and when the golfer isn't in it, so the caller can't tell these
// from a real 0.
int MySeasonStatistic(MatchDataId id) {
    const auto season = RegularSeason();
    const PlayerData* me = season ? season->players.Find(FastLink::RoleId()) : nullptr;
    return me ? GetMatchData(me->stats, id) : 0;
}

const ConfTeam* MyCollege() { return ConfTable<ConfTeam>().GetByID(FastLink::RoleMiniData().clubId); }

DataScheduleItemData MakeScheduleItem(const MatchSchedule& tournament) {
    const ConfSchedule& row = Cfg(tournament);
    const auto& holes = Course(tournament).Holes;
    const int par = std::accumulate(holes.begin(), holes.end(), 0);
    // Until the tournament ends, the par is that of the planned rounds: par 72 over 4 days gives
    // 288. The integer division turns the last two digits of the purse into zeros, so 1234567
    // becomes 1234500.
    DataScheduleItemData item{.Date = tournament.startDate, .Par = par * row.MatchDays, .Bonus = row.Purse / 100 * 100};
    if (tournament.state != MatchState::END) return item;
    // Strokes starts at -1 as the mark of an unfinished tournament, so it must be reset before
    // rounds are added. Par is counted again, now from the rounds on record.
    item.Par = item.Strokes = 0;
    for (const auto& round : tournament.battleDatas) {
        item.Par += par;
        const PlayerData* me = round->players.Find(FastLink::RoleId());
        if (!me) continue;
        // TotalStrokes is against par: rounds of -3 and +1 on a par 72 add 69 and 73, together
        // 142. Points add up as well, but the rank is overwritten each time, so that of the
        // golfer's last round stays.
        item.Strokes += par + TotalStrokes(*me);
        item.Score += GetMatchData(me->stats, MatchDataId::POINT);
        item.Rank = GetMatchData(me->stats, MatchDataId::RANK);
    }
    return item;
}
}  // namespace

bool VODataUIData::IsCGL() const { return FastLink::RoleMiniData().matchId == ConfMatchEnum::CGL; }
bool VODataUIData::HasData() const { return LatestSeason() != nullptr; }
std::string VODataUIData::StageName() const {
    return UIDataManager::GetMatchStageName(FastLink::RoleMiniData().matchId, 1);  // like rank, points and wins
}
std::string VODataUIData::MatchGoal() const { return FastLink::RoleData().targetData.TargetName(); }

int VODataUIData::MatchRank() const {
    // Held in a variable because `me` points into this season and must not outlive it.
    const auto season = Match();
    const PlayerData* me = season ? season->players.Find(FastLink::RoleId()) : nullptr;
    return me ? me->rank : 0;
}
int VODataUIData::Score() const { return MySeasonStatistic(MatchDataId::POINT); }
int VODataUIData::WinCount() const { return MySeasonStatistic(MatchDataId::CHAMPION_COUNT); }
std::shared_ptr<MatchBase> VODataUIData::Match() const {
    // The ranks are worked out again at each call, so keep the result when several values are
    // needed from it.
    const auto season = RegularSeason();
    return season ? CopyWithCurrentRanks(*season) : nullptr;
}

std::string VODataUIData::TeamName() const {
    const ConfTeam* college = MyCollege();
    return college ? college->Name : "--";
}
std::string VODataUIData::MyTeamIcon() const { return std::to_string(FastLink::RoleMiniData().clubId); }
int VODataUIData::MyTeamRankingValue() const {
    const auto season = Match();
    const TeamData* team = season ? MyTeam(*season) : nullptr;
    return team ? team->rank : 0;
}
int VODataUIData::MyTeamChampionValue() const {
    const auto season = RegularSeason();
    const TeamData* team = season ? MyTeam(*season) : nullptr;
    return team ? GetMatchData(team->stats, MatchDataId::CHAMPION_COUNT) : 0;
}
std::string VODataUIData::MyTeamRegionValue() const {
    const ConfTeam* college = MyCollege();
    const ConfNCAAArea* area = college ? ConfTable<ConfNCAAArea>().GetByID(college->AreaId) : nullptr;
    return area ? area->Name.Text() : "--";
}

RankRows VODataUIData::MyTeamPlayerDatas() const {
    const auto season = Match();
    return season ? MyTeamMemberRows<DataUICGLTeamPlayerData>(*season) : RankRows();
}

std::vector<std::shared_ptr<DataScheduleItemData>> VODataUIData::GetSchedulesDatas() const {
    std::vector<std::shared_ptr<DataScheduleItemData>> items;
    const auto season = LatestSeason();
    if (!season) return items;
    for (const auto& tournament : season->schedules) {
        // Lists finished tournaments that the player's golfer played, and later ones that they will play. A college
        // that has won a round of the bracket is already in the next one.
        if (tournament->state == MatchState::END ? HasPlayer(*tournament) : IsPlayerInNextRound(*season, *tournament)) {
            items.push_back(std::make_shared<DataScheduleItemData>(MakeScheduleItem(*tournament)));
        }
    }
    // The sort is stable, so tournaments with the same date keep the order they have in the
    // season.
    std::ranges::stable_sort(items, {}, [](const auto& item) { return item->Date; });
    return items;
}
