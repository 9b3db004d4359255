// View data of DataUI, the season so far: standings, tournaments, and in college the team.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "career/flow/RankData.h"

// A tournament of the season.
struct DataScheduleItemData {
    ::Date Date;
    int Par = 0;       // par of all rounds together
    int Bonus = 0;     // the purse, rounded down to hundreds
    int Strokes = -1;  // all strokes, not the score against par; -1: the tournament is not over yet
    int Rank = 0;      // 0: none
    int Score = 0;     // points; 0: none
};

struct VODataUIData : IScreenProperties {
    bool IsCGL() const;
    bool HasData() const;  // if false, the functions below return nothing meaningful
    std::string StageName() const;
    std::string MatchGoal() const;
    int MatchRank() const;  // 0: none
    int Score() const;
    int WinCount() const;
    std::shared_ptr<MatchBase> Match() const;  // the regular season with today's places, or null
    std::string TeamName() const;
    std::string MyTeamIcon() const;
    int MyTeamRankingValue() const;   // the team's rank; 0: none
    int MyTeamChampionValue() const;  // tournaments that the team has won
    std::string MyTeamRegionValue() const;
    RankRows MyTeamPlayerDatas() const;
    std::vector<std::shared_ptr<DataScheduleItemData>> GetSchedulesDatas() const;  // sorted by date
};
