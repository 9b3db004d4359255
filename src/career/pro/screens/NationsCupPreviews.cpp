// Sample nations cups, played by the simulation, for previews of the screens.
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/CupData.h"
#include "career/pro/screens/ProScreens.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using ScreenPreviews::Event;

Event Played() { return ScreenPreviews::PlaySeason(ConfMatchEnum::P_CUP)->schedules.front(); }

// Plays a cup and returns the match of the player's golfer that was decided after the fewest holes.
std::shared_ptr<VONBattleHolesGradeData> MyShortestMatch() {
    std::shared_ptr<VONBattleHolesGradeData> shortest;
    const auto holes = [](const auto& match) {
        return std::ranges::count_if(match->HoleDatas, [](const auto& hole) { return hole->IsPlayed; });
    };
    for (const auto& round : Played()->battleDatas) {
        auto match = std::make_shared<VONBattleHolesGradeData>(round);
        if (!shortest || holes(match) < holes(shortest)) shortest = std::move(match);
    }
    return shortest;
}
void MakeGolferWithWideName() {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
}
}  // namespace

void RegisterNationsCupScreenPreviews() {
    ScreenPreviews::Add("NMatchPlayersUI", [] {
        MakeGolferWithWideName();
        const auto season = ScreenPreviews::Season(ConfMatchEnum::P_CUP, 1);
        WorldPointData& world = FastLink::RoleData().worldPointData;
        for (const auto& [id, player] : season->players) {
            for (int week = 0; week < 20; ++week) world.pointDic[id][week] = 8 + id * 7 % 31;
        }
        world.week = 20;
        return std::make_shared<VONMatchPlayersData>(*season);
    });
    ScreenPreviews::Add("NBattleHolesGradeUI", [] {
        MakeGolferWithWideName();
        const auto match = MyShortestMatch();
        FastLink::RoleData().freeExp = 0;
        return match;
    });
    ScreenPreviews::Add("NBattleHolesGradeUI:experience", [] {
        const auto match = MyShortestMatch();
        FastLink::RoleData().freeExp = 640;
        return match;
    });
    ScreenPreviews::Add("NScheduleResultUI", [] {
        MakeGolferWithWideName();
        return std::make_shared<VONScheduleResultData>(VOScheduleData(Played(), nullptr));
    });
    ScreenPreviews::Add("NScheduleChampionUI",
                        [] { return std::make_shared<VONScheduleChampionData>(VOScheduleData(Played(), nullptr)); });
}
