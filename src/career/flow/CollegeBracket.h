// View data of CGLSpiderChartUI, the bracket of the college playoff: sixteen teams, four rounds.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "career/flow/ResultHead.h"
#include "data/save/CareerModel.h"

class VOScheduleData;

// How the bracket shows a team in a round. A team that is out is so in all of its rounds.
enum class SpiderChartAnimState { None = 0, Rise = 1, Eliminate = 2, Promotion = 3 };

struct VOTeamBattleData {
    VOTeamBattleData(int round, const TeamData& team, int rank);

    int TeamId = 0, MatchIndex = 0;
    float Score = -1;       // duels won; -1: not played yet
    int Rank = 0;           // place in the line of this round, which is neither seed nor result
    std::string ShortName;  // "--" without a row
    bool IsMine = false;    // the user's college
    SpiderChartAnimState AnimState = SpiderChartAnimState::None;

    VOTeamBattleData InNextRound() const;  // moved on, not played
};

struct VOTeamBattleDataGroup {
    VOTeamBattleData BlueTeam, RedTeam;
    bool IsPlayed() const { return BlueTeam.Score >= 0 || RedTeam.Score >= 0; }
    bool BlueWins() const { return BlueTeam.Score > RedTeam.Score; }  // a level pairing sends red on
    const VOTeamBattleData& PromotedTeam() const { return BlueWins() ? BlueTeam : RedTeam; }
};

struct VOCGLSpiderChartData : ResultHead {
    static constexpr int kFinal = 4;

    VOCGLSpiderChartData() = default;
    VOCGLSpiderChartData(const MatchBase& playoff, const VOScheduleData& event);

    std::map<int, std::vector<VOTeamBattleDataGroup>> VORoundGroups;  // by round, in the order of the bracket
};
