// One round of golf, played without ball physics: every hole of every golfer is drawn from a normal distribution that
// moves with the golfer's ability in the field, the course and the event. Rankings, play-off and match play work on the
// finished record.
//     auto round = Create(matchId, scheduleId, players, 1, weather);
//     Battle::DoBattle(*round);
//     for (PlayerData* player : GetPlayerTotalRanks(*round)) ...
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "data/save/CareerModel.h"

struct ConfCourse;
struct ConfMatch;
struct ConfSchedule;

enum class MatchParticipantType { PLAYER = 1, TEAM = 2 };
bool ForTeams(const ConfSchedule& event);

// ── the record of a round ──

// Ready to be played, with fresh entrants in the given order; only id, team, pairing place, finish date and the place
// before this round are taken over.
std::shared_ptr<BattleData> Create(ConfMatchEnum matchId, int scheduleId, const std::vector<PlayerData>& playerDatas,
                                   int round, const BattleWeather& weather);
const ConfSchedule& Schedule(const BattleData& round);
const ConfCourse& Course(const BattleData& round);
const ConfMatch& Match(const BattleData& round);
bool HasPlayer(const BattleData& round);  // the user's golfer is in it
PlayerData* Player(BattleData& round);    // null when not
// Also counts for the golfer's team when teams play the event; points and money never do.
void AddMatchData(BattleData& round, PlayerData& player, MatchDataId dataId, int value);

std::vector<PlayerData*> GetPlayerTotalRanks(BattleData& round);
// By one counter; equal values share a place and keep the round's order.
std::vector<PlayerData*> GetPlayerRanks(BattleData& round, MatchDataId matchDataId, bool isDesc);
// Teams meet in pairs by their pairing place. Null without an opponent.
TeamData* GetVSTeam(BattleData& round, int teamId);
void ClearNotMe(BattleData& round);  // keeps only what the user's history needs

// Shown beside a result, drawn anew at each call and never from a source of the career.
int GetBestDrive(BattleData& round, int playerId);
float GetFairwayRate(BattleData& round, int playerId);
int GetPerfectGreen(const BattleData& round, int playerId);

// ── playing it ──

namespace Battle {
void DoBattle(BattleData& data);
// The tied golfers replay the last hole, three times at most. Gives the winner's id.
int DoPlayoffBattle(BattleData& data);
}  // namespace Battle

namespace BattleUtils {
int SimulateHole(int avgAbility, double normalized, int par, int difficulty, float diffRate);
double NextGaussian();  // within three deviations
// Holes won man against man: one point for each pairing. A level match is decided by a coin for its first level
// pairing.
std::array<float, 2> CalculateTeamScore(BattleData& data, const TeamData& a, const TeamData& b);
}  // namespace BattleUtils
