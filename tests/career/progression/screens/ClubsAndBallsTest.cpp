// The screens for upgrading clubs, choosing a ball and opening a bag of balls.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/BallBagOpenUI.h"
#include "career/progression/screens/ChangeBallUI.h"
#include "career/progression/screens/GolfShaftUpgradeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/ActionManager.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/RewardUtil.h"

namespace {
// Checks three equipment screens: the club workshop, the ball page and the opening of a ball bag.
// The tests write club steps, fragments and ball stock straight into the career data, open a
// screen and compare its texts, bars and buttons with that data. Clicks are then checked in both
// directions, on the screen and in the data. The bag test instead follows an animation, including
// one that is cut short.
class EquipmentScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
    }
    // A reference into the live account data, so a step written through it is what the workshop
    // shows when it is opened next.
    GolfShaftData& Driver() { return *career_->Account().golfShaft.EquipedShaft()[1]; }
    GolfShaftUpgradeUI& OpenWorkshop() { return Open<GolfShaftUpgradeUI>(std::make_shared<VOGolfShaftUpgradeData>()); }
    // The ball is chosen by raising the selection event, which can reach the page only once it is
    // open. That fixes the order of these steps.
    ChangeBallUI& OpenBallPage(ConfGolfBallEnum ball) {
        ChangeBallUI& page = Open<ChangeBallUI>();
        ActionManager::ChangeBallUI::selectBall.Raise(ball);
        Run(1);
        return page;
    }
};

// Each group of stars holds five steps: 23 steps are four full groups and one of three, written
// "55553". In these rows the accuracy is 30% plus 1% per step, so step 23 gives 53%.
TEST_F(EquipmentScreens, FiveUpgradeStepsOfAClubShowAsAStar) {
    const struct {
        int step;
        const char *stars, *accuracy, *next;
        bool hasNext;
    } rows[] = {
        {1, "1", "31%", "<color=#00693E>32%</color><color=#26A808>(+1%)</color>", true},
        {23, "55553", "53%", "<color=#00693E>54%</color><color=#26A808>(+1%)</color>", true},
        {50, "5555555555", "80%", "Max level", false},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.step);
        Driver().starCount2 = row.step;
        const GolfShaftUpgradeUI& screen = OpenWorkshop();
        std::string stars;
        for (const auto& group : screen.starDetailItemList) {
            // Groups that are not in use are hidden and must not add a "0", so the length of the
            // string is also the number of groups shown.
            if (!IsActive(group.Get())) continue;
            stars += std::to_string(std::ranges::count_if(group->stars, [](const auto& s) { return s->isLight; }));
        }
        EXPECT_EQ(stars, row.stars);
        EXPECT_EQ(screen.accuracyNowValue->text.Get(), row.accuracy);
        EXPECT_EQ(screen.accuracyNextValue->text.Get(), row.next);
        // At the last step the upgrade button and the fragment price give way to the button for
        // the maximum level.
        EXPECT_EQ(IsActive(screen.upgradeBtn), row.hasNext);
        EXPECT_EQ(screen.chip->IsActive(), row.hasNext);
        EXPECT_EQ(IsActive(screen.maxBtn), !row.hasNext);
    }
    // Empties the log, so that the single message expected below can come only from the workshop
    // opened with step 52.
    log.TakeLines();
    Driver().starCount2 = 52;  // possible only in an edited save
    // 52 steps would be ten full groups and two steps more. The tenth group must still be shown,
    // with exactly one message in the log.
    EXPECT_TRUE(IsActive(OpenWorkshop().starDetailItemList[9]));
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(testing::HasSubstr("attriConf is null")));
}

TEST_F(EquipmentScreens, UpgradeButtonChargesThePriceOfOneStep) {
    // Enough for two steps and no more: 13 - 6 = 7, then 7 - 7 = 0, while the third step would
    // cost 8.
    career_->Account().golfShaft.shaftChip[500001] = 13;
    const GolfShaftUpgradeUI& screen = OpenWorkshop();
    // The third entry repeats the second, because a refused click may change neither the step nor
    // the fragments.
    for (const auto& [step, remaining, dot] : {std::tuple(2, 7, true), {3, 0, false}, {3, 0, false}}) {
        screen.upgradeBtn->Click();
        Run(0.1f);
        EXPECT_EQ(Driver().starCount2, step);
        EXPECT_EQ(career_->Account().golfShaft.shaftChip[500001], remaining);
        EXPECT_EQ(screen.shaftTabItems[0]->starCount->text.Get(), std::to_string(step));
        // The dot announces that the next step can be paid. After the first click 7 fragments are
        // left and the price is 7, so it is still on; at 0 it goes out everywhere.
        EXPECT_EQ(screen.upRedDot->IsActive(), dot);
        EXPECT_EQ(screen.enabledLook->IsActive(), dot);
        EXPECT_EQ(screen.shaftTabItems[0]->upRedDot->IsActive(), dot);
    }
    EXPECT_EQ(NewestTip(), "A few fragments are missing.");
    EXPECT_EQ(screen.chipText->text.Get(), "<color=#BF8C16>0</color>/8");
}

