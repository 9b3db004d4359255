// Sample nations cups for pictures of the screens, played by the simulation.
#include "career/competitions/screens/PlayedSamples.h"
#include "career/flow/CupData.h"
#include "career/pro/screens/ProScreens.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Samples.h"

namespace {
using Samples::Event;

// Takes the first schedule unchecked, so the season must have at least one.
Event Played() { return Samples::Over(ConfMatchEnum::P_CUP)->schedules.front(); }

// Of all matches that the player's golfer has in a cup, the one that was decided after the fewest holes.
std::shared_ptr<VONBattleHolesGradeData> MyMatch() {
    // Stays null if the cup has no battles. With 14, 12 and 12 holes played, the strict comparison
    // keeps the first match of 12.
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
void UseWideName() {
    // The golfer is made before the name is set, so that the name goes to the new one.
    Samples::MakeGolfer();
    // W is among the widest letters, so this shows whether long names fit.
    FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
}
}  // namespace

void RegisterCupSamples() {
    Samples::Add("NMatchPlayersUI", [] {
        UseWideName();
        const auto season = Samples::Season(ConfMatchEnum::P_CUP, 1);
        WorldPointData& world = FastLink::RoleData().worldPointData;
        for (const auto& [id, player] : season->players) {
            // Gives each golfer the same points in all twenty weeks, spread by id: id 5 gives 35 %
            // 31 = 4, so 12 points. For ids from zero up the range is 8 to 38.
            for (int week = 0; week < 20; ++week) world.pointDic[id][week] = 8 + id * 7 % 31;
        }
        // Matches the number of weeks filled above, 0 to 19.
        world.week = 20;
        return std::make_shared<VONMatchPlayersData>(*season);
    });
    Samples::Add("NBattleHolesGradeUI", [] {
        UseWideName();
        const auto match = MyMatch();
        FastLink::RoleData().freeExp = 0;
        return match;
    });
    Samples::Add("NBattleHolesGradeUI:experience", [] {
        const auto match = MyMatch();
        // Unlike the sample above, this one has experience left to spend.
        FastLink::RoleData().freeExp = 640;
        return match;
    });
    Samples::Add("NScheduleResultUI", [] {
        UseWideName();
        return std::make_shared<VONScheduleResultData>(VOScheduleData(Played(), nullptr));
    });
    Samples::Add("NScheduleChampionUI",
                 [] { return std::make_shared<VONScheduleChampionData>(VOScheduleData(Played(), nullptr)); });
}
