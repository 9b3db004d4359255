// View data of the college's champion screens: CGLChampionUI after a team tournament, CGLPersonlChampionUI after the
// individual one.
#pragma once

#include "career/flow/RankData.h"
#include "career/flow/ResultHeader.h"
#include "career/flow/SeasonSummary.h"

class VOScheduleData;

struct VOCGLChampionData : ResultHeader {
    VOCGLChampionData() = default;
    explicit VOCGLChampionData(const VOScheduleData& tournament);  // the player's team must have taken part

    struct Team {
        int TeamId = 0;
        std::string Name;  // "--" when the team has no row
        int Rank = 0, Strokes = 0, Point = 0, Bonus = 0;
    };
    Team Champion, MyTeam;
    bool IsMeChampion = false;         // true when the player's team has won
    RankRows TeamDatas;                // strokes and points of all teams, best first
    RankRows ResultMyTeamPlayerDatas;  // golfers of the player's team, by strokes
    int MyRank = 0, MyPoint = 0;
    int MyBonus = 0;  // the golfer's equal share of the team's money
    // MyEagle includes albatrosses; MyFans counts only fans won in this tournament.
    int MyBridie = 0, MyEagle = 0, MyFans = 0;
};

struct VOCGLPersonlChampionData : ResultHeader {
    VOCGLPersonlChampionData() = default;
    explicit VOCGLPersonlChampionData(const VOScheduleData& tournament);  // the tournament needs at least one golfer

    int TeamId = 0;                   // the champion's team
    std::string ChampionName = "--";  // remains "--" when the champion is not in the tables
    int ChampionStrokes = 0, ChampionPoint = 0, ChampionBonus = 0;
    HoleResultCounts MyHoles;
    int MyFans = 0;                  // only fans won in this tournament
    RankRows PersonalChampionDatas;  // with strokes, points and, if there was any, prize money
};
