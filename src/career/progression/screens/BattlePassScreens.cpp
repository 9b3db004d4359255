// Registers the battle pass screens and their previews.
#include "career/progression/screens/BattlePassBuyLevelUI.h"
#include "career/progression/screens/BattlePassUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/TimeUtils.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/template/Templates.h"
#include "shop/PurchaseManager.h"
#include "ui/common/ScreenPreviews.h"

// Each preview overwrites the saved battle pass with a made-up one before its screen opens.
void RegisterBattlePassScreens() {
    Classes::Add<BattlePassOSA>();
    Templates::Add<BattlePassItem>();
    Templates::Add<BattlePassUI>();
    Templates::Add<BattlePassBuyLevelUI>();

    const auto setPass = [](int point, bool premium, int days) {
        ScreenPreviews::CreateGolferIfMissing();
        PurchaseManager::InitPurchase();
        BattlePassData& data = FastLink::GameData().battlePassData;
        // Starts from an empty pass. Otherwise the premium rewards claimed in one preview would
        // remain in the next, since they are only set below when premium is true.
        data = {};
        data.round = 1;
        data.point = point;
        data.normalRewards = {1, 2};
        if (premium) data.premiumRewards = {1};
        data.premiumUnlocked = premium;
        // With days = -1 the end lies a day in the past, so the page treats the pass as over.
        data.endTime = TimeUtils::ServerNow() + TimeSpan::FromDays(days);
    };
    // setPass returns nothing, so the comma operator supplies the nullptr that the preview has to
    // return.
    ScreenPreviews::Add("BattlePassUI", [setPass] { return setPass(1000, false, 20), nullptr; });
    ScreenPreviews::Add("BattlePassUI:premium", [setPass] { return setPass(1650, true, 20), nullptr; });
    // The points are large but still fit in an int, whose limit is 2,147,483,647.
    ScreenPreviews::Add("BattlePassUI:top", [setPass] { return setPass(1'234'567'890, true, 27), nullptr; });
    ScreenPreviews::Add("BattlePassUI:over", [setPass] { return setPass(1500, false, -1), nullptr; });
    ScreenPreviews::Add("BattlePassBuyLevelUI", [setPass] { return setPass(1000, false, 20), nullptr; });
}
