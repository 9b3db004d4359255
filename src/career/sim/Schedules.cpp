/*
 * Runs a tournament from its creation to the payment of its prizes. MakeSchedule creates the
 * record and draws the weather, rounds are then appended to battleDatas, and Settle ends the
 * tournament once there are as many rounds as days. Rankings are summed up from the rounds on each
 * call, so whatever a later ranking must know, such as a play-off win, has to be written into a
 * round. Points, money and title counts are added to the last round's records, so Settle must run
 * once, after that round.
 */
#include "career/sim/Schedules.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/RandUtil.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/OrderedRows.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Goals.h"
#include "facade/Seasons.h"

namespace {
// One tally for each golfer or team of the rounds, in the order in which they first appear.
template <class Entrant, class Make>
std::vector<Entrant> SumUpStats(const MatchSchedule& schedule, int roundCount,
                                OrderedMap<int, Entrant> BattleData::* entrants, const Make& make) {
    std::vector<Entrant> tallies;
    OrderedMap<int, int> indices;
    for (std::size_t i = 0; i < schedule.battleDatas.size(); ++i) {
        if (roundCount > 0 && static_cast<int>(i) == roundCount) break;
        for (const auto& [id, entrant] : (*schedule.battleDatas[i]).*entrants) {
            const int* index = indices.Find(id);
            if (!index) {
                indices[id] = static_cast<int>(tallies.size());
                tallies.push_back(make(entrant));
            }
            // For a new id, `index` stays null even after the insertion, so the tally is taken
            // from the back, where it has just been put.
            Entrant& tally = index ? tallies[*index] : tallies.back();
            tally.eliminated |= entrant.eliminated;
            AddStats(tally.stats, entrant.stats);
        }
    }
    return tallies;
}

// Sorts by `key`, lowest first, with those who missed the cut at the end. Equal keys share a rank.
template <class Entrant, class Key>
void RankByKey(std::vector<Entrant>& entrants, const Key& key) {
    // Stable, so entrants with equal keys keep the order of their first appearance. The cut is
    // compared before the key: 140 strokes with a missed cut come after 290 without one.
    std::stable_sort(entrants.begin(), entrants.end(), [&](const Entrant& a, const Entrant& b) {
        return a.eliminated != b.eliminated ? b.eliminated : key(a) < key(b);
    });
    // Only gives `previous` its type. The test for rank 0 lets the first entrant start at 1 even
    // if its key equals this value.
    auto previous = key(Entrant());
    int rank = 0;
    for (std::size_t i = 0; i < entrants.size(); ++i) {
        // Keys 270, 270 and 272 get ranks 1, 1 and 3, because a new rank is the position in the
        // list.
        if (rank == 0 || key(entrants[i]) != previous) {
            previous = key(entrants[i]);
            rank = static_cast<int>(i) + 1;
        }
        // ValuesByRank has no value for places below 1, so entrants with -1 are paid nothing.
        entrants[i].rank = entrants[i].eliminated ? -1 : rank;
    }
}

// Each row gives the last place of its band, so rows for 1, 2 and 5 give places 3 to 5 the third
// value. Rows must come in ascending order of Rank, since AddPlacesUpTo ignores one that doesn't
// reach beyond the band before.
template <class Row, class Value, class Read>
ValuesByRank<Value> ReadValuesByRank(int group, const Read& read) {
    ValuesByRank<Value> values;
    for (const Row* row : ConfigRowsByOrder<Row>(group)) values.AddPlacesUpTo(row->Rank, read(*row));
    return values;
}

// Everybody on a place gets its full value; places that a tie leaves out are paid to nobody.
void AddPlayerPoint(const ConfSchedule& cfg, BattleData& lastRound, const std::vector<PlayerData>& ranks) {
    const auto points = GetRankPoints(cfg.RankPointId);
    const auto ernings = GetRankErnings(cfg.RankErningId, cfg.Purse);
    const auto passPoints = GetRankBattlePassPoint(cfg.RankBattlePassPointId);
    const bool college = cfg.MatchId == ConfMatchEnum::CGL;
    for (const PlayerData& ranked : ranks) {
        PlayerData* player = lastRound.players.Find(ranked.playerId);
        // `ranks` covers all rounds, so it can contain golfers who weren't in the last one.
        if (!player) continue;
        AddMatchData(lastRound, *player, MatchDataId::POINT, points[ranked.rank].Pts);
        AddMatchData(lastRound, *player, MatchDataId::WORLD_POINT, points[ranked.rank].WorldPts);
        if (!college) AddMatchData(lastRound, *player, MatchDataId::ERNING, ernings[ranked.rank]);
        if (IsPlayer(*player))
            AddMatchData(lastRound, *player, MatchDataId::BATTLE_PASS_POINT, passPoints[ranked.rank]);
    }
    std::vector<PlayerData*> players;
    for (auto& [id, player] : lastRound.players) players.push_back(&player);
    GameLogic::WorldPoint().AddWorldPoint(players);
}

// Gives the teams their points for a tournament. In college they also win money, and share it among their golfers.
void AddTeamPoint(const ConfSchedule& cfg, BattleData& lastRound, const std::vector<TeamData>& ranks) {
    const auto points = GetRankPoints(cfg.RankPointId);
    const auto ernings = GetRankErnings(cfg.RankErningId, cfg.Purse);
    const bool college = cfg.MatchId == ConfMatchEnum::CGL;
    for (const TeamData& ranked : ranks) {
        TeamData* team = lastRound.teams.Find(ranked.teamId);
        if (!team) continue;
        const int money = college ? ernings[ranked.rank] : 0;
        AddMatchData(team->stats, MatchDataId::POINT, points[ranked.rank].Pts);
        AddMatchData(team->stats, MatchDataId::ERNING, money);
        if (money < 1) continue;
        for (const int id : team->playerIds) {
            if (PlayerData* player = lastRound.players.Find(id)) {
                // Whole division: 10,000 among 6 golfers is 1,666 each, and the remaining 4 are
                // paid to nobody. The share depends on the team's size, not on how many of its
                // golfers were in the last round.
                AddMatchData(lastRound, *player, MatchDataId::ERNING, money / static_cast<int>(team->playerIds.size()));
            }
        }
    }
}

void RecordPlayerResult(MatchSchedule& schedule, PlayerData& ranked) {
    const auto matchId = Cfg(schedule).MatchId;
    // Null if the player's golfer wasn't in the last round. Achievements are still updated then,
    // but nothing is added to a record.
    PlayerData* player = Player(*LastBattleData(schedule));
    // Adds to the record of the last round, whose counters go into the career's log.
    const auto addToRecord = [&](MatchDataId id, int value) {
        if (player) AddMatchData(player->stats, id, value);
    };
    auto& achievements = GameLogic::Achv();
    // First place among the golfers brings no title in these two. For college, RecordTeamTitle
    // looks at the team instead.
    const bool isWonByTeams = matchId == ConfMatchEnum::CGL || matchId == ConfMatchEnum::P_CUP;
    if (ranked.rank == 1 && !isWonByTeams) {
        GameLogic::Honor().LogHonor(ConfHonorEnum::PROFESSIONAL_CHAMPION, true);
        achievements.DoAchvUpdate(ConfAchvTriggerEnum::PROFESSIONAL_CHAMPION, 1, true);
        addToRecord(MatchDataId::CHAMPION_COUNT, 1);
    }
    const auto total = [&](MatchDataId id) { return GetMatchData(ranked.stats, id); };
    if (total(MatchDataId::HOLE_IN_ONE) > 0) GameLogic::Honor().LogHonor(ConfHonorEnum::HOLE_IN_ONE, true);
    // The trigger called BOGEY counts birdies.
    achievements.DoAchvUpdate(ConfAchvTriggerEnum::HOLE_IN_ONE, total(MatchDataId::HOLE_IN_ONE), true);
    achievements.DoAchvUpdate(ConfAchvTriggerEnum::EAGLE, total(MatchDataId::EAGLE), true);
    achievements.DoAchvUpdate(ConfAchvTriggerEnum::BOGEY, total(MatchDataId::BIRDIE), true);
    achievements.DoAchvUpdate(ConfAchvTriggerEnum::DOUBLE_EAGLE, total(MatchDataId::ALBATROSS), true);
    GameLogic::Target().CheckTarget(&schedule, &ranked);
    addToRecord(MatchDataId::RANK, ranked.rank);
}

// Records a title that the player's college won in a tournament for teams. Duels bring none, because strokes don't
// decide them. The bracket's winner gets its title at the season's end.
void RecordTeamTitle(const MatchSchedule& schedule, const std::vector<TeamData>& teamRanks) {
    const ConfSchedule& row = Cfg(schedule);
    if (!IsTeamTournament(row) || row.ScheduleType == ConfScheduleTypeEnum::Match_Play) return;
    for (const TeamData& ranked : teamRanks) {
        // Settle holds no play-off for teams, so several can share rank 1. The player's college
        // still gets the title then.
        if (!IsMe(ranked) || ranked.rank != 1) continue;
        GameLogic::Career().AddMatchData(ConfMatchEnum::CGL, MatchDataId::CHAMPION_COUNT, 1);
        TeamData* team = LastBattleData(schedule)->teams.Find(ranked.teamId);
        if (team) AddMatchData(team->stats, MatchDataId::CHAMPION_COUNT, 1);
    }
}
}  // namespace

