#include "career/pro/screens/ProScreens.h"

#include "career/pro/screens/MatchEndResultUI.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "engine/template/Templates.h"

void RegisterProScreens() {
    Classes::Add<NormalChampionPlayOffOSA>();
    Classes::Add<MatchEndResultSmallMatchOSA>();

    Templates::Add<NormalChampionUI>();
    Templates::Add<NormalChampionPlayOffItem>();
    Templates::Add<NormalChampionPlayOffUI>();
    Templates::Add<BonusPoolUI>();
    Templates::Add<MatchEndResultSmallMatchItem>();
    Templates::Add<MatchEndResultUI>();
}
