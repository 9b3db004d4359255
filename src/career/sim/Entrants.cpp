/*
 * Creates the records of golfers and teams and answers questions about them by joining their ids
 * with the configuration tables. The player's golfer is the exception: they are recognised by the
 * role id, and their name, age, country and college come from the saved role. Where a lookup uses
 * GetOrThrow, an unknown id is an error; the other lookups fall back to 0, an empty text or a null
 * pointer. The counter functions at the end all work on the same `MatchData` of a golfer's stats.
 */
#include "career/sim/Entrants.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "core/GolfDebug.h"
#include "core/i18nManager.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

PlayerData MakePlayer(int id, int teamId, int matchIndex) {
    PlayerData player;
    player.playerId = id;
    player.teamId = teamId;
    player.matchIndex = matchIndex;
    return player;
}

PlayerData Clone(const PlayerData& player) {
    PlayerData copy = MakePlayer(player.playerId, player.teamId, player.matchIndex);
    copy.stats = player.stats;
    return copy;
}

bool IsPlayer(const PlayerData& player) { return player.playerId == FastLink::RoleId(); }
const ConfNpc* NpcCfg(const PlayerData& player) { return ConfTable<ConfNpc>().GetByID(player.playerId); }
const ConfCelebrityNpc* CelebrityNpcCfg(const PlayerData& player) {
    return ConfTable<ConfCelebrityNpc>().GetByID(player.playerId);
}

std::string Name(const PlayerData& player) {
    return IsPlayer(player) ? FastLink::RoleMiniData().name : ConfTable<ConfNpc>().GetOrThrow(player.playerId).Name;
}

std::string CelebrityName(const PlayerData& player) {
    return IsPlayer(player) ? FastLink::RoleMiniData().name
                            : ConfTable<ConfCelebrityNpc>().GetOrThrow(player.playerId).Name;
}

int CelebrityType(const PlayerData& player) {
    return IsPlayer(player) ? 0 : ConfTable<ConfCelebrityNpc>().GetOrThrow(player.playerId).Type;
}

ConfCountryEnum Country(const PlayerData& player) {
    if (IsPlayer(player)) return FastLink::RoleMiniData().country;
    return ConfTable<ConfNpc>().GetOrThrow(player.playerId).Country;
}

int Age(const PlayerData& player) {
    const int roleAge = FastLink::RoleMiniData().age;
    if (IsPlayer(player)) return roleAge;
    const ConfNpc* npc = NpcCfg(player);
    // The table holds the age at the start of the career, and the years that the player's golfer
    // has aged since are added. If the career began at 18 and they are now 20, a golfer listed
    // with 25 is 27.
    return npc ? npc->Age + roleAge - ConfConst::USER_BEGIN_AGE : 0;
}

std::string AgeTh(const PlayerData& player) { return AgeToTh(Age(player)); }

std::string AgeToTh(int age) {
    if (age < 18) GolfDebug::LogError("PromotionPlayerItem , AgeToTh , age < 18, age = ", age);
    // Age 18 gives year 1 and 21 gives year 4. Older golfers stay in year 4, and younger ones are
    // logged and shown as year 1.
    return i18nManager::i18n("cs_college_year_" + std::to_string(std::clamp(age - 17, 1, 4)));
}

const ConfTeam* TeamCfg(const PlayerData& player) { return ConfTable<ConfTeam>().GetByID(player.teamId); }

int TeamId(const PlayerData& player) {
    const ConfTeam* team = TeamCfg(player);
    return team ? team->Id : 0;
}

std::string TeamName(const PlayerData& player) {
    const ConfTeam* team = TeamCfg(player);
    return team ? team->Name : "";
}

// The player's college follows from the club in the saved role, not from `player.teamId`; that of
// the others is a text in their own row.
std::string CollegeName(const PlayerData& player) {
    if (IsPlayer(player)) {
        const ConfTeam* club = ConfTable<ConfTeam>().GetByID(FastLink::RoleMiniData().clubId);
        return club ? club->Name : "";
    }
    const ConfNpc* npc = NpcCfg(player);
    return npc ? npc->CollegeName : "";
}

int TotalStrokes(const PlayerData& player) {
    return std::accumulate(player.holeStrokes.begin(), player.holeStrokes.end(), 0);
}

std::vector<int> GetIndividualTourHoles(const PlayerData& player, Date now) {
    if (player.finishDate <= now) return player.holeStrokes;
    constexpr double kPlayingSeconds = ConfConst::INDIVIDUAL_TOUR_NPC_PLAYING_TIME;
    const double remainingSeconds = (player.finishDate - now).TotalSeconds();
    const auto holes = static_cast<double>(player.holeStrokes.size());
    // The share of the playing time that has passed is rounded up to whole holes. With 18 holes,
    // five hours and two hours left, 3 / 5 * 18 = 10.8 shows 11 holes. Before the start the inner
    // max keeps the result at 0.
    const double visibleHoles =
        std::min(holes, std::ceil(std::max(0.0, kPlayingSeconds - remainingSeconds) / kPlayingSeconds * holes));
    return {player.holeStrokes.begin(), player.holeStrokes.begin() + static_cast<std::ptrdiff_t>(visibleHoles)};
}

TeamData MakeTeam(int id, int group) {
    TeamData team;
    team.teamId = id;
    team.group = group;
    // Teams start in round 1, which BracketPlace turns into place 16.
    team.round = 1;
    return team;
}

bool IsMe(const TeamData& team) { return team.teamId == FastLink::RoleMiniData().clubId; }
// Each round that a team reaches halves its place: round 1 gives 16, round 4 gives 2 and round 5
// gives 1.
int BracketPlace(const TeamData& team) { return static_cast<int>(std::exp2(5 - team.round)); }

std::string Name(const TeamData& team) {
    const ConfTeam* row = ConfTable<ConfTeam>().GetByID(team.teamId);
    return row ? row->Name : "";
}

float GetWinCount(TeamData& team, int round) { return team.roundScores[round]; }
void SafeAddWinCount(TeamData& team, int round, float score) { team.roundScores[round] += score; }

void ChangeWinStreak(int& winStreak, int value) {
    if (value == -1) {
        // A result against the current streak starts a new one at once: a streak of 3 becomes -1
        // after a bad result, while -2 becomes -3.
        winStreak = winStreak <= 0 ? winStreak - 1 : -1;
    } else if (value == 1) {
        winStreak = winStreak >= 0 ? winStreak + 1 : 1;
    } else {
        winStreak = 0;
    }
}

void AddMatchData(BattleStats& stats, MatchDataId id, int value) { stats.MatchData[id] += value; }

int GetMatchData(const BattleStats& stats, MatchDataId id, int defaultValue) {
    return stats.MatchData.Get(id, defaultValue);
}

double GetAvgMatchData(const BattleStats& stats, MatchDataId id, int defaultValue) {
    const int count = GetMatchData(stats, MatchDataId::MATCH_COUNT);
    // Without a finished tournament there is nothing to divide by. Otherwise the division is done
    // in floating point, so 7 over 2 tournaments is 3.5.
    if (count == 0) return defaultValue;
    return static_cast<float>(GetMatchData(stats, id, defaultValue)) / static_cast<float>(count);
}

void AddStats(BattleStats& stats, const BattleStats& more) {
    // MATCH_COUNT is added like the other counters, so averages over the sum stay correct.
    for (const auto& [id, value] : more.MatchData) stats.MatchData[id] += value;
}
