// Registers the club workshop, with sample data for pictures of it.
#include "career/progression/screens/GolfShaftUpgradeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/conf/ConfItems.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/template/Templates.h"
#include "facade/GameLogic.h"
#include "ui/common/Samples.h"

void RegisterClubs() {
    Templates::Add<GolfShaftUpgradeUI>();
    Templates::Add<GolfShaftTabItem>();
    Templates::Add<StarDetailItem>();

    const auto add = [](const char* name, int step, int fragments) {
        Samples::Add(name, [step, fragments] {
            Samples::MakeGolfer();
            for (auto& [kind, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
                club->starCount2 = step;
                FastLink::GameData().golfShaft.shaftChip[club->InfoCfg()->ChipId] = fragments * kind;
            }
            return std::make_shared<VOGolfShaftUpgradeData>(ConfGolfShaftEnum::Short_Iron);
        });
    };
    add("GolfShaftUpgradeUI", 23, 12);
    add("GolfShaftUpgradeUI:new", 1, 0);
    add("GolfShaftUpgradeUI:top", 50, 12'345'678);
}
