// The seasonal tree: why a lamp, a task or an offer can be refused, and what happens when the season ends.
#include "../../CareerScreensTest.h"
#include "career/progression/screens/ChristmasExchangeUI.h"
#include "career/progression/screens/ChristmasItem.h"
#include "career/progression/screens/ChristmasTaskUI.h"
#include "career/progression/screens/ChristmasTreeUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfItemEnums.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
// Checks the seasonal tree and its task and exchange windows while the state behind them changes.
// The fixture registers the screens and gives ActivityManager a season with 30 days left. The
// tests open a window, change the role data, a config table, the clock or the season's end, and
// then click or raise the one-second update. What counts afterwards is the newest tip, the candy
// or sock balance, and which windows are still active.
class SeasonalTreePage : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        SetSeasonDays(30);
    }
    void TearDown() override {
        // The activity list is set through a static call and is not a member of the fixture, so it
        // is emptied here to keep this season out of later tests.
        ActivityManager::RefreshActivityList({});
        CareerScreensTest::TearDown();
    }
    // The end is given in seconds, so the millisecond timestamp is divided by 1000 first. 30 days
    // puts the end 2,592,000 seconds ahead, and -1 puts it 86,400 seconds in the past. The call
    // passes a whole new list with this one activity.
    static void SetSeasonDays(int days) {
        ActivityManager::RefreshActivityList(
            {{ActivityID::christmas, TimeUtils::UTCTimeStampByStartup() / 1000 + days * 86400}});
    }
    void SetCandy(int count) { career_->Role().goods[static_cast<int>(ConfGoodsEnum::XMAS_CANDY)] = count; }
    int Candy() { return career_->Role().goods[static_cast<int>(ConfGoodsEnum::XMAS_CANDY)]; }
};
}  // namespace

TEST_F(SeasonalTreePage, RefusedLampCostsNothingAndShowsATip) {
    const struct {
        const char* name;
        std::function<void()> prepare;
        const char* tip;
        // A refusal the player can do something about, or that is simply for today, leaves the
        // page open. A missing table row or a finished season closes it.
        bool staysOpen;
    } rows[] = {
        {"no candy", [this] { SetCandy(0); }, "More of these, please: Candy.", true},
        {"all lit", [this] { career_->Role().XmasLightTodayTreeCount = 13; },
         "All thirteen are on. The fuse says thank you.", true},
        {"a lamp without a row", [] { SetTable<ConfXmasRewardPool>("Id,Day\n2,2\n"); }, "This lamp has lost its bulb.",
         false},
        {"the season is over", [] { SetSeasonDays(-1); }, "The tree has gone back to the forest.", false},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        // The loop resets the season, the lamps and the candy, but not the reward table replaced
        // by the third row. A row added after that one cannot count on the full table.
        SetSeasonDays(30);
        const ChristmasTreeUI& page = Open<ChristmasTreeUI>();
        career_->Role().XmasLightTodayTreeCount = 0;
        SetCandy(5);
        // Runs after the page has been opened, so the click must judge the current role data,
        // table and season, not what was drawn.
        row.prepare();
        // Read after prepare(), because the first row takes the candy away: it compares 0 with 0,
        // the others 5 with 5.
        const int candy = Candy();
        page.chargeOnceButton->Click();
        Run(0.5);
        EXPECT_EQ(NewestTip(), row.tip);
        EXPECT_EQ(Candy(), candy);
        EXPECT_EQ(IsActive(&page), row.staysOpen);
        Run(3);
    }
}

