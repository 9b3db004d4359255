// View data of the college's champions: CGLChampionUI after an event for teams, CGLPersonlChampionUI after the one for
// golfers.
#pragma once

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "career/flow/SeasonSummary.h"

class VOScheduleData;

struct VOCGLChampionData : ResultHead {
    VOCGLChampionData() = default;
    explicit VOCGLChampionData(const VOScheduleData& event);  // needs the user's team in it

    struct Team {
        int TeamId = 0;
        std::string Name;  // "--" without a row
        int Rank = 0, Strokes = 0, Point = 0, Bonus = 0;
    };
    Team Champion, MyTeam;
    bool IsMeChampion = false;         // the user's team won
    RankRows TeamDatas;                // all teams, best first: strokes and points
    RankRows ResultMyTeamPlayerDatas;  // in the order of the event
    int MyRank = 0, MyPoint = 0;
    int MyBonus = 0;  // an equal share of the team's money
    int MyBridie = 0, MyEagle = 0, MyFans = 0;
};

struct VOCGLPersonlChampionData : ResultHead {
    VOCGLPersonlChampionData() = default;
    explicit VOCGLPersonlChampionData(const VOScheduleData& event);  // needs at least one golfer

    int TeamId = 0;
    std::string ChampionName;
    int ChampionStrokes = 0, ChampionPoint = 0, ChampionBonus = 0;
    HoleKinds MyHoles;
    int MyFans = 0;                  // all there are now
    RankRows PersonalChampionDatas;  // strokes, points, and money where there was some
};
