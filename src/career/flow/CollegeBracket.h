// View data of CGLSpiderChartUI, the bracket of the college playoffs: sixteen teams, four rounds.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "career/flow/ResultHeader.h"
#include "data/save/CareerModel.h"

class VOScheduleData;

// How a team appears in a round: not played yet (Rise), knocked out (Eliminate) or moved on (Promotion). A team that is
// out has Eliminate in all of its rounds.
enum class SpiderChartAnimState { None = 0, Rise = 1, Eliminate = 2, Promotion = 3 };

struct VOTeamBattleData {
    VOTeamBattleData(int round, const TeamData& team, int rank);

    int TeamId = 0, MatchIndex = 0;
    float Score = -1;       // duels won, ties count half; -1: not played yet
    int Rank = 0;           // the team's number in this round, in the order of the seeds
    std::string ShortName;  // "--" when the team has no row
    bool IsMine = false;    // true for the player's college
    SpiderChartAnimState AnimState = SpiderChartAnimState::None;

    VOTeamBattleData CopyForNextRound() const;  // not played yet; keeps `Rank`
};

struct VOTeamBattleDataGroup {
    VOTeamBattleData BlueTeam, RedTeam;
    bool IsPlayed() const { return BlueTeam.Score >= 0 || RedTeam.Score >= 0; }
    bool HasBlueWon() const { return BlueTeam.Score > RedTeam.Score; }  // when the scores are equal, red moves on
    const VOTeamBattleData& PromotedTeam() const { return HasBlueWon() ? BlueTeam : RedTeam; }
};

struct VOCGLSpiderChartData : ResultHeader {
    static constexpr int kFinalRound = 4;

    VOCGLSpiderChartData() = default;
    VOCGLSpiderChartData(const MatchBase& playoff, const VOScheduleData& tournament);

    // Pairings by round, in the order of the bracket. The last round is the one that is played next, if there is one.
    std::map<int, std::vector<VOTeamBattleDataGroup>> VORoundGroups;
};
