// The battle pass page shows what can be claimed, and each reward is granted once.
#include <fmt/format.h>

#include "../../CareerScreensTest.h"
#include "career/progression/screens/BattlePassBuyLevelUI.h"
#include "career/progression/screens/BattlePassUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
// The free side is Reward1 in the table and normalItem in a row; the premium side is Reward2 and
// specialItem.
constexpr int kFree = 0, kPremium = 1;

// Levels at 100, 200, 300 ... points. The third needs a video, the fourth has no free reward.
class BattlePassPage : public CareerScreensTest {
protected:
    // Builds two rounds of six levels, so that a following pass has a table too, and leaves the
    // account in the first round with level 3 reached and level 4 half done.
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        std::string text = "Id,Round,Level,Point,AdsClaim,Reward1,Reward2,ReturnPoint\n";
        for (int round = 1; round <= 2; ++round) {
            for (int level = 1; level <= 6; ++level) {
                // Round 1, level 3 gives "13,1,3,300,1,1:1:5,1:1:7|3:300001:2,0". At level 4 the
                // field for Reward1 stays empty.
                text += fmt::format("{},{},{},{},{},{},1:1:7|3:300001:2,0\n", 10 * round + level, round, level,
                                    100 * level, level == 3 ? 1 : 0, level == 4 ? "" : "1:1:5");
            }
        }
        SetTable<ConfBattlePassReward>(text);
        // Reading the pass sets up its data for the new table, so the points have to be set after
        // this call.
        GameLogic::BattlePass().GetBattlePass(nullptr);
        PassData().point = 350;
    }
    BattlePassData& PassData() { return career_->Account().battlePassData; }
    BattlePassUI& OpenPass() {
        // A page that is still open is closed first, so that it shows what the test has changed in
        // the pass data since.
        if (IsScreenOpen<BattlePassUI>()) ui().HidePanel<BattlePassUI>();
        return Open<BattlePassUI>();
    }
    // Scrolls the list to the level, because a holder exists only for rows near the visible part.
    // The level is the row index as it stands. Fetch the cell again after scrolling instead of
    // keeping the reference.
    static PassRewardView& Cell(const BattlePassUI& page, int level, int side) {
        page.battlePassOSA->JumpTo(level);
        const BattlePassItem& row = *page.battlePassOSA->FindViewsHolder(level)->Item();
        return side == kFree ? *row.normalItem : *row.specialItem;
    }
    // Joins the words of all active marks in a fixed order, each with a space after it, so one
    // comparison also catches a mark that should be hidden.
    static std::string VisibleMarks(const PassRewardView& cell) {
        std::string visibleMarks;
        const std::pair<const Field<Node>&, const char*> marks[] = {{cell.readyLight, "ready "},
                                                                    {cell.takenMark, "taken "},
                                                                    {cell.videoMark, "video "},
                                                                    {cell.levelLock, "far "},
                                                                    {cell.trackLock, "closed "}};
        for (const auto& [mark, word] : marks) visibleMarks += mark->IsActiveSelf() ? word : "";
        return visibleMarks;
    }
};
}  // namespace

TEST_F(BattlePassPage, EachRewardShowsWhetherItCanBeClaimed) {
    struct Case {
        int level, side;
        bool bought, claimed;
        const char* expectedMarks;
        const char* tip;  // empty: the reward is given
    };
    // With 350 points, levels 1 to 3 are reached, and 5 and 6 are not. A reached premium reward
    // without the premium pass is both "ready" and "closed", and pressing it gives only a tip.
    const Case cases[] = {
        {1, kFree, false, false, "ready ", ""},
        {1, kFree, false, true, "taken ", "Taken already."},
        {3, kFree, false, false, "ready video ", ""},
        {5, kFree, false, false, "far ", "You are not that far yet."},
        {2, kPremium, false, false, "ready closed ", "This side is for the premium pass."},
        {2, kPremium, true, false, "ready ", ""},
        {2, kPremium, true, true, "taken ", "Taken already."},
        {6, kPremium, true, false, "far ", "You are not that far yet."},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(testing::Message() << "level " << row.level << " side " << row.side << " " << row.expectedMarks);
        PassData().premiumUnlocked = row.bought;
        // The presses of earlier cases have added claimed levels, which would turn "ready" into
        // "taken".
        PassData().normalRewards.clear();
        PassData().premiumRewards.clear();
        if (row.claimed) (row.side == kFree ? PassData().normalRewards : PassData().premiumRewards) = {row.level};
        const BattlePassUI& page = OpenPass();
        PassRewardView& cell = Cell(page, row.level, row.side);
        EXPECT_EQ(VisibleMarks(cell), row.expectedMarks);
        const auto money = career_->Role().money;
        cell.button->Click();
        Run(0.5);
        const int reward = row.side == kFree ? 5 : 7;
        // Money is compared as a difference since the cases share one golfer. A press that ends in
        // a tip must leave it unchanged.
        EXPECT_EQ(career_->Role().money - money, *row.tip ? 0 : reward);
        if (*row.tip) EXPECT_EQ(NewestTip(), row.tip);
        if (!*row.tip) EXPECT_EQ(VisibleMarks(Cell(page, row.level, row.side)), "taken ");
        // Rewards wait in a queue shared by all screens. Without emptying it and closing its
        // window, they would still be on display in the next case.
        UIUtil::ClearAllRewardInQueue();
        ui().CloseWindow<ObtainItemsUI>();
        Run(3);
    }
    // Level 5 isn't reached either, yet its button answers with a tip. This one is off because the
    // level has no free reward.
    EXPECT_FALSE(Cell(OpenPass(), 4, kFree).button->IsInteractable());
}