// Needs at least one round and a golfer with rank 1. The strokes of the play-off stay in
// playoffBattleData, outside battleDatas, so they don't change a total.
void BreakTieByPlayOff(MatchSchedule& schedule, std::vector<PlayerData>& ranks) {
    std::vector<PlayerData> tied;
    for (const PlayerData& player : ranks) {
        if (player.rank == 1) tied.push_back(MakePlayer(player.playerId, player.teamId, player.matchIndex));
    }
    schedule.playoffBattleData = Create(Cfg(schedule).MatchId, schedule.scheduleId, tied, 1, {.temp = 24});
    const int championId = Battle::DoPlayoffBattle(*schedule.playoffBattleData);
    for (PlayerData& player : ranks) {
        if (player.playerId != championId) {
            // Ranks 1, 1, 1, 4 become 1, 2, 2, 4. GetPlayerTotalRanks gives the same ranks later,
            // because the win is stored in the round below.
            if (player.rank == 1) player.rank = 2;
            continue;
        }
        AddMatchData(player.stats, MatchDataId::PLAYOFF_WIN, 1);
        // `ranks` is only the caller's list. PlayOffWinnerId and later rankings read the win from
        // the round.
        AddMatchData(LastBattleData(schedule)->players[championId].stats, MatchDataId::PLAYOFF_WIN, 1);
    }
    const auto champion = std::find_if(ranks.begin(), ranks.end(), [&](auto& p) { return p.playerId == championId; });
    std::rotate(ranks.begin(), champion, champion + 1);
}

