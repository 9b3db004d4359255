// The screens of the professional year, with events that the simulation has played.
#include "OpenScreens.h"
#include "career/competitions/screens/PlayedSamples.h"
#include "career/flow/CupData.h"

namespace {
std::vector<Screen> NationsCup() {
    const auto cup = Samples::Over(ConfMatchEnum::P_CUP);
    const VOScheduleData event(cup->schedules.front(), nullptr);
    return {
        {"NMatchPlayersUI", [=] { return std::make_shared<VONMatchPlayersData>(*cup); }},
        {"NBattleHolesGradeUI", [=] { return std::make_shared<VONBattleHolesGradeData>(event.BattleDatas().back()); }},
        {"NScheduleResultUI", [=] { return std::make_shared<VONScheduleResultData>(event); }}};
}
}  // namespace

int main() {
    StartEmptyGame();
    auto screens =
        SampleScreens({"GInviteGameUI", "PresidentCupNoEnterInviteUI", "PresidentCupInviteUI", "GrandSlamUI"});
    std::ranges::move(NationsCup(), std::back_inserter(screens));
    const bool quick = OpeningAgain(screens);
    return ThreeHundredRounds(screens) && quick ? 0 : 1;
}
