// The golfers and teams of a competition, and their counters. The records are plain data in data/save.
#pragma once

#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct ConfCelebrityNpc;
struct ConfNpc;
struct ConfTeam;

// ── golfers ──

PlayerData MakePlayer(int id, int teamId, int matchIndex);
// Copies only id, team, `matchIndex` and counters.
PlayerData Clone(const PlayerData& player);
bool IsPlayer(const PlayerData& player);  // whether this is the player's golfer
const ConfNpc* NpcCfg(const PlayerData& player);
const ConfCelebrityNpc* CelebrityNpcCfg(const PlayerData& player);
std::string Name(const PlayerData& player);
std::string CelebrityName(const PlayerData& player);
int CelebrityType(const PlayerData& player);
ConfCountryEnum Country(const PlayerData& player);
int Age(const PlayerData& player);  // all golfers age together with the player's
std::string AgeTh(const PlayerData& player);
std::string AgeToTh(int age);  // the college year as text, first to fourth
const ConfTeam* TeamCfg(const PlayerData& player);
int TeamId(const PlayerData& player);  // 0 when the team has no row
std::string TeamName(const PlayerData& player);
std::string CollegeName(const PlayerData& player);
int TotalStrokes(const PlayerData& player);  // against par
// The scores of a tour round that are visible at `now`: they appear hole by hole in the five hours before the golfer's
// `finishDate`.
std::vector<int> GetIndividualTourHoles(const PlayerData& player, Date now);

// ── teams ──

TeamData MakeTeam(int id, int group);
bool IsMe(const TeamData& team);         // whether this is the player's college
int BracketPlace(const TeamData& team);  // 1 for the champion, 2 for the loser of the final, then 4, 8 and 16
std::string Name(const TeamData& team);
float GetWinCount(TeamData& team, int round);  // points that the team won in this round of the bracket
void SafeAddWinCount(TeamData& team, int round, float score);

// 1 for a good result, -1 for a bad one, anything else ends the streak.
void ChangeWinStreak(int& winStreak, int value);

// ── counters ──

void AddMatchData(BattleStats& stats, MatchDataId id, int value);
int GetMatchData(const BattleStats& stats, MatchDataId id, int defaultValue = 0);
double GetAvgMatchData(const BattleStats& stats, MatchDataId id, int defaultValue = 0);  // per finished tournament
void AddStats(BattleStats& stats, const BattleStats& more);
