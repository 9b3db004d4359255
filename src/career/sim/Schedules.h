// One event of a season: its days, weather and rounds, and what its places are worth.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "data/save/CareerModel.h"

struct ConfCourse;
struct ConfSchedule;

const ConfSchedule& Cfg(const MatchSchedule& schedule);
const ConfCourse& Course(const MatchSchedule& schedule);
bool HasPlayer(const MatchSchedule& schedule);              // the user's golfer played its first round
BattleData* LastBattleData(const MatchSchedule& schedule);  // null before the first round
// Plays the next round of an event beside the career: it draws its spectators, counts it for everybody in it, and adds
// the user's counters to the career's log.
std::shared_ptr<BattleData> HoldRound(MatchSchedule& event, ConfMatchEnum match, const std::vector<PlayerData>& field);
BattleWeather Weather(const MatchSchedule& schedule);  // of the next round
bool HasIndividualReward(const MatchSchedule& schedule);

// The event of a table row, first held on the next such day of the calendar; with its weather.
std::shared_ptr<MatchSchedule> MakeSchedule(const ConfSchedule& row, int group, int matchRound);
void DrawWeather(MatchSchedule& schedule);

// Golfers or teams over the first `allRound` rounds, 0 for all, best first, with `rank` set. Who was cut comes last
// with rank -1.
std::vector<PlayerData> GetPlayerTotalRanks(const MatchSchedule& schedule, int allRound);
std::vector<TeamData> GetTeamTotalRanks(const MatchSchedule& schedule, int allRound);
std::vector<TeamData> GetTeamPointRanks(const MatchSchedule& schedule);

// What each place brings; later places than the last one bring nothing.
template <class Value>
class PlaceTable {
public:
    Value operator[](int place) const {
        const auto band = std::ranges::lower_bound(bands_, place, {}, &Band::last);
        return place >= 1 && band != bands_.end() ? band->value : Value();
    }
    void FillUpTo(int place, Value value) {
        if (bands_.empty() || place > bands_.back().last) bands_.push_back({place, value});
    }

private:
    struct Band {
        int last;  // place that this value goes to
        Value value;
    };
    std::vector<Band> bands_;
};
struct PlacePoints {
    int Pts = 0, WorldPts = 0;
};
PlaceTable<PlacePoints> GetRankPoints(int pointId);
PlaceTable<int> GetRankErnings(int erningId, int purse);  // whole hundreds
PlaceTable<int> GetRankBattlePassPoint(int pointId);

// Golfers who are level for the title replay the last hole; the winner then leads `ranks`.
void PlayOff(MatchSchedule& schedule, std::vector<PlayerData>& ranks);
int PlayOffWinner(const MatchSchedule& schedule);  // 0 without a play-off
// After the last round: ranks the event, breaks a tie for the title, hands out points and money, notes what the user's
// golfer achieved. False while rounds are missing.
bool Settle(MatchSchedule& schedule, std::vector<PlayerData>& ranks, std::vector<TeamData>& teamRanks);
