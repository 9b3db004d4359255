// View data of the individual tours: the standings while the others come in, and what the user's own round looked like.
#pragma once

#include "career/flow/RankData.h"
#include "core/IScreenProperties.h"

// What an event of the list, and the page behind it, offers now.
enum class TourState { Wait, NeedReg, Playing, NeedGet, End };
TourState GetTourState(const MatchSchedule& event, Date now);

// Score, holes played ("F" for all), eagles and albatrosses, over the holes revealed at that moment.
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
    // Settled: the play-off has decided about the first places.
    TourStandings(const MatchSchedule& event, Date now, bool isSettled);
    // What the page of the event shows: it is settled when the prize was fetched.
    TourStandings(const MatchSchedule& event, Date now);
    std::vector<std::shared_ptr<TourRankItemData>> rows;  // best first
    const TourRankItemData* Mine() const;                 // null without the user's golfer
    int HolesSeen() const;                                // of all golfers together
    // The user's place in words: "T1", "11th", in other languages than English "11". Its ending is smaller.
    std::string MyPlace() const;
};