TEST_F(EquipmentScreens, BallPageShowsWearAndStockOfEachBall) {
    using enum ConfGolfBallEnum;
    GameLogic::Ball().AddBall(DurableTour, 12);
    GameLogic::Ball().AddBall(WindResist, 1);
    // The count is wear left, not balls. One new ball brings 36, so 27 remain and the bar stands
    // at 27 / 36 = 0.75.
    career_->Role().ballData.balls[WindResist] -= 9;  // as after a round
    const struct {
        ConfGolfBallEnum ball;
        const char* remaining;
        float bar;
        bool isEndless, isHeap;
        // A ball that is out of stock can still be looked at: Sand shows the full 36 and a full
        // bar, and only choosing it is refused.
        const char* tip;  // after trying to choose this ball
    } rows[] = {
        {Normal, "", 1, true, false, "In your pocket."},
        {DurableTour, "90", 1, false, true, "In your pocket."},
        {WindResist, "27", 0.75f, false, false, "In your pocket."},
        {Sand, "36", 1, false, false, "None left. Look in the pond."},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(EnumName(row.ball));
        const ChangeBallUI& page = OpenBallPage(row.ball);
        EXPECT_EQ(page.durableInfiniteImage->IsActive(), row.isEndless);
        EXPECT_EQ(page.defaultInfoPanel->IsActive(), row.isEndless);
        if (!row.isEndless) EXPECT_EQ(page.durableNumText->text.Get(), row.remaining);
        EXPECT_FLOAT_EQ(page.durableProgressFg->fill, row.bar);
        EXPECT_EQ(page.numTextList[0]->GetNode()->IsActive(), !row.isEndless && row.ball != Sand)
            << "balls without a wind effect have no tile for it";
        for (const ListRow* listRow : page.changeBallOSA->VisibleRows()) {
            const auto& item = *listRow->root->Get<ChangeBallItem>();
            // Only the selected cell is compared, since the row's isHeap says nothing about the
            // other balls in the list.
            if (item.selectImage->IsActive()) EXPECT_EQ(item.manyBallImage->IsActive(), row.isHeap);
        }
        // Taken before the click because Sand is refused, and the ball chosen in the previous row
        // must then stay in use.
        const auto before = GameLogic::Ball().GetUsingBallId();
        page.useButton->Click();
        Run(0.2f);
        EXPECT_EQ(NewestTip(), row.tip);
        EXPECT_EQ(GameLogic::Ball().GetUsingBallId(), row.ball == Sand ? before : row.ball);
        Run(3);
    }
    std::string values;  // against wind, strength, accuracy, spin
    // OpenBallPage returns a reference to a page that lives on. With a page returned by value, the
    // list could be gone before the loop reads it.
    for (const auto& text : OpenBallPage(DurableTour).numTextList) values += text->text.Get() + " ";
    EXPECT_EQ(values, "5 60 55 50 ");
}

TEST_F(EquipmentScreens, BallsFlyFromTheBagToTheirCells) {
    int closeCount = 0;
    // Stops 0.6 seconds after opening, while the balls are still in flight. The checks right after
    // the first call depend on this.
    const auto open = [&](const char* rewards) -> BallBagOpenUI& {
        ui().OpenWindow<BallBagOpenUI>(
            std::make_shared<BallBagOpenUIProperties>(RewardUtil::StrToRewardList(rewards), [&] { ++closeCount; }));
        Run(0.6f);
        return *Scene::Find<BallBagOpenUI>();
    };
    BallBagOpenUI& bag = open("7:7002:2|7:7004:1|7:7005:12");
    EXPECT_FALSE(IsActive(bag.closeBtn));
    // Three rewards fill the cells 0 to 2, so the fourth one stays hidden.
    EXPECT_FALSE(IsActive(bag.rewardItemList[3]));
    const Vec3 flying = bag.rewardItemList[0]->icon->Rect()->LocalPosition();
    Run(3);
    const Vec3 iconPosition = bag.rewardItemList[0]->icon->Rect()->LocalPosition();
    EXPECT_NE(flying, iconPosition);
    // Local positions are relative to each icon's own parent, so landed icons agree although their
    // cells lie apart. The hidden fourth cell must agree too.
    for (const auto& cell : bag.rewardItemList) EXPECT_EQ(cell->icon->Rect()->LocalPosition(), iconPosition);
    bag.closeBtn->Click();
    EXPECT_EQ(closeCount, 1);

    open("7:7002:2");  // the window is closed during this animation
    ui().CloseWindow<BallBagOpenUI>();
    open("7:7002:2");
    Run(3);
    // The interrupted flight must not shift the resting place. The check reads through the
    // reference from the first opening, so it relies on the window being reused.
    EXPECT_EQ(bag.rewardItemList[0]->icon->Rect()->LocalPosition(), iconPosition);
}
}  // namespace
