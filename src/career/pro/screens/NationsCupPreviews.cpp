// Sample nations cups, played by the simulation, for previews of the screens.
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/NationsCupData.h"
#include "career/pro/screens/ProScreens.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using ScreenPreviews::TournamentPtr;

// The first tournament of the season is taken as the cup, so the season must have at least one.
TournamentPtr PlayCup() { return ScreenPreviews::PlaySeason(ConfMatchEnum::P_CUP)->schedules.front(); }

// Plays a cup and returns the match of the player's golfer that was decided after the fewest holes.
std::shared_ptr<VONBattleHolesGradeData> PlayMyShortestMatch() {
    // Stays null until the first match is seen. The comparison is strict, so of two matches with
    // equally few holes the earlier one is kept.
    std::shared_ptr<VONBattleHolesGradeData> shortest;
    // Holes that were not played are still in HoleDatas, so the size of that list would not tell
    // how early a match ended.
    const auto playedHoleCount = [](const auto& match) {
        return std::ranges::count_if(match->HoleDatas, [](const auto& hole) { return hole->IsPlayed; });
    };
    for (const auto& round : PlayCup()->battleDatas) {
        auto match = std::make_shared<VONBattleHolesGradeData>(round);
        if (!shortest || playedHoleCount(match) < playedHoleCount(shortest)) shortest = std::move(match);
    }
    return shortest;
}
void MakeGolferWithWideName() {
    // The golfer must exist before his name can be replaced.
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
}
}  // namespace

void RegisterNationsCupScreenPreviews() {
    ScreenPreviews::Add("NMatchPlayersUI", [] {
        // The name is set before the season starts, so the season is built with the wide name
        // already in place.
        MakeGolferWithWideName();
        const auto season = ScreenPreviews::StartSampleSeason(ConfMatchEnum::P_CUP, 1);
        WorldPointData& worldPoints = FastLink::RoleData().worldPointData;
        for (const auto& [id, player] : season->players) {
            // Gives a golfer the same points in each of the 20 weeks. For id 5 this is 8 + 35 % 31
            // = 12; ids from 0 up give values from 8 to 38.
            for (int week = 0; week < 20; ++week) worldPoints.pointDic[id][week] = 8 + id * 7 % 31;
        }
        // One past the last week filled above, which is 19.
        worldPoints.week = 20;
        return std::make_shared<VONMatchPlayersData>(*season);
    });
    ScreenPreviews::Add("NBattleHolesGradeUI", [] {
        MakeGolferWithWideName();
        const auto match = PlayMyShortestMatch();
        // Set after the match is played, so that it replaces whatever the simulation left there.
        // The ":experience" preview does the same with 640.
        FastLink::RoleData().freeExp = 0;
        return match;
    });
    ScreenPreviews::Add("NBattleHolesGradeUI:experience", [] {
        const auto match = PlayMyShortestMatch();
        FastLink::RoleData().freeExp = 640;
        return match;
    });
    ScreenPreviews::Add("NScheduleResultUI", [] {
        MakeGolferWithWideName();
        return std::make_shared<VONScheduleResultData>(VOScheduleData(PlayCup(), nullptr));
    });
    ScreenPreviews::Add("NScheduleResultUI:unfinished", [] {
        auto data = std::make_shared<VONScheduleResultData>(VOScheduleData(PlayCup(), nullptr));
        // The points stay those of the finished cup. Without a winner, the screen shows resultRule
        // and leaves the winner's text empty.
        data->CupWinner.reset();
        return data;
    });
    ScreenPreviews::Add("NScheduleChampionUI",
                        [] { return std::make_shared<VONScheduleChampionData>(VOScheduleData(PlayCup(), nullptr)); });
}
