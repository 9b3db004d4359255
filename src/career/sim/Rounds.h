// Simulates a round of golf without ball physics. A golfer's score on a hole is drawn from a normal distribution that
// depends on their ability, on how it compares with the other golfers', on the course and on the tournament. Rankings
// and match play are then computed from the finished record.
//     auto round = Create(matchId, scheduleId, players, 1, weather);
//     Battle::DoBattle(*round);
//     for (PlayerData* player : GetPlayerTotalRanks(*round)) ...
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct ConfCourse;
struct ConfMatch;
struct ConfSchedule;

bool IsTeamTournament(const ConfSchedule& schedule);

// ── the record of a round ──

// Creates a round that is ready to be played, with new records for the golfers in the given order. Only id, team,
// `matchIndex`, `finishDate` and `lastRoundRank` are copied.
std::shared_ptr<BattleData> Create(ConfMatchEnum matchId, int scheduleId, const std::vector<PlayerData>& playerDatas,
                                   int round, const BattleWeather& weather);
const ConfSchedule& Schedule(const BattleData& round);
const ConfCourse& Course(const BattleData& round);
const ConfMatch& Match(const BattleData& round);
bool HasPlayer(const BattleData& round);  // whether the player's golfer is in the round
PlayerData* Player(BattleData& round);    // the player's golfer, or null
// Counts for the golfer and, when teams play the tournament, for their team. Points and money count only for the
// golfer.
void AddMatchData(BattleData& round, PlayerData& player, MatchDataId dataId, int value);

std::vector<PlayerData*> GetPlayerTotalRanks(BattleData& round);
// Ranks the golfers by one counter, and stores their ranks in the round. Golfers with equal values share a rank and
// keep the round's order.
std::vector<PlayerData*> GetPlayerRanks(BattleData& round, MatchDataId matchDataId, bool isDesc);
// The team's opponent, or null. Teams meet in pairs, in the order of `matchIndex`.
TeamData* GetVSTeam(BattleData& round, int teamId);
void ClearNotMe(BattleData& round);  // keeps only the player's golfer and team

// Statistics that are shown beside a result, in percent. Best drive and fairway rate are made up on each call, without
// taking a random number from the career.
int GetBestDrive(BattleData& round, int playerId);
float GetFairwayRate(BattleData& round, int playerId);
int GetPerfectGreen(const BattleData& round, int playerId);

// ── playing a round ──

namespace Battle {
void DoBattle(BattleData& data);
// All tied golfers replay the last hole until one of them alone is the best on it, three times at most. If several are
// the best on the third hole, the hole before decides between them, then the first hole, then their order in the round.
// Returns the winner's id.
int DoPlayoffBattle(BattleData& data);
}  // namespace Battle

namespace BattleUtils {
// Returns the number of strokes. `normalized` is the golfer's ability compared with the field, from 0 to 1.
int SimulateHole(int avgAbility, double normalized, int par, int difficulty, float diffRate);
double NextGaussian();  // clamped to three standard deviations
// Match play between two teams: their golfers meet one to one, and each meeting is worth a point. If the teams are
// level, a coin flip decides the first level meeting, if there is one.
std::array<float, 2> CalculateTeamScore(BattleData& data, const TeamData& a, const TeamData& b);
}  // namespace BattleUtils