int PlayOffWinnerId(const MatchSchedule& schedule) {
    const BattleData* lastRound = LastBattleData(schedule);
    if (!lastRound) return 0;
    for (const auto& [id, player] : lastRound->players) {
        if (GetMatchData(player.stats, MatchDataId::PLAYOFF_WIN) > 0) return id;
    }
    return 0;
}

const ConfSchedule& Cfg(const MatchSchedule& schedule) {
    return ConfTable<ConfSchedule>().GetOrThrow(schedule.scheduleId);
}
const ConfCourse& Course(const MatchSchedule& schedule) {
    return ConfTable<ConfCourse>().GetOrThrow(Cfg(schedule).Courses);
}
bool HasPlayer(const MatchSchedule& schedule) {
    return !schedule.battleDatas.empty() && HasPlayer(*schedule.battleDatas.front());
}
BattleData* LastBattleData(const MatchSchedule& schedule) {
    return schedule.battleDatas.empty() ? nullptr : schedule.battleDatas.back().get();
}
BattleWeather Weather(const MatchSchedule& schedule) {
    // The number of rounds played is also the index of the next day: after two rounds it is 2, the
    // third day. Days without drawn weather get a fixed default.
    const std::size_t day = schedule.battleDatas.size();
    return day < schedule.weathers.size() ? schedule.weathers[day] : BattleWeather{.temp = 24, .windDirection = 90};
}
bool HasIndividualReward(const MatchSchedule& schedule) {
    return HasPlayer(schedule) && schedule.state == MatchState::PLAYING;
}

