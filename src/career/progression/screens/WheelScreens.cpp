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

    // Puts the save into the state after the given number of turns, with three stones for each:
    // wheel(2) leaves 6 stones, wheel(4) leaves 12. The next available time is set last, once date
    // and turn count are in place.
    const auto wheel = [](int turns) {
        ScreenPreviews::CreateGolferIfMissing();
        RoleData& role = FastLink::RoleData();
        role.today = Date(2027, 10, 14);
        role.LuckyWheelPlayTimes = turns;
        role.LuckyWheelStone = 3 * turns;
        role.SetLuckyWheelPlayNextAvailableTime();
    };
    // The comma runs the setup first and then yields nullptr, as this screen gets no properties.
    ScreenPreviews::Add("LuckyWheelUI", [wheel] { return wheel(0), nullptr; });
    ScreenPreviews::Add("LuckyWheelUI:paid", [wheel] { return wheel(2), nullptr; });
    ScreenPreviews::Add("LuckyWheelUI:rests", [wheel] { return wheel(4), nullptr; });
}
