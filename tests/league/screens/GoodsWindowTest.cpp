// Tests the window that sells goods, also when the connection breaks, the player leaves or the server refuses.
#include "league/clubhouse/screens/LGShopUI.h"
#include "league/screens/LGBuyGoodsUI.h"
#include "league/screens/LeagueScreensTest.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
constexpr int kGuide = static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE);

class GoodsWindow : public LeagueScreensTest {
protected:
    void SetUp() override {
        LeagueScreensTest::SetUp();
        SetTable<ConfPvpGoods>(
            "Id,Name,Tier,Icon,Price\n300002,ticket,2,ticket_week,\n300005,guide,3,guide,1:1:50|1:2:5|1:1:25\n"
            "300009,gone,1,,3:1:1\n");
        ASSERT_TRUE(Enter("ann"));
        Give("1:1:1000|1:2:100");
        gold = Gold();
    }
    LGBuyGoodsUI& Open(int goods = kGuide) {
        if (ui().IsPanelShow<LGBuyGoodsUI>()) ui().HidePanel<LGBuyGoodsUI>();
        ui().ShowPanel<LGBuyGoodsUI>(std::make_shared<LGBuyGoodsUIProperties>(goods));
        Pass(0.2);
        return *Get<LGBuyGoodsUI>();
    }
    static std::int64_t Gold() { return LG::Data().UpdateData().user().gold(); }
    bool CloseRewards() {
        const bool shown = Seen<ObtainItemsUI>();
        ui().Frame()->CloseAllWindows(false);
        Pass(0.5);
        return shown;
    }
    static bool IsOpen() { return ui().IsPanelShow<LGBuyGoodsUI>(); }
    std::int64_t gold = 0;
};
}  // namespace

TEST_F(GoodsWindow, AddsUpItsPrice) {
    LGBuyGoodsUI& window = Open();
    const auto costs = [&] {
        std::vector<std::string> texts;
        for (RewardItem* const cell : window.costContent->GetNode()->GetAllInChildren<RewardItem>())
            texts.push_back(cell->countText->text);
        return texts;
    };
    EXPECT_THAT(costs(), testing::ElementsAre("75", "5"));
    for (int i = 0; i < 2; ++i) window.plusButton->Click();
    EXPECT_THAT(costs(), testing::ElementsAre("225", "15"));
    window.quantitySlider->onChange.Raise(500);
    EXPECT_EQ(window.quantityText->text, "99");
    EXPECT_FALSE(window.plusButton->interactable);
    window.buyButton->Click();
    EXPECT_TRUE(window.buyButton->interactable) << "too little gold: nothing was sent";
    EXPECT_FALSE(Open(300009).buyButton->interactable) << "clubs are no currency";
}

TEST_F(GoodsWindow, WindowWorksAgainHoweverAPurchaseEnds) {
    const struct {
        const char* name;
        std::function<void()> meanwhile;  // happens between the press and the reply
        int paid;
        bool open, rewards;
    } rows[] = {
        {"answered immediately", [] {}, 1, false, true},
        {"refused", [] {}, 0, true, false},
        {"shown again before the answer", [this] { Open(); }, 1, true, true},
        {"closed from outside", [] { ui().HidePanel<LGBuyGoodsUI>(); }, 1, false, true},
        {"the connection breaks after the purchase",
         [this] {
             Pass(0.1);
             line.BreakAfter(0, true, false);
         },
         1, false, false},
        {"silence",
         [this] {
             server->QueueCommand("mute");
             Pass(11.5);
             EXPECT_TRUE(IsOpen());
             Pass(2);
             EXPECT_FALSE(IsOpen());
         },
         1, false, false},
        {"another player",
         [this] {
             Pass(0.1);
             LG::Login().GoToLoading();
             ASSERT_TRUE(Enter("ben"));
             EXPECT_TRUE(Open().buyButton->interactable);
             Pass(2);
             EXPECT_FALSE(Seen<ObtainItemsUI>());
             EXPECT_TRUE(IsOpen());
             LG::Login().GoToLoading();
             ASSERT_TRUE(Enter("ann"));
         },
         1, false, false},
    };
    for (const auto& [name, meanwhile, paid, open, rewards] : rows) {
        LGBuyGoodsUI& window = Open();
        server->QueueCommand("delay 1");
        if (paid == 0) server->QueueCommand("code 35 -1");
        server->Work();
        window.buyButton->Click();
        window.buyButton->Click();
        EXPECT_FALSE(window.closeButton->interactable) << name;
        meanwhile();
        Pass(8);
        EXPECT_EQ(IsOpen(), open) << name;
        EXPECT_EQ(CloseRewards(), rewards) << name;
        EXPECT_EQ(Gold(), gold -= 75 * paid) << name;
        server->QueueCommand("delay 0");
        Pass(0.1);
        EXPECT_TRUE(Open().buyButton->interactable) << name;
    }
}
