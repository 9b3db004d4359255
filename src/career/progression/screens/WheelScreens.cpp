// Registers the lucky wheel, with sample data for pictures of it.
#include "career/progression/screens/LuckyWheelUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "ui/common/Samples.h"

void RegisterWheel() {
    Templates::Add<RewardItemLuckyWheel>();
    Templates::Add<LuckyWheelUI>();

    const auto wheel = [](int turns) {
        Samples::MakeGolfer();
        RoleData& role = FastLink::RoleData();
        role.today = Date(2027, 10, 14);
        role.LuckyWheelPlayTimes = turns;
        role.LuckyWheelStone = 3 * turns;
        role.SetLuckyWheelPlayNextAvailableTime();
    };
    Samples::Add("LuckyWheelUI", [wheel] { return wheel(0), nullptr; });
    Samples::Add("LuckyWheelUI:paid", [wheel] { return wheel(2), nullptr; });
    Samples::Add("LuckyWheelUI:rests", [wheel] { return wheel(4), nullptr; });
}
