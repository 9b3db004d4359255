// A tournament of a season or a side competition: its days, weather and rounds, and the value of its places. Its record
// is a MatchSchedule.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct ConfCourse;
struct ConfSchedule;

const ConfSchedule& Cfg(const MatchSchedule& schedule);
const ConfCourse& Course(const MatchSchedule& schedule);
bool HasPlayer(const MatchSchedule& schedule);              // whether the player's golfer was in its first round
BattleData* LastBattleData(const MatchSchedule& schedule);  // null before the first round
// Simulates the next round of a tournament of this side competition. Draws the number of spectators, updates the
// counters of everybody in the round and adds those of the player's golfer to the career's log.
std::shared_ptr<BattleData> SimulateSideCompetitionRound(MatchSchedule& tournament, ConfMatchEnum competition,
                                                         const std::vector<PlayerData>& field);
BattleWeather Weather(const MatchSchedule& schedule);  // of the next round
// For individual tours: whether the player's golfer took part and has not claimed the prizes yet. The tour may still be
// open.
bool HasIndividualReward(const MatchSchedule& schedule);

// Creates the tournament of a table row on the next date with the row's day and month, and draws its weather.
std::shared_ptr<MatchSchedule> MakeSchedule(const ConfSchedule& row, int group, int matchRound);
void PickWeather(MatchSchedule& schedule);

// Ranks golfers or teams over the first `roundCount` rounds (0: all), best first. Those who missed the cut come last
// with rank -1.
std::vector<PlayerData> GetPlayerTotalRanks(const MatchSchedule& schedule, int roundCount);
std::vector<TeamData> GetTeamTotalRanks(const MatchSchedule& schedule, int roundCount);
std::vector<TeamData> GetTeamPointRanks(const MatchSchedule& schedule);  // by points over all rounds, without a cut

// The value of each place. A band is a range of places with the same value; places after the last band have none.
template <class Value>
class ValuesByRank {
public:
    Value operator[](int place) const {
        const auto band = std::ranges::lower_bound(bands_, place, {}, &Band::last);
        return place >= 1 && band != bands_.end() ? band->value : Value();
    }
    void AddPlacesUpTo(int lastPlace, Value value) {
        if (bands_.empty() || lastPlace > bands_.back().last) bands_.push_back({lastPlace, value});
    }

private:
    struct Band {
        int last;  // last place with this value
        Value value;
    };
    std::vector<Band> bands_;
};
struct RankPoints {
    int Pts = 0, WorldPts = 0;
};
ValuesByRank<RankPoints> GetRankPoints(int pointId);
ValuesByRank<int> GetRankErnings(int erningId, int purse);  // rounded down to hundreds
ValuesByRank<int> GetRankBattlePassPoint(int pointId);

// Breaks a tie for first place: the tied golfers replay the last hole, up to three times. The winner moves to the front
// of `ranks`.
void BreakTieByPlayOff(MatchSchedule& schedule, std::vector<PlayerData>& ranks);
int PlayOffWinnerId(const MatchSchedule& schedule);  // 0 without a play-off
// Finishes a tournament after its last round: ranks everybody, breaks a tie for first place (not in tournaments for
// teams), hands out points and money, and records what the player's golfer achieved. Returns false if rounds are still
// to be played.
bool Settle(MatchSchedule& schedule, std::vector<PlayerData>& ranks, std::vector<TeamData>& teamRanks);
