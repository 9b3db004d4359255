// The wheel stops at the prize that was won, and a video pays for the free turn only.
#include "../../CareerScreensTest.h"
#include "career/progression/LuckyWheelManager.h"
#include "career/progression/screens/LuckyWheelUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
// Checks that the wheel stops with the lit prize under the pointer, and that a video is exchanged
// for the free turn alone. LuckyWheelPlayTimes selects the situation: 0 has the free turn, 1 to 3
// are paid with diamonds, and at 4 the wheel rests. The fixture's helpers read the result from the
// page in two independent ways, from the panel's angle and from the highlighted slot.
class LuckyWheelPage : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
    }
    // Eight slots of 45 degrees each. A rotation of 90 is two steps and brings slot 8 - 2 = 6 to
    // the pointer; the last % 8 turns the 8 of an unrotated wheel into slot 0. The angle must lie
    // between 0 and 360, or the index could become negative.
    static int PrizeAtPointer(const LuckyWheelUI& page) {
        const auto steps = static_cast<int>(std::lround(page.itemPanel->Rotation() / 45));
        return page.rewardItemList[(8 - steps) % 8]->CfgId();
    }
    // A slot counts as lit only at its full scale of 1. Without one the result is null, so callers
    // must check it.
    static const RewardItemLuckyWheel* LitPrize(const LuckyWheelUI& page) {
        for (const auto& slot : page.rewardItemList) {
            if (slot->lightImage->Scale().x == 1) return slot.Get();
        }
        return nullptr;
    }
};
}  // namespace

TEST_F(LuckyWheelPage, StopsAtThePrizeFromAnyAngle) {
    career_->Account().SetDiamond(10'000);
    LuckyWheelUI& page = Open<LuckyWheelUI>();
    // The wait before the spin grows by 0.37 seconds per round, up to 14.43, so the spins begin
    // from different angles.
    for (int round = 0; round < 40; ++round) {
        SCOPED_TRACE(round);
        // Cycles through 1, 2 and 3, which keeps clear of the free turn and of the resting wheel.
        career_->Role().LuckyWheelPlayTimes = 1 + round % 3;
        career_->Role().luckyBallData = {};
        // Hidden and opened again so that the page is drawn for the new turn count; `page` keeps
        // referring to the same object.
        ui().HidePanel<LuckyWheelUI>();
        Open<LuckyWheelUI>();
        Run(0.37f * static_cast<float>(round));  // the idle wheel turns slowly
        page.costButton->Click();
        Run(5.1f);
        const RewardItemLuckyWheel* const won = LitPrize(page);
        ASSERT_TRUE(won);
        EXPECT_EQ(PrizeAtPointer(page), won->CfgId());
        // std::remainder measures to the nearest multiple of 45 and may be negative: 44.995 gives
        // -0.005, where fmod would give 44.995.
        EXPECT_NEAR(std::remainder(page.itemPanel->Rotation(), 45.0f), 0, 0.01);
        EXPECT_FALSE(page.clickMaskImage->IsActive());
        UIUtil::ClearAllRewardInQueue();
        ui().CloseWindow<ObtainItemsUI>();
    }
}

TEST_F(LuckyWheelPage, VideoPaysOnlyForTheFreeSpin) {
    struct Case {
        const char* meanwhile;
        std::function<void()> change;
        int turns;  // LuckyWheelPlayTimes after the video
    };
    const Case cases[] = {
        {"nothing", [] {}, 1},
        {"the page was left", [] { ui().HidePanel<LuckyWheelUI>(); }, 1},
        {"the free turn was used", [this] { career_->Role().LuckyWheelPlayTimes = 1; }, 1},
        {"the wheel rests", [this] { career_->Role().LuckyWheelPlayTimes = 4; }, 4},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(row.meanwhile);
        career_->Role().LuckyWheelPlayTimes = 0;
        career_->Account().SetDiamond(100);
        const LuckyWheelUI& page = Open<LuckyWheelUI>();
        // The change is applied while the video is under way, between the press and the reward.
        WatchVideo(page.freeButton, row.change);
        Run(6);
        EXPECT_EQ(career_->Role().LuckyWheelPlayTimes, row.turns);
        // An unchanged balance shows that a used-up free turn is not replaced by a paid one.
        EXPECT_EQ(career_->Account().Diamond(), 100);
        UIUtil::ClearAllRewardInQueue();
        ui().CloseWindow<ObtainItemsUI>();
        ui().HidePanel<LuckyWheelUI>();
    }
}
