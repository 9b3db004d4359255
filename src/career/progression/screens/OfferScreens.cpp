// Registers the screens of sponsors and boosts, and their previews.
#include "career/progression/screens/LuckyBallUI.h"
#include "career/progression/screens/LuckyBallWorkingUI.h"
#include "career/progression/screens/OfferUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/SponsorUI.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"

void RegisterOfferScreens() {
    Templates::Add<OfferItem>();
    Templates::Add<SponsorUI>();
    Templates::Add<LuckyBallUI>();
    Templates::Add<LuckyBallBoostItem>();
    Templates::Add<LuckyBallWorkingUI>();

    // SponsorUI and LuckyBallUI need a golfer but no further state. The comma discards the first
    // call's result, and the lambda returns null.
    ScreenPreviews::Add("SponsorUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    ScreenPreviews::Add("LuckyBallUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    // Overwrites the running boost of the current role, which LuckyBallWorkingUI reads when its
    // properties are set. For example, setBoost(20, 7) gives a rate of 20 with 7 rounds left. The
    // reference is taken after the golfer is sure to exist.
    const auto setBoost = [](int percent, int rounds) {
        ScreenPreviews::CreateGolferIfMissing();
        LuckyBallData& activeBoost = FastLink::RoleData().luckyBallData;
        activeBoost.AddRate = percent;
        activeBoost.LeftCount = rounds;
    };
    ScreenPreviews::Add("LuckyBallWorkingUI", [setBoost] { return setBoost(20, 7), nullptr; });
    ScreenPreviews::Add("LuckyBallWorkingUI:strongest", [setBoost] { return setBoost(100, 99), nullptr; });
    ScreenPreviews::Add("LuckyBallWorkingUI:wheel", [setBoost] { return setBoost(10, 15), nullptr; });
}
