// What a career looks like from outside, season by season: for the console's report and for the balance of many
// careers.
#pragma once

#include <string>
#include <vector>

#include "core/OrderedMap.h"
#include "data/conf/Bands.h"
#include "data/conf/ConfEnums.h"

struct SeasonLog {
    int age = 0;
    int year = 0;  // in which it began
    ConfMatchEnum tier{};
    int presses = 0;
    double waited = 0;  // seconds of cool-downs
    // Of the golfer's rounds and events:
    int rounds = 0, events = 0, wins = 0, best = 0, aces = 0;
    double ability = 0;  // the mean over all rounds
    int majors = 0, majorsWon = 0;
    // Final places; 0 for none. In college the team's: in its area, and 1, 2, 4, 8 or 16 in the bracket.
    int regularPlace = 0, playoffPlace = 0;
    int field = 0;  // golfers of the regular season
    int points = 0;
    std::int64_t prize = 0;
    int worldRank = 0, bestWorldRank = 0;  // at the end, and on the way; 0 for none
    int target = 0;                        // 1 met, -1 missed
    int targetId = 0;
    int courses = 0, courseLevels = 0;  // special trainings that ended, and what they added to their abilities
    ConfMatchEnum promotedTo{};
    OrderedMap<ConfHonorEnum, int> honours;  // times won
};

class CareerLog {
public:
    CareerLog();  // of the current golfer, from now on
    // After each press of Next, before anything else changes the records. True when a season is over; it is then the
    // last of Seasons().
    bool AddStep(double waited);
    const std::vector<SeasonLog>& Seasons() const { return seasons_; }
    const SeasonLog& Running() const { return running_; }

private:
    void Begin();
    void AddResults();
    void AddSeasonEnd(ConfMatchEnum matchId, int stage);

    std::vector<SeasonLog> seasons_;
    SeasonLog running_;
    std::size_t honours_ = 0;  // of earlier seasons
};

// Titles are those of professionals, the season's last world rank decides who ended it as number one.
struct CareerSum {
    int titles = 0, majors = 0, seasonsAtTop = 0;
    bool inHall = false;
};
CareerSum Sum(const std::vector<SeasonLog>& seasons);  // of the current golfer

void PrintSeason(const SeasonLog& season, const SayLine& say);
void PrintCareer(const std::vector<SeasonLog>& seasons, const SayLine& say);
