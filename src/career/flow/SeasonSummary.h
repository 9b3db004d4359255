// What the player's golfer did in one season, shown at its end. College and professional tiers add their own figures.
#pragma once

#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHeader.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

// Holes counted by their result against par. A hole in one is counted like that, too: on a par 3 it is an eagle.
struct HoleResultCounts {
    int DoubleEagle = 0;                            // three or more under par
    int Eagle = 0, Birdie = 0, Par = 0, Bogey = 0;  // Bogey: one or more over par

    void AddHoles(const std::vector<int>& holeStrokes);
    void AddMyRounds(const MatchSchedule& tournament);
};

struct SeasonSummary : ResultHeader {
    SeasonSummary() = default;
    // If the golfer is not in the season, only holes and growth are counted.
    explicit SeasonSummary(const MatchBase& season);

    int SeasonRank = 0;
    int Bonus = 0;  // prize money
    int FansChange = 0;
    float DriveAvg = 0, GIRAvg = 0, PuttingAvg = 0;  // yards per hole; 0 to 1; putts per green in regulation
    int HoleInOne = 0;
    HoleResultCounts Holes;
    int SkillChangeLevel = 0;                                // ability levels gained, at least 0
    OrderedMap<ConfAbilityEnum, UserAbility> OldAbilityDic;  // the golfer's abilities when the season began

    std::string GrowthText() const;
    bool ShouldAskForReview() const { return SeasonRank <= 3; }  // also true for a golfer without a rank
};

// CGLMatchEndResultUI: the college's summary, after the regular season and after the playoffs.
struct VOCGLMatchEndResultData : SeasonSummary {
    VOCGLMatchEndResultData() = default;
    explicit VOCGLMatchEndResultData(MatchBase& season);  // the player's golfer and team must be in the season

    int MatchStrokes = 0, MatchPoints = 0, FansNow = 0;
    int MyTeamIcon = 0;  // the team's id
    // The team's rank, and the number of tournaments that it has won. After the playoffs: its place in the bracket, and
    // 1 if it has won the title.
    int MyTeamRankingValue = 0, MyTeamChampionValue = 0;
    RankRows ResultMyTeamPlayerDatas;
};

// MatchEndResultUI: the summary in a professional tier, after the regular season and after the playoffs.

// How the player's golfer did when a major, or a competition of the type OTHER_MAJOR, was last played.
struct MatchEndResultSmallMatchData {
    explicit MatchEndResultSmallMatchData(ConfMatchEnum matchId);

    std::string MatchName = "--";  // remains "--" when the competition is not in the table
    bool IsYellow = false;         // true for the four majors
    bool IsEmpty = true;           // true when the player's golfer was not in it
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
