// View data of CGLBattleTeamsDataUI, the college leaderboard: teams that unfold into their golfers.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/Standings.h"
#include "career/flow/VOScheduleData.h"
#include "core/IScreenProperties.h"
#include "data/conf/ConfEnumTypes.h"

// A row of the leaderboard: a team or one of its golfers.
struct CGLBattleTeamPlayerData {
    using Ptr = std::shared_ptr<CGLBattleTeamPlayerData>;
    using List = std::vector<Ptr>;

    CGLBattleTeamPlayerData() = default;
    explicit CGLBattleTeamPlayerData(const PlayerData& player);
    CGLBattleTeamPlayerData(const TeamData& team, List players);
    // Adds up two rounds of the same team or golfer. A golfer who missed one of them is left out of the team's sum.
    static Ptr Sum(const CGLBattleTeamPlayerData& a, const CGLBattleTeamPlayerData& b);

    int depth = 0;  // 1: team, 2: golfer
    int Id = 0, TeamId = 0;
    std::string ItemName;
    std::string TeamIcon;  // the team's id, or the golfer's country in three digits
    bool IsMine = false;   // true for the player's college or golfer
    List Players;
    bool expanded = false;  // maintained by the list that shows the row
    int Rank = 0;
    int LastRank = 0;  // place before the last round; only set for teams in the tab of all rounds
    bool IsEquel = false;

    bool IsTeam() const { return depth == 1; }
    void SetRank(int rank, bool isEquel) { Rank = rank, IsEquel = isEquel; }
    // For a team, these functions combine the numbers of all its golfers.
    int Strokes() const { return Sum(&Numbers::strokes); }  // against par
    int Holes() const { return Sum(&Numbers::holes); }
    float DriveAvg() const { return Ratio(Sum(&Numbers::drive), Holes()); }
    float GIRAvg() const { return Ratio(Sum(&Numbers::gir), Holes()); }
    float PuttingAvg() const { return Ratio(Sum(&Numbers::putting), Sum(&Numbers::gir)); }

    void SortPlayer();  // sorts by strokes; golfers with equal strokes keep their order

private:
    struct Numbers {
        int strokes = 0, holes = 0, drive = 0, gir = 0, putting = 0;
    };
    int Sum(int Numbers::* number) const;
    static float Ratio(int sum, int count) { return static_cast<float>(sum) / static_cast<float>(std::max(1, count)); }
    Numbers numbers_;
};

struct VOCGLBattleTeamsData : IScreenProperties {
    VOCGLBattleTeamsData() = default;
    explicit VOCGLBattleTeamsData(const VOScheduleData& tournament);

    // Whether the screen takes a screenshot when it closes, for the transition to the home page. True until the
    // tournament is over.
    bool isNeedMainAnim = false;
    ConfMatchEnum matchId{};
    Date Time;
    std::string StageName;
    std::map<int, CGLBattleTeamPlayerData::List> RoundPlayerDatas;  // by round; the totals have the key kAllRounds
    ::RankAnim RankAnim;                                            // the move of the player's team
};
