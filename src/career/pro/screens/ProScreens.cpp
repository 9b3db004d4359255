#include "career/pro/screens/ProScreens.h"

#include "career/pro/screens/CupUI.h"
#include "engine/template/Templates.h"

void RegisterProScreens() {
    Classes::Add<CupSides>();
    Classes::Add<CupNames>();
    Classes::Add<NBattleHoleGradeOSA>();
    Classes::Add<NScheduleResultOSA>();
    Templates::Add<NMatchPlayersUI>();
    Templates::Add<NBattleHoleGradeItem>();
    Templates::Add<NBattleHolesGradeUI>();
    Templates::Add<NScheduleResultItem>();
    Templates::Add<NScheduleResultUI>();
    Templates::Add<NScheduleChampionUI>();
}
