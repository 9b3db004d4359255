#include "career/competitions/screens/CompetitionScreens.h"

#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "engine/template/Templates.h"

void RegisterCompetitionScreens() {
    Classes::Add<HoleGrossOSA>();

    Templates::Add<PlaceInfoItem>();
    Templates::Add<HoleItem>();
    Templates::Add<UpNumItem>();
    Templates::Add<BattleStrokePlayHolesUI>();
    Templates::Add<HoleGrossItem>();
    Templates::Add<BattleStrokePlayHoleItem>();
}
