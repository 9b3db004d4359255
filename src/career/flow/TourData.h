// View data of the individual tours: what a tour offers now, and its standings as holes are revealed.
#pragma once

#include "career/flow/RankData.h"
#include "core/IScreenProperties.h"

// What the player can do with a tour: wait for it, sign up, watch, claim the prize, or nothing any more.
enum class TourState { NotStarted, CanSignUp, Playing, CanClaimPrize, End };
TourState GetTourState(const MatchSchedule& tournament, Date now);

// A golfer's row on a tour's leaderboard. It covers only the holes that are revealed by `now`. Its Figures are strokes,
// holes played ("F" for all), eagles and albatrosses.
struct TourRankItemData : RankItemData {
    TourRankItemData(const PlayerData& player, const MatchSchedule& tournament, Date now);
    int PlayerId = 0;
    int Strokes = 0;  // against par
    int THRU = 0;
    bool hasHIO = false;
    int hioCount = 0, eagleCount = 0, albatrossCount = 0;
    bool isEnd = false;  // true when every hole is revealed
    std::shared_ptr<BattleData> playoffBattleData;

    void SetRank(int rank, bool isEquel);
};

struct TourStandings {
    // With `shouldApplyPlayOff`, the play-off decides the first places.
    TourStandings(const MatchSchedule& tournament, Date now, bool shouldApplyPlayOff);
    // For the tour's page, which ignores the play-off until the player has claimed the prize.
    TourStandings(const MatchSchedule& tournament, Date now);
    std::vector<std::shared_ptr<TourRankItemData>> rows;  // best first
    const TourRankItemData* PlayerRow() const;            // null without the player's golfer
    int RevealedHoleCount() const;                        // of all golfers together
    // The place of the player's golfer as text: "T1" if they share the first place, otherwise "11th" with a smaller
    // font for "th", or just "11" in languages other than English. "-" without the golfer.
    std::string PlayerRankText() const;
};