TEST_F(BattlePassPage, EnergyRewardGlowsOnlyWhenEnergyIsMissing) {
    SetTable<ConfBattlePassReward>(
        "Id,Round,Level,Point,AdsClaim,Reward1,Reward2,ReturnPoint\n11,1,1,100,0,1:3:30,,0\n");
    // Full energy comes first: the refused press must leave the reward unclaimed, or the second
    // pass could not raise 100 to 130.
    for (const int energy : {200, 100}) {
        career_->Role().energy = energy;
        // Energy also grows with time, so its last update is set to now to keep that out of the
        // result.
        career_->Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        PassRewardView& cell = Cell(OpenPass(), 1, kFree);
        EXPECT_EQ(VisibleMarks(cell), energy == 200 ? "" : "ready ");
        cell.button->Click();
        Run(0.5);
        if (energy == 200) EXPECT_EQ(NewestTip(), "Your energy is full already.");
    }
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 130);
}

TEST_F(BattlePassPage, HeaderShowsProgressToTheNextLevel) {
    const struct {
        int points;
        const char *level, *text;
        // 350 points lie 50 above level 3, so the header shows level 4 with 50 of 100. From 600 on
        // there is no further level: the bar is full, and the caption for the next one is hidden.
        float fill;
    } rows[] = {
        {0, "1", "0/100", 0}, {350, "4", "50/100", 0.5f}, {600, "6", "Max level", 1}, {9999, "6", "Max level", 1}};
    for (const auto& row : rows) {
        PassData().point = row.points;
        const PassHeader& head = *OpenPass().head;
        EXPECT_EQ(head.levelText->text.Get(), row.level);
        EXPECT_EQ(head.nextLevelCaption->IsActive(), row.fill < 1);
        EXPECT_EQ(head.progressText->text.Get(), row.text);
        EXPECT_FLOAT_EQ(head.progressFgImage->fill, row.fill);
        // The light moves with the end of the bar, which is 420 units long: at half it sits at
        // -210, when full at 0.
        EXPECT_FLOAT_EQ(head.progressLightImage->AnchoredPosition().x, 420 * (row.fill - 1));
    }
}

// At 350 points that is level 4. Reached levels and those further away must not react to the
// press.
TEST_F(BattlePassPage, OnlyTheNextLevelIsForSale) {
    const BattlePassUI& page = OpenPass();
    for (int level = 1; level <= 6; ++level) {
        page.battlePassOSA->JumpTo(level);
        EXPECT_EQ(page.battlePassOSA->FindViewsHolder(level)->Item()->darkLevelPanelButton->IsInteractable(),
                  level == 4)
            << level;
    }
}

TEST_F(BattlePassPage, LevelIsBoughtOnlyWithEnoughDiamonds) {
    // Too few diamonds come first, because the refusal must leave the points at 350 for the second
    // pass.
    for (const int diamonds : {4, 5}) {  // the missing fifty points cost five
        SCOPED_TRACE(diamonds);
        career_->Account().SetDiamond(diamonds);
        const BattlePassUI& page = OpenPass();
        ui().OpenWindow<BattlePassBuyLevelUI>();
        Run(0.5);
        FindScreen<BattlePassBuyLevelUI>()->confirmBtn->Click();
        Run(0.5);
        const bool paid = diamonds == 5;
        // Buying lifts the points exactly to the threshold of level 4, so the header, which names
        // the level being worked on, moves from 4 to 5 without reopening the page.
        EXPECT_EQ(PassData().point, paid ? 400 : 350);
        EXPECT_EQ(career_->Account().Diamond(), paid ? 0 : diamonds);
        EXPECT_EQ(ui().IsWindowOpen<BattlePassBuyLevelUI>(), !paid);
        EXPECT_EQ(page.head->levelText->text.Get(), paid ? "5" : "4");
        if (!paid) EXPECT_EQ(NewestTip(), "Not enough diamonds.");
    }
}

