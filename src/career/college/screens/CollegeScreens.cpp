/*
 * Registers the classes of the college screens by type, then their previews. The lists, such as
 * CGLTeamRankOSA, go to Classes::Add, while the screens and rows such as CGLTeamRankItem go to
 * Templates::Add.
 */
#include "career/college/screens/CollegeScreens.h"

#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/college/screens/CGLChampionTeamRankUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLMatchEndResultUI.h"
#include "career/college/screens/CGLMatchEndTeamRankUI.h"
#include "career/college/screens/CGLPersonlChampionUI.h"
#include "career/college/screens/CGLPlayerRankUI.h"
#include "career/college/screens/CGLPromotionUI.h"
#include "career/college/screens/CGLSpiderChartUI.h"
#include "career/college/screens/CGLTeamRankUI.h"
#include "engine/template/Templates.h"

void RegisterCollegeScreens() {
    Classes::Add<CGLBattleTeamItem>();
    Classes::Add<CGLBattlePlayerItem>();
    Classes::Add<CGLBattleTeamsOSA>();
    Classes::Add<CGLTeamRankOSA>();

    // The parts of a screen have entries of their own beside it: the bracket needs
    // SpiderChartItem, SpiderChartLinesItem and SpiderChartGroupItem as well as CGLSpiderChartUI.
    Templates::Add<CGLBattleTeamPlayerItem>();
    Templates::Add<CGLBattleTeamsDataUI>();
    Templates::Add<CGLChampionUI>();
    Templates::Add<CGLChampionTeamRankUI>();
    Templates::Add<CGLTeamRankItem>();
    Templates::Add<CGLTeamRankUI>();
    Templates::Add<CGLMatchEndResultUI>();
    Templates::Add<CGLPlayerRankUI>();
    Templates::Add<CGLMatchEndTeamRankUI>();
    Templates::Add<PromotionPlayerItem>();
    Templates::Add<PromotionTeamItem>();
    Templates::Add<CGLPromotionUI>();
    Templates::Add<CGLPersonlChampionUI>();
    Templates::Add<SpiderChartItem>();
    Templates::Add<SpiderChartLinesItem>();
    Templates::Add<SpiderChartGroupItem>();
    Templates::Add<CGLSpiderChartUI>();
    // The previews use the names of the screens above, such as CGLTeamRankUI, so a renamed screen
    // needs its previews renamed too.
    RegisterCollegeScreenPreviews();
}
