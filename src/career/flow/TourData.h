// View data of the individual tours: what a tour offers now, and its standings as holes are revealed.
#pragma once

#include "career/flow/RankData.h"
#include "core/IScreenProperties.h"

// What the player can do with a tour: wait for it, sign up, watch, claim the prize, or nothing any more.
enum class TourState { Wait, NeedReg, Playing, NeedGet, End };
TourState GetTourState(const MatchSchedule& event, Date now);

// The figures are strokes, holes played ("F" for all), eagles and albatrosses, over the holes revealed by `now`.
struct TourRankItemData : RankItemData {
    TourRankItemData(const PlayerData& player, const MatchSchedule& event, Date now);
    int PlayerId = 0;
    int Strokes = 0;  // against par
    int THRU = 0;
    bool hasHIO = false;
    int hioCount = 0, eagleCount = 0, albatrossCount = 0;
    bool isEnd = false;  // every hole is revealed
    std::shared_ptr<BattleData> playoffBattleData;

    void SetRank(int rank, bool isEquel);
};

struct TourStandings {
    // `isSettled`: the play-off has decided the first places.
    TourStandings(const MatchSchedule& event, Date now, bool isSettled);
    // As the tour's page shows it: the play-off counts once the prize is claimed.
    TourStandings(const MatchSchedule& event, Date now);
    std::vector<std::shared_ptr<TourRankItemData>> rows;  // best first
    const TourRankItemData* Mine() const;                 // null without the player's golfer
    int HolesSeen() const;                                // of all golfers together
    // The place of the player's golfer as text: "T1", or "11th" with a smaller ending; just "11" in languages other
    // than English; "-" without the golfer.
    std::string MyPlace() const;
};
