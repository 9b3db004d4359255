// Registers the screens of the seasonal tree and their previews.
#include "career/progression/screens/ChristmasExchangeUI.h"
#include "career/progression/screens/ChristmasHelpUI.h"
#include "career/progression/screens/ChristmasItem.h"
#include "career/progression/screens/ChristmasTaskUI.h"
#include "career/progression/screens/ChristmasTreeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "services/ActivityManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/ScreenPreviews.h"

// Registers the templates of the seasonal tree and previews that share setTree. It creates a
// golfer if needed, sets up purchases and lists the activity with a time 20 days ahead, in
// seconds. XmasReset comes before the lamp and goods counts are written, so that it cannot
// overwrite them; for the same reason the task preview sets its own fields after setTree. Task 1
// is then finished and unfinished task 3 has 7 matches. The other previews use the comma operator
// to run setTree and return null, as they pass no data to their screen. The "lit" preview combines
// 13 lamps with ten-digit amounts of candy and socks.
void RegisterChristmasTreeScreens() {
    Classes::Add<ChristmasTreeItemTypeItem>();
    Templates::Add<ChristmasTreeItem>();
    Templates::Add<ChristmasItem>();
    Templates::Add<ChristmasTreeUI>();
    Templates::Add<ChristmasTaskUI>();
    Templates::Add<ChristmasExchangeUI>();
    Templates::Add<ChristmasHelpUI>();

    const auto setTree = [](int lamps, int goods) {
        ScreenPreviews::CreateGolferIfMissing();
        PurchaseManager::InitPurchase();
        ActivityManager::RefreshActivityList(
            {{ActivityID::christmas, TimeUtils::UTCTimeStampByStartup() / 1000 + 20 * 86400}});
        RoleData& role = FastLink::RoleData();
        role.XmasReset(Date(TimeUtils::UtcNow()));
        role.XmasLightTodayTreeCount = lamps;
        role.goods[static_cast<int>(ConfGoodsEnum::XMAS_CANDY)] = goods;
        role.goods[static_cast<int>(ConfGoodsEnum::XMAS_SOCK)] = goods;
    };
    ScreenPreviews::Add("ChristmasTreeUI", [setTree] { return setTree(6, 12), nullptr; });
    ScreenPreviews::Add("ChristmasTreeUI:lit", [setTree] { return setTree(13, 1'234'567'890), nullptr; });
    ScreenPreviews::Add("ChristmasTaskUI", [setTree] {
        setTree(6, 12);
        FastLink::RoleData().XmasTodayFinisedTasks[1] = true;
        FastLink::RoleData().XmasTodayFinisedTasks[3] = false;
        FastLink::RoleData().XmasMatchCount = 7;
        return nullptr;
    });
    ScreenPreviews::Add("ChristmasExchangeUI", [setTree] { return setTree(6, 20), nullptr; });
}
