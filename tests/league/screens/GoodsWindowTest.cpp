// Tests the window that sells goods, also when the connection breaks, the player leaves or the server refuses.
#include "data/conf/ConfPvpEnums.h"
#include "league/clubhouse/screens/LGShopUI.h"
#include "league/screens/LGBuyGoodsUI.h"
#include "league/screens/LeagueScreensTest.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
constexpr int kPutterGuideId = static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE);

// Logs in a player with enough money for the purchases below, and keeps in `gold` the balance that
// the tests expect.
class GoodsWindow : public LeagueScreensTest {
protected:
    void SetUp() override {
        LeagueScreensTest::SetUp();
        // A price is a list of type:id:count. The guide lists 1:1 twice, 50 and 25, which the
        // window must add up to 75.
        SetTable<ConfPvpGoods>(
            "Id,Name,Tier,Icon,Price\n300002,ticket,2,ticket_week,\n300005,guide,3,guide,1:1:50|1:2:5|1:1:25\n"
            "300009,gone,1,,3:1:1\n");
        ASSERT_TRUE(LogIn("ann"));
        // The six purchases of the longest test take 450 of the 1000 and 30 of the 100, so none
        // fails for lack of money.
        GrantItems("1:1:1000|1:2:100");
        gold = Gold();
    }
    LGBuyGoodsUI& Open(int goods = kPutterGuideId) {
        if (ui().IsPanelShow<LGBuyGoodsUI>()) ui().HidePanel<LGBuyGoodsUI>();
        ui().ShowPanel<LGBuyGoodsUI>(std::make_shared<LGBuyGoodsUIProperties>(goods));
        RunFor(0.2);
        return *FindScreen<LGBuyGoodsUI>();
    }
    static std::int64_t Gold() { return LG::Data().UpdateData().user().gold(); }
    bool CloseRewards() {
        // Has to be read before the windows are closed, because the result tells whether the
        // rewards were showing.
        const bool wasShown = IsScreenOpen<ObtainItemsUI>();
        ui().Frame()->CloseAllWindows(false);
        RunFor(0.5);
        return wasShown;
    }
    static bool IsOpen() { return ui().IsPanelShow<LGBuyGoodsUI>(); }
    std::int64_t gold = 0;
};
}  // namespace

TEST_F(GoodsWindow, ShowsTotalPriceForQuantity) {
    LGBuyGoodsUI& window = Open();
    const auto shownCosts = [&] {
        std::vector<std::string> texts;
        for (RewardItem* const cell : window.costContent->GetNode()->GetAllInChildren<RewardItem>())
            texts.push_back(cell->countText->text);
        return texts;
    };
    EXPECT_THAT(shownCosts(), testing::ElementsAre("75", "5"));
    // Two presses raise the quantity from 1 to 3: 3 * 75 = 225 and 3 * 5 = 15.
    for (int i = 0; i < 2; ++i) window.plusButton->Click();
    EXPECT_THAT(shownCosts(), testing::ElementsAre("225", "15"));
    // A value beyond the range ends at 99, where plus is disabled. The total of 99 * 75 = 7425 is
    // more than the player was granted.
    window.quantitySlider->onChange.Raise(500);
    EXPECT_EQ(window.quantityText->text, "99");
    EXPECT_FALSE(window.plusButton->interactable);
    window.buyButton->Click();
    EXPECT_TRUE(window.buyButton->interactable) << "too little gold: nothing was sent";
    EXPECT_FALSE(Open(300009).buyButton->interactable) << "clubs are no currency";
}

TEST_F(GoodsWindow, PurchaseNeverBlocksTheNextOne) {
    const struct {
        const char* name;
        std::function<void()> duringRequest;  // happens between the press and the reply
        int purchases;
        bool staysOpen, showsRewards;
    } rows[] = {
        {"answered immediately", [] {}, 1, false, true},
        {"refused", [] {}, 0, true, false},
        {"shown again before the answer", [this] { Open(); }, 1, true, true},
        {"closed from outside", [] { ui().HidePanel<LGBuyGoodsUI>(); }, 1, false, true},
        {"the connection breaks after the purchase",
         [this] {
             // Gives the request time to reach the server but not the delayed reply: the purchase
             // counts, yet no rewards are shown.
             RunFor(0.1);
             connection.BreakAfterFrames(0, true, false);
         },
         1, false, false},
        {"silence",
         [this] {
             server->QueueCommand("mute");
             // Without a reply, the window gives up by itself between 11.5 s and 13.5 s.
             RunFor(11.5);
             EXPECT_TRUE(IsOpen());
             RunFor(2);
             EXPECT_FALSE(IsOpen());
         },
         1, false, false},
        {"another player",
         [this] {
             // Ann's request is on its way when Ben logs in. Her reply must neither show him
             // rewards nor close his window, so 2 s are run, longer than the server's delay. Ann
             // returns at the end because the balance checked below is hers.
             RunFor(0.1);
             LG::Login().GoToLoading();
             ASSERT_TRUE(LogIn("ben"));
             EXPECT_TRUE(Open().buyButton->interactable);
             RunFor(2);
             EXPECT_FALSE(IsScreenOpen<ObtainItemsUI>());
             EXPECT_TRUE(IsOpen());
             LG::Login().GoToLoading();
             ASSERT_TRUE(LogIn("ann"));
         },
         1, false, false},
    };
    for (const auto& [name, duringRequest, purchases, staysOpen, showsRewards] : rows) {
        LGBuyGoodsUI& window = Open();
        // The reply waits for a second, which leaves time for `duringRequest`.
        server->QueueCommand("delay 1");
        // 35 is the id of the purchase request, and -1 is the code it is answered with.
        if (purchases == 0) server->QueueCommand("code 35 -1");
        server->Work();
        window.buyButton->Click();
        // The second press must not buy again: the balance below falls by one price only.
        window.buyButton->Click();
        EXPECT_FALSE(window.closeButton->interactable) << name;
        duringRequest();
        RunFor(8);
        EXPECT_EQ(IsOpen(), staysOpen) << name;
        EXPECT_EQ(CloseRewards(), showsRewards) << name;
        // Lowers the expected balance as it compares, so each row starts from the result of the
        // one before: 1000 becomes 925, and a refusal leaves it at 925.
        EXPECT_EQ(Gold(), gold -= 75 * purchases) << name;
        server->QueueCommand("delay 0");
        RunFor(0.1);
        EXPECT_TRUE(Open().buyButton->interactable) << name;
    }
}
