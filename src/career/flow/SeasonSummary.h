// What the player's golfer did in one season, shown at its end. College and professional tiers add their own lines.
#pragma once

#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "data/save/CareerModel.h"

// Holes counted by their result against par. A hole in one is counted like that, too: on a par 3 it is an eagle.
struct HoleKinds {
    int DoubleEagle = 0;                            // three or more under
    int Eagle = 0, Birdie = 0, Par = 0, Bogey = 0;  // bogeys: one or more over

    void Count(const std::vector<int>& holeStrokes);
    void CountMine(const MatchSchedule& event);  // all rounds that the player's golfer played
};

struct SeasonSummary : ResultHead {
    SeasonSummary() = default;
    explicit SeasonSummary(const MatchBase& season);  // without the golfer, only holes and growth are counted

    int SeasonRank = 0;
    int Bonus = 0;  // prize money
    int FansChange = 0;
    float DriveAvg = 0, GIRAvg = 0, PuttingAvg = 0;  // yards per hole; 0 to 1; putts per green in regulation
    int HoleInOne = 0;
    HoleKinds Holes;
    int SkillChangeLevel = 0;                                // ability levels gained, 0 at least
    OrderedMap<ConfAbilityEnum, UserAbility> OldAbilityDic;  // as the season began

    std::string GrowthText() const;
    bool AsksForReview() const { return SeasonRank <= 3; }
};

// CGLMatchEndResultUI: the college's summary, after the regular season and after the playoffs.
struct VOCGLMatchEndResultData : SeasonSummary {
    VOCGLMatchEndResultData() = default;
    explicit VOCGLMatchEndResultData(MatchBase& season);  // needs the player's golfer and team in it

    int MatchStrokes = 0, MatchPoints = 0, FansNow = 0;
    int MyTeamIcon = 0;  // the team's id
    // The team's rank and the tournaments it has won; after the playoffs its place in the bracket, and 1 for the title.
    int MyTeamRankingValue = 0, MyTeamChampionValue = 0;
    RankRows ResultMyTeamPlayerDatas;
};

// MatchEndResultUI: the summary in a professional tier, after the regular season and after the playoffs.

// The result of the player's golfer in the latest season of a major or another great tournament.
struct MatchEndResultSmallMatchData {
    explicit MatchEndResultSmallMatchData(ConfMatchEnum matchId);

    std::string MatchName = "--";  // stays so when the competition has no row
    bool IsYellow = false;         // one of the four majors
    bool IsEmpty = true;           // the player's golfer was not in it
    int Rank = 0;                  // 0: none
    int Strokes = 0, Bonus = 0, Fans = 0;
};

struct VOMatchEndData : SeasonSummary {
    VOMatchEndData() = default;
    explicit VOMatchEndData(const MatchBase& season);

    int MatchCount = 0;
    float AverageStrokes = 0;  // per tournament, against par
    int WorldRank = 0;         // 0: none
    std::vector<std::shared_ptr<MatchEndResultSmallMatchData>> SmallMatchDataList;
};
