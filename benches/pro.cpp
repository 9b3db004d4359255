// The screens of the professional year, with events that the simulation has played.
#include "Frames.h"
#include "OpenScreens.h"
#include "career/competitions/screens/PlayedSamples.h"
#include "career/flow/ChampionData.h"
#include "career/flow/CupData.h"
#include "career/flow/SeasonSummary.h"
#include "career/pro/screens/NormalChampionUI.h"

namespace {
std::vector<Screen> NationsCup() {
    const auto cup = Samples::Over(ConfMatchEnum::P_CUP);
    const VOScheduleData event(cup->schedules.front(), nullptr);
    return {
        {"NMatchPlayersUI", [=] { return std::make_shared<VONMatchPlayersData>(*cup); }},
        {"NBattleHolesGradeUI", [=] { return std::make_shared<VONBattleHolesGradeData>(event.BattleDatas().back()); }},
        {"NScheduleResultUI", [=] { return std::make_shared<VONScheduleResultData>(event); }}};
}

std::vector<Screen> EndOfTheYear(const std::shared_ptr<MatchBase>& playoffs) {
    const VOScheduleData event = Samples::Shown(playoffs->schedules.front());
    return {{"NormalChampionUI", [=] { return std::make_shared<VONomalChampionData>(event); }},
            {"BonusPoolUI", [=] { return std::make_shared<VOBonusPoolData>(*playoffs); }},
            {"MatchEndResultUI", [=] { return std::make_shared<VOMatchEndData>(*playoffs); }}};
}

List& Champions(const std::shared_ptr<MatchBase>& season, int golfers) {
    const auto end = std::make_shared<VONomalChampionData>(Samples::Shown(season->schedules.front()));
    end->ChampionItemDataList.resize(static_cast<std::size_t>(golfers));
    Screens().CloseAll();
    Screens().ShowPanel<NormalChampionUI>(end);
    for (int frame = 0; frame < 240; ++frame) Scene::RunFrame(1 / 60.0);
    return *Screens().GetPanel<NormalChampionUI>()->normalChampionOSA;
}
}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);
    const auto season = Samples::Over(ConfMatchEnum::Tier_S), playoffs = Samples::Over(ConfMatchEnum::Tier_S, 2);
    bool good = Frames::SmoothWithAHundred([&](int golfers) -> List& { return Champions(season, golfers); });
    auto screens = SampleScreens({"GInviteGameUI", "PresidentCupNoEnterInviteUI", "PresidentCupInviteUI", "GrandSlamUI",
                                  "NormalChampionPlayOffUI"});
    std::ranges::move(NationsCup(), std::back_inserter(screens));
    std::ranges::move(EndOfTheYear(playoffs), std::back_inserter(screens));
    good &= OpeningAgain(screens, 3);
    good &= ThreeHundredRounds(screens);
    return good ? 0 : 1;
}
