/*
 * Registers the types of the professional screens in two registries. Lists and shared widgets go
 * to Classes, while screens and list rows go to Templates. A scrolling list therefore takes two
 * entries, such as NScheduleResultOSA in Classes and NScheduleResultItem in Templates. The cup
 * comes first, then the tournament and season screens, then the draft.
 */
#include "career/pro/screens/ProScreens.h"

#include "career/pro/screens/BonusPoolUI.h"
#include "career/pro/screens/MatchEndResultUI.h"
#include "career/pro/screens/NBattleHolesGradeUI.h"
#include "career/pro/screens/NMatchPlayersUI.h"
#include "career/pro/screens/NScheduleChampionUI.h"
#include "career/pro/screens/NScheduleResultUI.h"
#include "career/pro/screens/NationsCupWidgets.h"
#include "career/pro/screens/NormalChampionPlayOffUI.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "career/pro/screens/NormalDraftRankStartUI.h"
#include "career/pro/screens/NormalDraftRankUI.h"
#include "engine/template/Templates.h"

void RegisterProScreens() {
    Classes::Add<CupSides>();
    Classes::Add<CupPlayerNames>();
    Classes::Add<NBattleHoleGradeOSA>();
    Classes::Add<NScheduleResultOSA>();
    Templates::Add<NMatchPlayersUI>();
    Templates::Add<NBattleHoleGradeItem>();
    Templates::Add<NBattleHolesGradeUI>();
    Templates::Add<NScheduleResultItem>();
    Templates::Add<NScheduleResultUI>();
    Templates::Add<NScheduleChampionUI>();

    Classes::Add<NormalChampionPlayOffOSA>();
    Classes::Add<MatchEndResultSmallMatchOSA>();

    Templates::Add<NormalChampionUI>();
    Templates::Add<NormalChampionPlayOffItem>();
    Templates::Add<NormalChampionPlayOffUI>();
    Templates::Add<BonusPoolUI>();
    Templates::Add<MatchEndResultSmallMatchItem>();
    Templates::Add<MatchEndResultUI>();

    Templates::Add<NormalDraftRankStartUI>();
    Templates::Add<NormalDraftRankUI>();
    // Comes last, so the screens that the previews refer to by name are already registered.
    RegisterProScreenPreviews();
}
