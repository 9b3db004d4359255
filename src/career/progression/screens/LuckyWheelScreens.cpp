// Registers the lucky wheel and its previews.
#include "career/progression/screens/LuckyWheelUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"

void RegisterLuckyWheelScreens() {
    Templates::Add<RewardItemLuckyWheel>();
    Templates::Add<LuckyWheelUI>();

    // Writes the given number of spins into the current role, with a fixed day and three stones
    // per spin, so 2 spins leave 6 stones. An existing golfer's values are overwritten.
    const auto setWheel = [](int spins) {
        ScreenPreviews::CreateGolferIfMissing();
        RoleData& role = FastLink::RoleData();
        role.today = Date(2027, 10, 14);
        role.LuckyWheelPlayTimes = spins;
        role.LuckyWheelStone = 3 * spins;
        role.SetLuckyWheelPlayNextAvailableTime();
    };
    // The comma runs setWheel, which returns nothing, and then makes null the lambda's result.
    ScreenPreviews::Add("LuckyWheelUI", [setWheel] { return setWheel(0), nullptr; });
    ScreenPreviews::Add("LuckyWheelUI:paid", [setWheel] { return setWheel(2), nullptr; });
    ScreenPreviews::Add("LuckyWheelUI:rests", [setWheel] { return setWheel(4), nullptr; });
}
