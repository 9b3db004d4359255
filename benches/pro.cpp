// The screens of the professional year, with events that the simulation has played.
#include "Frames.h"
#include "OpenScreens.h"
#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/ChampionData.h"
#include "career/flow/NationsCupData.h"
#include "career/flow/SeasonSummary.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "data/conf/ConfCalendarEnums.h"

namespace {
// The functions capture the cup and the event by value, so the played season stays alive as long
// as the list of screens. Each call builds new data from it, without playing the season again.
std::vector<Screen> NationsCupScreens() {
    const auto cup = ScreenPreviews::PlaySeason(ConfMatchEnum::P_CUP);
    const VOScheduleData event(cup->schedules.front(), nullptr);
    return {
        {"NMatchPlayersUI", [=] { return std::make_shared<VONMatchPlayersData>(*cup); }},
        {"NBattleHolesGradeUI", [=] { return std::make_shared<VONBattleHolesGradeData>(event.BattleDatas().back()); }},
        {"NScheduleResultUI", [=] { return std::make_shared<VONScheduleResultData>(event); }}};
}

// All three screens draw on the same played season: the champion's page on its first event, the
// other two on the season as a whole.
std::vector<Screen> YearEndScreens(const std::shared_ptr<MatchBase>& playoffs) {
    const VOScheduleData event = ScreenPreviews::MakeScheduleData(playoffs->schedules.front());
    return {{"NormalChampionUI", [=] { return std::make_shared<VONomalChampionData>(event); }},
            {"BonusPoolUI", [=] { return std::make_shared<VOBonusPoolData>(*playoffs); }},
            {"MatchEndResultUI", [=] { return std::make_shared<VOMatchEndData>(*playoffs); }}};
}

// Cuts or extends the champion's list to the wanted number of golfers, then opens the page with
// it. The returned list belongs to the open panel, so it must not be used after the next call,
// which closes all panels.
List& ShowChampionsLeaderboard(const std::shared_ptr<MatchBase>& season, int golfers) {
    const auto end = std::make_shared<VONomalChampionData>(ScreenPreviews::MakeScheduleData(season->schedules.front()));
    end->ChampionItemDataList.resize(static_cast<std::size_t>(golfers));
    Screens().CloseAll();
    Screens().ShowPanel<NormalChampionUI>(end);
    // Four seconds of frames pass before the list is handed over for measuring.
    for (int frame = 0; frame < 240; ++frame) Scene::RunFrame(1 / 60.0);
    return *Screens().GetPanel<NormalChampionUI>()->normalChampionOSA;
}
}  // namespace

int main() {
    StartEmptyGame(Frames::InstallPainter);
    const auto season = ScreenPreviews::PlaySeason(ConfMatchEnum::Tier_S),
               playoffs = ScreenPreviews::PlaySeason(ConfMatchEnum::Tier_S, 2);
    bool good = Frames::CheckScrollingWith100Golfers(
        [&](int golfers) -> List& { return ShowChampionsLeaderboard(season, golfers); });
    auto screens = ScreensWithPreviewData({"GInviteGameUI", "PresidentCupNoEnterInviteUI", "PresidentCupInviteUI",
                                           "GrandSlamUI", "NormalChampionPlayOffUI"});
    // The simulated screens join the others in one list, so the reopening check and the leak check
    // below cover the same set.
    std::ranges::move(NationsCupScreens(), std::back_inserter(screens));
    std::ranges::move(YearEndScreens(playoffs), std::back_inserter(screens));
    good &= CheckScreenReopeningTime(screens, 3);
    good &= CheckScreensForLeaks(screens);
    return good ? 0 : 1;
}
