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

    ScreenPreviews::Add("SponsorUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    ScreenPreviews::Add("LuckyBallUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    const auto boost = [](int percent, int rounds) {
        ScreenPreviews::CreateGolferIfMissing();
        LuckyBallData& running = FastLink::RoleData().luckyBallData;
        running.AddRate = percent;
        running.LeftCount = rounds;
    };
    ScreenPreviews::Add("LuckyBallWorkingUI", [boost] { return boost(20, 7), nullptr; });
    ScreenPreviews::Add("LuckyBallWorkingUI:strongest", [boost] { return boost(100, 99), nullptr; });
    ScreenPreviews::Add("LuckyBallWorkingUI:wheel", [boost] { return boost(10, 15), nullptr; });
}