std::shared_ptr<BattleData> SimulateSideCompetitionRound(MatchSchedule& tournament, ConfMatchEnum competition,
                                                         const std::vector<PlayerData>& field) {
    const BattleWeather weather = Weather(tournament);
    const auto round =
        Create(competition, tournament.scheduleId, field, static_cast<int>(tournament.battleDatas.size()) + 1, weather);
    const DateTime now = DateTime::Now();
    round->date = Date(now.Year(), now.Month(), now.Day());  // a real day, not one of the career
    Battle::DoBattle(*round);
    const int audience = Schedule(*round).Audience;
    // Between 80 and 120 percent of the table's number: for 1,000, from 800 to 1,200.
    round->viewer = RandUtil::Range(audience * 4 / 5, audience * 6 / 5);
    // The counters go up before SyncMatchData, so that the log gets this round too. Each round of
    // a side competition counts as a match.
    for (auto& [id, player] : round->players) {
        AddMatchData(player.stats, MatchDataId::ROUND, 1);
        AddMatchData(player.stats, MatchDataId::MATCH_COUNT, 1);
        if (IsPlayer(player)) GameLogic::Career().SyncMatchData(round->matchId, player.stats.MatchData);
    }
    tournament.battleDatas.push_back(round);
    return round;
}

std::shared_ptr<MatchSchedule> MakeSchedule(const ConfSchedule& row, int group, int matchRound) {
    auto schedule = std::make_shared<MatchSchedule>();
    schedule->scheduleId = row.Id;
    schedule->group = group;
    schedule->startDate = Date::GetNextDate(FastLink::Today().Year(), row.Month, row.Day);
    // The first day counts: four days from the 10th end on the 13th.
    schedule->endDate = schedule->startDate.AddDays(row.MatchDays - 1);
    schedule->state = MatchState::INIT;
    schedule->matchRound = matchRound;
    // Must come after scheduleId is set, because PickWeather finds the table row through it.
    PickWeather(*schedule);
    return schedule;
}

// Appends to `weathers`, so it should run once for a schedule: Weather reads by index and would
// still find the first draw.
void PickWeather(MatchSchedule& schedule) {
    const ConfSchedule& cfg = Cfg(schedule);
    // The table has wind in hundredths, so 350 means 3.5.
    const float lowWind = cfg.Winds[0] / 100.0f, highWind = cfg.Winds[1] / 100.0f;
    const auto lowTemp = static_cast<float>(cfg.Temps[0]), highTemp = static_cast<float>(cfg.Temps[1]);
    // One base value for the tournament keeps its days alike. Each day varies by up to 20 percent
    // within the row's range: with 2.0 to 4.0, a base of 3.8 times 1.2 is 4.56 and becomes 4.0.
    const float wind = RandUtil::Range(lowWind, highWind);
    const float temp = RandUtil::Range(lowTemp, highTemp);
    const int direction = Utility::GetRandomInt(0, 360);
    for (int day = 0; day < cfg.MatchDays; ++day) {
        BattleWeather weather;
        weather.windSpeed = std::clamp(wind * RandUtil::Range(0.8f, 1.2f), lowWind, highWind);
        weather.temp = std::clamp(temp * RandUtil::Range(0.8f, 1.2f), lowTemp, highTemp);
        weather.windDirection = (direction + Utility::GetRandomInt(-30, 30)) % 360;
        schedule.weathers.push_back(weather);
    }
}

// A play-off win is stored in the last round, so a ranking over fewer rounds shows the order
// without it.
std::vector<PlayerData> GetPlayerTotalRanks(const MatchSchedule& schedule, int roundCount) {
    std::vector<PlayerData> ranks = SumUpStats(
        schedule, roundCount, &BattleData::players,
        [](const PlayerData& player) { return MakePlayer(player.playerId, player.teamId, player.matchIndex); });
    // A play-off's winner leads everybody, whatever the strokes.
    RankByKey(ranks, [](const PlayerData& player) {
        return std::pair(-GetMatchData(player.stats, MatchDataId::PLAYOFF_WIN),
                         GetMatchData(player.stats, MatchDataId::TOTAL));
    });
    return ranks;
}