// The state may have changed since the row was drawn.
TEST_F(SeasonalTreePage, OutdatedRowCannotClaimATask) {
    auto& tasks = career_->Role().XmasTodayFinisedTasks;
    const struct {
        const char* name;
        std::function<void()> meanwhile;
        const char* tip;  // empty: the reward is claimed
    } rows[] = {
        {"nothing", [] {}, ""},
        {"claimed", [&] { tasks[1] = true; }, "Once a day."},
        {"a new day", [&] { tasks.clear(); }, "Not finished yet."},
        {"the season is over", [] { SetSeasonDays(-1); }, "The tree has gone back to the forest."},
        {"its row is gone", [] { SetTable<ConfXmasTask>("Id,Reward\n2,3:900001:5\n"); },
         "Somebody has taken this note down."},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        SetSeasonDays(30);
        tasks.clear();
        // An entry with false is a finished task whose reward is waiting, true is a claimed one,
        // and no entry means not finished. The rows below move task 1 between these three.
        tasks[1] = false;
        SetCandy(0);
        ui().OpenWindow<ChristmasTaskUI>();
        Run(0.5);
        // Fetched before the change, so that the click lands on the row exactly as it was drawn.
        const Button* const claim = FindScreen<ChristmasTaskUI>()->christmasTaskItemList[0]->getBtn;
        row.meanwhile();
        const_cast<Button*>(claim)->Click();
        Run(0.5);
        // The candy starts at 0, so the balance is the reward itself: 3 when the tip is empty, and
        // nothing when the claim is refused.
        EXPECT_EQ(Candy(), *row.tip ? 0 : 3);
        if (*row.tip) EXPECT_EQ(NewestTip(), row.tip);
        // Drops the queued rewards before closing their window, so that none is left over for the
        // next row.
        UIUtil::ClearAllRewardInQueue();
        ui().CloseWindow<ObtainItemsUI>();
        ui().CloseWindow<ChristmasTaskUI>();
        Run(3);
    }
}

TEST_F(SeasonalTreePage, ClosesWithItsWindowsWhenTheSeasonEnds) {
    // The first way moves the clock by 12 hours while the listed end stays where it was. The
    // second leaves the clock alone and moves the end into the past.
    const std::function<void()> ends[] = {[] { Clock::Advance(12 * 3600); }, [] { SetSeasonDays(-1); }};
    AudioManager::Instance().SetBgmSet(true);
    for (const auto& end : ends) {
        const ChristmasTreeUI& page = Open<ChristmasTreeUI>();
        ui().OpenWindow<ChristmasExchangeUI>();
        Run(0.5);
        // An update with nothing changed must leave the page open. This ties the closing below to
        // end().
        ActionManager::Update::OnSecondUpdate.Raise();
        EXPECT_TRUE(IsActive(&page));
        end();
        ActionManager::Update::OnSecondUpdate.Raise();
        Run(0.5);
        EXPECT_FALSE(IsActive(&page));
        EXPECT_FALSE(IsScreenOpen<ChristmasExchangeUI>());
        // Two windows close together, yet the main music may resume only once.
        EXPECT_EQ(std::ranges::count(log.TakeLines(LogLevel::Information), "GOLF: ResumeLastBgm:MainBgm"), 1);
    }
}

TEST_F(SeasonalTreePage, OffersAreUpdatedAfterSocksAreSpent) {
    career_->Role().goods[static_cast<int>(ConfGoodsEnum::XMAS_SOCK)] = 40;
    ui().OpenWindow<ChristmasExchangeUI>();
    Run(0.5);
    const auto countAvailableOffers = [] {
        int count = 0;
        for (const ListRow* row : FindScreen<ChristmasExchangeUI>()->christmasExchangeItemList->VisibleRows()) {
            // The bool adds 1 for a row whose button is switched on and 0 for the others.
            count += row->root->Get<ChristmasItem>()->getBtn->GetNode()->IsActiveSelf();
        }
        return count;
    };
    EXPECT_EQ(countAvailableOffers(), 5);
    // This offer costs 25 socks, as 40 - 25 = 15. Nothing runs between the click and the second
    // count, so the rows must be updated within the click itself.
    FindScreen<ChristmasExchangeUI>()
        ->christmasExchangeItemList->FindLiveRow(3)
        ->root->Get<ChristmasItem>()
        ->getBtn->Click();
    EXPECT_TRUE(std::ranges::count(BuglyLogManager::Trail(), "ChristmasExchangeItem#OnClickGetBtn"));
    EXPECT_EQ(countAvailableOffers(), 3);  // 15 socks are left
}
