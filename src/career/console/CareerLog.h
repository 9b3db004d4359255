// Sums up a career season by season, for the console's report and for the balance of many careers.
#pragma once

#include <string>
#include <vector>

#include "core/OrderedMap.h"
#include "data/conf/BalanceBands.h"
#include "data/conf/ConfEnumTypes.h"

struct SeasonLog {
    int age = 0;
    int year = 0;  // in which the season began
    ConfMatchEnum tier{};
    int presses = 0;
    double cooldownSeconds = 0;
    // The golfer's rounds and tournaments.
    int rounds = 0, tournaments = 0, wins = 0, bestPlace = 0, aces = 0;
    double ability = 0;  // the mean over all rounds
    int majors = 0, majorsWon = 0;
    // Final places; 0: none. In college they are the team's: its place in the area, and 1, 2, 4, 8 or 16 in the
    // bracket.
    int regularPlace = 0, playoffPlace = 0;
    int fieldSize = 0;  // number of golfers in the regular season
    int points = 0;
    std::int64_t prize = 0;
    int worldRank = 0, bestWorldRank = 0;  // at the end of the season, and the best during it; 0: none
    int targetResult = 0;                  // 1 met, -1 missed, 0 none
    int targetId = 0;
    int specialTrainings = 0, trainedLevels = 0;  // special trainings that ended, and the ability levels gained by them
    bool canEnterCelebrityCup = false;            // at the end of the season
    ConfMatchEnum promotedTo{};
    OrderedMap<ConfHonorEnum, int> honours;  // how often each was won
};

class CareerLog {
public:
    CareerLog();  // logs the current golfer from now on
    // Call this after each press of Next, before anything else changes the records. `cooldownSeconds`: how long the
    // player had to wait for the press. Returns true when a season has ended; it is then the last one in Seasons().
    bool AddLatestCareerStep(double cooldownSeconds);
    const std::vector<SeasonLog>& Seasons() const { return seasons_; }
    const SeasonLog& CurrentSeason() const { return currentSeason_; }

private:
    void BeginSeason();
    void AddStepResults();
    void AddSeasonEnd(ConfMatchEnum matchId, int stage);

    std::vector<SeasonLog> seasons_;
    SeasonLog currentSeason_;
    std::size_t loggedHonours_ = 0;  // how many of the golfer's honours don't count for the current season
};

// `titles` counts professional wins only. `seasonsAtTop` counts seasons at whose end the golfer led the world ranking.
struct CareerTotals {
    int titles = 0, majors = 0, seasonsAtTop = 0;
    bool isInHallOfFame = false;
};
CareerTotals SumUpCareer(const std::vector<SeasonLog>& seasons);  // `seasons` must be those of the current golfer

void PrintSeason(const SeasonLog& season, const LinePrinter& printLine);
void PrintCareer(const std::vector<SeasonLog>& seasons, const LinePrinter& printLine);
