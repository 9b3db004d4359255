// The screens of the college season, with a season that the simulation has played.
#include "OpenScreens.h"

int main() {
    StartEmptyGame();
    auto screens =
        ScreensWithPreviewData({"MatchStartBannerUI", "SeasonTargetUI", "CGLChampionUI", "CGLChampionTeamRankUI",
                                "CGLTeamRankUI", "CGLMatchEndResultUI", "CGLPlayerRankUI", "CGLMatchEndTeamRankUI",
                                "CGLPromotionUI", "CGLPersonlChampionUI", "BattleTeamResultUI", "BattleTeamRecordUI"});
    screens.push_back(
        {"CGLSpiderChartUI", [data = ScreenPreviews::MakeProperties("CGLSpiderChartUI:4")] { return data; }});
    // This screen needs new data each time, because it uses them up.
    screens.push_back({"RandomChoseUI", [] { return ScreenPreviews::MakeProperties("RandomChoseUI"); }});
    const bool quick = CheckScreenReopeningTime(screens, 4.2);
    return CheckScreensForLeaks(screens) && quick ? 0 : 1;
}
