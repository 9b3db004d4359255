// Registers the club workshop and its previews.
#include "career/progression/screens/GolfShaftUpgradeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"

// Registers the templates of the club workshop and three previews that differ in step and
// fragments. A preview changes the save only when it is built: it gives all equipped clubs the
// same step, then opens the workshop on the short iron. Fragments are multiplied by the club's
// kind, so 12 gives 24 for kind 2 and 36 for kind 3, and the clubs show different amounts.
void RegisterClubScreens() {
    Templates::Add<GolfShaftUpgradeUI>();
    Templates::Add<GolfShaftTabItem>();
    Templates::Add<StarDetailItem>();

    const auto addPreview = [](const char* name, int step, int fragments) {
        ScreenPreviews::Add(name, [step, fragments] {
            ScreenPreviews::CreateGolferIfMissing();
            for (auto& [kind, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
                club->starCount2 = step;
                FastLink::GameData().golfShaft.shaftChip[club->InfoCfg()->ChipId] = fragments * kind;
            }
            return std::make_shared<VOGolfShaftUpgradeData>(ConfGolfShaftEnum::Short_Iron);
        });
    };
    addPreview("GolfShaftUpgradeUI", 23, 12);
    addPreview("GolfShaftUpgradeUI:new", 1, 0);
    addPreview("GolfShaftUpgradeUI:top", 50, 12'345'678);
}
