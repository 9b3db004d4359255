// Registers the screens of sponsors and boosts, with sample data for pictures of them.
#include "career/progression/screens/LuckyBallUI.h"
#include "career/progression/screens/LuckyBallWorkingUI.h"
#include "career/progression/screens/OfferUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/SponsorUI.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "ui/common/Samples.h"

void RegisterOffers() {
    Templates::Add<OfferItem>();
    Templates::Add<SponsorUI>();
    Templates::Add<LuckyBallUI>();
    Templates::Add<LuckyBallBoostItem>();
    Templates::Add<LuckyBallWorkingUI>();

    Samples::Add("SponsorUI", [] { return Samples::MakeGolfer(), nullptr; });
    Samples::Add("LuckyBallUI", [] { return Samples::MakeGolfer(), nullptr; });
    const auto boost = [](int percent, int rounds) {
        Samples::MakeGolfer();
        LuckyBallData& running = FastLink::RoleData().luckyBallData;
        running.AddRate = percent;
        running.LeftCount = rounds;
    };
    Samples::Add("LuckyBallWorkingUI", [boost] { return boost(20, 7), nullptr; });
    Samples::Add("LuckyBallWorkingUI:strongest", [boost] { return boost(100, 99), nullptr; });
    Samples::Add("LuckyBallWorkingUI:wheel", [boost] { return boost(10, 15), nullptr; });
}
