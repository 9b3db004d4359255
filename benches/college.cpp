// The screens of the college season, with a season that the simulation has played.
#include "OpenScreens.h"
#include "app/Game.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "ui/common/Samples.h"

int main() {
    Log::Quiet(true);
    Platform::StartHeadless();
    Canvas::SetWindow(720, 1280);
    Game::Start();
    AutoLoadConf::LoadAll();
    Screens().defaultUISettings.firstScreen.clear();
    Scene::RunFrame(0.01);

    std::vector<Screen> screens = {{"RandomChoseUI", [] { return Samples::Make("RandomChoseUI"); }}};  // is used up
    for (const char* name : {"MatchStartBannerUI", "SeasonTargetUI", "CGLChampionUI", "CGLChampionTeamRankUI",
                             "CGLTeamRankUI", "CGLMatchEndResultUI", "CGLPlayerRankUI", "CGLMatchEndTeamRankUI",
                             "CGLPromotionUI", "CGLPersonlChampionUI", "BattleTeamResultUI", "BattleTeamRecordUI"}) {
        screens.push_back({name, [data = Samples::Make(name)] { return data; }});
    }
    screens.push_back({"CGLSpiderChartUI", [data = Samples::Make("CGLSpiderChartUI:4")] { return data; }});
    const bool quick = OpeningAgain(screens);
    return ThreeHundredRounds(screens) && quick ? 0 : 1;
}