std::vector<TeamData> GetTeamTotalRanks(const MatchSchedule& schedule, int roundCount) {
    std::vector<TeamData> ranks = SumUpStats(schedule, roundCount, &BattleData::teams,
                                             [](const TeamData& team) { return MakeTeam(team.teamId, team.group); });
    RankByKey(ranks, [](const TeamData& team) { return GetMatchData(team.stats, MatchDataId::TOTAL); });
    return ranks;
}

std::vector<TeamData> GetTeamPointRanks(const MatchSchedule& schedule) {
    std::vector<TeamData> ranks = SumUpStats(
        schedule, 0, &BattleData::teams, [&](const TeamData& team) { return MakeTeam(team.teamId, schedule.group); });
    // Must come before RankByKey, which would otherwise put teams that missed a cut last with rank
    // -1.
    for (TeamData& team : ranks) team.eliminated = false;
    // Negated because RankByKey puts the lowest first: 50 points become -50 and come before -30.
    RankByKey(ranks, [](const TeamData& team) { return -GetMatchData(team.stats, MatchDataId::POINT); });
    return ranks;
}

ValuesByRank<RankPoints> GetRankPoints(int pointId) {
    return ReadValuesByRank<ConfRankPoint, RankPoints>(
        pointId, [](const ConfRankPoint& row) { return RankPoints{row.Pts, row.WorldPts}; });
}

ValuesByRank<int> GetRankErnings(int erningId, int purse) {
    return ReadValuesByRank<ConfRankErning, int>(erningId, [&](const ConfRankErning& row) {
        // Multiplied in 64 bits: 18 percent of 200,000,000 passes through 3,600,000,000, which an
        // int can't hold.
        const double money = std::nearbyint(static_cast<double>(std::int64_t{row.PursePercent} * purse) / 100);
        const double maxMoney = std::numeric_limits<int>::max();
        // The limit is applied before the cast, because converting a double that is too big for an
        // int is undefined. The division drops the rest: 7 percent of 12,345 is 864.15, rounded to
        // 864 and paid as 800.
        return static_cast<int>(std::min(money, maxMoney)) / 100 * 100;
    });
}

ValuesByRank<int> GetRankBattlePassPoint(int pointId) {
    return ReadValuesByRank<ConfRankBattlePassPoint, int>(pointId,
                                                          [](const ConfRankBattlePassPoint& row) { return row.Pts; });
}

bool Settle(MatchSchedule& schedule, std::vector<PlayerData>& ranks, std::vector<TeamData>& teamRanks) {
    const ConfSchedule& cfg = Cfg(schedule);
    ranks.clear();
    teamRanks.clear();
    if (static_cast<int>(schedule.battleDatas.size()) < cfg.MatchDays) {
        schedule.state = MatchState::PLAYING;
        return false;
    }
    ranks = GetPlayerTotalRanks(schedule, 0);
    const bool isIndividual = cfg.Participant == MatchParticipantType::PLAYER;
    // The list is sorted, so a second entry with rank 1 means a tie. It must be broken before the
    // payment below, or several golfers would get the full value of first place.
    if (isIndividual && ranks.size() >= 2 && ranks[1].rank == 1) BreakTieByPlayOff(schedule, ranks);
    teamRanks = GetTeamTotalRanks(schedule, 0);

    BattleData& lastRound = *LastBattleData(schedule);
    // Payments go into the last round's records. `ranks` and `teamRanks` were summed up before, so
    // they don't contain the new points and money.
    if (cfg.RankPointId > 0 || cfg.RankErningId > 0 || cfg.RankBattlePassPointId > 0) {
        AddPlayerPoint(cfg, lastRound, ranks);
        AddTeamPoint(cfg, lastRound, teamRanks);
    }
    if (HasPlayer(schedule)) {
        if (cfg.MatchId == ConfMatchEnum::CGL) RecordTeamTitle(schedule, teamRanks);
        // HasPlayer looks at the first round and `ranks` covers all of them, so a golfer who
        // missed the cut is found here too.
        const auto me = std::find_if(ranks.begin(), ranks.end(), [](const PlayerData& p) { return IsPlayer(p); });
        if (me != ranks.end()) RecordPlayerResult(schedule, *me);
    }
    schedule.state = MatchState::END;
    return true;
}
