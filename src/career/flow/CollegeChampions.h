// View data of the college's champion screens: CGLChampionUI after a team tournament, CGLPersonlChampionUI after the
// individual one.
#pragma once

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "career/flow/SeasonSummary.h"

class VOScheduleData;

struct VOCGLChampionData : ResultHead {
    VOCGLChampionData() = default;
    explicit VOCGLChampionData(const VOScheduleData& event);  // needs the player's team in it

    struct Team {
        int TeamId = 0;
        std::string Name;  // "--" when the team has no row
        int Rank = 0, Strokes = 0, Point = 0, Bonus = 0;
    };
    Team Champion, MyTeam;
    bool IsMeChampion = false;         // the player's team won
    RankRows TeamDatas;                // all teams, best first: strokes and points
    RankRows ResultMyTeamPlayerDatas;  // by strokes, best first
    int MyRank = 0, MyPoint = 0;
    int MyBonus = 0;  // the golfer's equal share of the team's money
    int MyBridie = 0, MyEagle = 0, MyFans = 0;
};

struct VOCGLPersonlChampionData : ResultHead {
    VOCGLPersonlChampionData() = default;
    explicit VOCGLPersonlChampionData(const VOScheduleData& event);  // needs at least one golfer

    int TeamId = 0;
    std::string ChampionName = "--";  // stays so when the golfer has no row
    int ChampionStrokes = 0, ChampionPoint = 0, ChampionBonus = 0;
    HoleKinds MyHoles;
    int MyFans = 0;                  // all fans, not only the new ones
    RankRows PersonalChampionDatas;  // strokes and points; prize money if there was any
};