TEST_F(BattlePassPage, StaysOpenAfterTheEndWhileRewardsAreUnclaimed) {
    for (const bool hasUnclaimed : {true, false}) {
        SCOPED_TRACE(hasUnclaimed);
        // Levels 1 to 3 are reached. With only 1 claimed, the free reward of level 2 is still
        // open; with 1 and 2 claimed, only the video reward of level 3 is left. Premium rewards
        // don't count here as the premium side wasn't bought.
        PassData().normalRewards =
            hasUnclaimed ? std::vector{1} : std::vector{1, 2};  // an unclaimed video reward doesn't count
        PassData().endTime = TimeUtils::ServerNow() + TimeSpan::FromSeconds(2);
        const BattlePassUI& page = OpenPass();
        ui().OpenWindow<BattlePassBuyLevelUI>();
        Run(0.5);
        EXPECT_TRUE(page.head->timePanel->IsActive());
        Clock::Advance(3);
        // The page notices the end of the pass in the update that comes each second, so moving the
        // clock alone changes nothing.
        ActionManager::Update::OnSecondUpdate.Raise();
        Run(1);
        EXPECT_EQ(IsActive(&page), hasUnclaimed);
        // A level can't be bought after the end, so this window closes even when the page stays.
        EXPECT_FALSE(ui().IsWindowOpen<BattlePassBuyLevelUI>());
        if (!hasUnclaimed) continue;
        EXPECT_FALSE(page.head->timePanel->IsActive());
        EXPECT_TRUE(page.overPanel->IsActive());
        EXPECT_FLOAT_EQ(page.contentPanel->BottomLeftOffset().y, 250);
        EXPECT_EQ(VisibleMarks(Cell(page, 2, kPremium)), "closed ") << "nobody can buy it any more";
        page.getAllButton->Click();
        Run(0.5);
        EXPECT_FALSE(IsActive(&page));
        // Claiming everything skips level 3, which needs a video. Nothing else is left then, and
        // the page closes.
        EXPECT_EQ(PassData().normalRewards, (std::vector{1, 2}));
        UIUtil::ClearAllRewardInQueue();
        ui().CloseWindow<ObtainItemsUI>();
    }
    OpenPass();
    // The old pass has ended with nothing left to claim, so opening the page starts the second
    // round.
    EXPECT_EQ(PassData().round, 2);

    ScopedListeners home;  // as the home page does, reads the pass after each reward, which starts the next round
    home.Add(ActionManager::BattlePass::AfterGetReward, [] { GameLogic::BattlePass().GetBattlePass(nullptr); });
    PassData().point = 100;
    // A default DateTime lies in the past, so the pass has ended. The 100 points leave one free
    // reward to claim, which keeps the page open until the press.
    PassData().endTime = DateTime();
    const BattlePassUI& page = OpenPass();
    // The listener reads the pass while this press is still being handled. As its last reward is
    // gone, the next round begins in the middle of the claim, and the page has to cope with that
    // and close.
    Cell(page, 1, kFree).button->Click();
    Run(0.5);
    EXPECT_FALSE(IsActive(&page));
}

TEST_F(BattlePassPage, ShowsTheNextPassIfItBeginsWhileThePageIsOpen) {
    // Only the video reward is left, so the old pass doesn't hold back the next one once its end
    // has come.
    PassData().normalRewards = {1, 2};
    const BattlePassUI& page = OpenPass();
    PassData().endTime = DateTime();
    GameLogic::BattlePass().GetBattlePass(nullptr);  // as the home page does once the energy is full
    Run(0.5);
    EXPECT_EQ(page.head->progressText->text.Get(), "0/100");
    // Level 2 was claimed in the old pass. The open page must drop that mark and show the level as
    // not reached with the new pass's 0 points.
    EXPECT_EQ(VisibleMarks(Cell(page, 2, kFree)), "far ");
}

TEST_F(BattlePassPage, AVideoPaysForTheLevelThatWasPressed) {
    // Each row changes something between the press and the reward of the video. Money is the
    // amount that must still arrive.
    const struct {
        const char* meanwhile;
        std::function<void(const BattlePassUI&)> change;
        int money;
    } rows[] = {
        {"the list was scrolled", [](const BattlePassUI& page) { page.battlePassOSA->JumpTo(6); }, 5},
        {"it was taken", [this](const BattlePassUI&) { PassData().normalRewards = {3}; }, 0},
        {"another pass began",
         [this](const BattlePassUI&) { PassData().endTime = PassData().endTime + TimeSpan::FromDays(27); }, 0},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.meanwhile);
        // The first row claims level 3, which has to be open again for the next press.
        PassData().normalRewards.clear();
        const auto money = career_->Role().money;
        const BattlePassUI& page = OpenPass();
        WatchVideo(Cell(page, 3, kFree).button, [&] { row.change(page); });
        Run(1);
        EXPECT_EQ(career_->Role().money - money, row.money);
        // The window with the obtained items may appear only if something was given.
        EXPECT_EQ(IsScreenOpen<ObtainItemsUI>(), row.money > 0);
        UIUtil::ClearAllRewardInQueue();
        ui().CloseWindow<ObtainItemsUI>();
        Run(1);
    }
}
