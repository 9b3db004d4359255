// The screens of the college season, with a season that the simulation has played.
#include "OpenScreens.h"

int main() {
    StartEmptyGame();
    auto screens =
        SampleScreens({"MatchStartBannerUI", "SeasonTargetUI", "CGLChampionUI", "CGLChampionTeamRankUI",
                       "CGLTeamRankUI", "CGLMatchEndResultUI", "CGLPlayerRankUI", "CGLMatchEndTeamRankUI",
                       "CGLPromotionUI", "CGLPersonlChampionUI", "BattleTeamResultUI", "BattleTeamRecordUI"});
    screens.push_back({"CGLSpiderChartUI", [data = Samples::Make("CGLSpiderChartUI:4")] { return data; }});
    // Needs new data each time, because the screen uses it up.
    screens.push_back({"RandomChoseUI", [] { return Samples::Make("RandomChoseUI"); }});
    const bool quick = OpeningAgain(screens, 4.2);
    return ThreeHundredRounds(screens) && quick ? 0 : 1;
}
