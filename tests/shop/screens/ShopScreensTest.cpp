// The shop's screens on the game's own templates and tables.
#include "../../career/CareerScreensTest.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/ActionManager.h"
#include "data/save/Account.h"
#include "server/store/LocalStore.h"
#include "shop/PurchaseManager.h"
#include "shop/VantorIAPManager.h"
#include "shop/screens/AdFreeUI.h"
#include "shop/screens/ChooseGiftEventUI.h"
#include "shop/screens/ChooseGiftUI.h"
#include "shop/screens/GrowthPackUI.h"
#include "shop/screens/LocalStoreUI.h"
#include "shop/screens/ShopScreens.h"
#include "shop/screens/ShopUI.h"
#include "ui/common/screens/ObtainItemsUI.h"
#include "ui/common/screens/SecondaryConfirmUI.h"

namespace {
class ShopScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterShopScreens();
        RegisterBallScreens();
        SetStore(&store_);
        PurchaseManager::Start({.IsInScene = [](PurchaseConfigEnum) { return true; }});
        VantorIAPManager::InitVantorServices();
        PurchaseManager::InitPurchase();
        Run(1);
        career_->Account().SetDiamond(1000);
    }
    void TearDown() override {
        PurchaseManager::Start({});
        VantorIAPManager::InitVantorServices();
        SetStore(nullptr);
        TheLocalServiceWindows() = LocalServiceWindows();
        CareerScreensTest::TearDown();
    }
    // Returns the screen of the built-in store or of a built-in video, or null while it is closed.
    template <class T>
    static T* Face() {
        return Canvas::Main().Content()->GetNode()->GetInChildren<T>();
    }
    int Diamonds() { return career_->Account().Diamond(); }
    void Answer(bool buys) {
        Run(0.5);
        auto* const sheet = Face<LocalStoreUI>();
        ASSERT_TRUE(sheet);
        (buys ? sheet->buyBtn : sheet->cancelBtn)->Click();
        Run(1);
        EXPECT_FALSE(Face<LocalStoreUI>());
    }

    LocalStore store_;
};

TEST_F(ShopScreens, PurchasesChangeTheDiamondBalance) {
    ShopUI& shop = Open<ShopUI>();
    EXPECT_FALSE(shop.golfBall->Active()) << "balls are not for sale in college";
    EXPECT_EQ(shop.tenDicsountPec->text.Get(), "10%OFF");
    EXPECT_EQ(shop.shopDiamondItems[1]->price->text.Get(), "$4.99");
    shop.shopDiamondItems[1]->buyBtn->Click();
    Answer(false);
    EXPECT_EQ(Diamonds(), 1000);
    shop.shopDiamondItems[1]->buyBtn->Click();
    Answer(true);
    EXPECT_EQ(Diamonds(), 1320);

    shop.buyTenBtn->Click();
    shop.buyTenBtn->Click();  // has no effect while the bag is being opened
    Run(1);
    EXPECT_EQ(Diamonds(), 1050);
    career_->Account().SetDiamond(20);
    shop.buyOneBtn->Click();
    EXPECT_EQ(Diamonds(), 20);
    EXPECT_EQ(Tip(), "Not enough: Diamonds.");
}

TEST_F(ShopScreens, DailyOffersSellOutUntilTomorrow) {
    career_->Summary().matchId = ConfMatchEnum::Tier_S;
    GameLogic::Game().GetDailyShopData();
    career_->Account().dailyShopData.shopIds = {2008, 2007, 2001};
    career_->Account().dailyShopData.ballShopIds = {3002, 3003};
    ShopUI& shop = Open<ShopUI>();
    ShopDailyItem& once = *shop.shopDailyItems[0];
    once.buyBtn->Click();
    EXPECT_EQ(Diamonds(), 960);
    EXPECT_TRUE(Shown(once.darkBtn) && !Shown(once.buyBtn));
    once.darkBtn->Click();
    EXPECT_EQ(Diamonds(), 960);
    Run(0.5);
    EXPECT_EQ(Tip(), "Sold out until tomorrow.");

    shop.shopDailyItems[1]->buyBtn->Click();
    EXPECT_EQ(Diamonds(), 960) << "a golfer with full energy must not pay for more";
    Run(0.5);
    EXPECT_EQ(Tip(), "Your energy is full already.");

    ShopDailyAdItem& free = *shop.dailyBallBoxAdItem;
    EXPECT_TRUE(Shown(free.adBtn) && free.redDot->Active());
    free.adBtn->Click();  // in this test, videos are skipped and rewarded immediately
    EXPECT_TRUE(Shown(free.darkBtn) && !free.redDot->Active());
    EXPECT_FALSE(GameLogic::Game().IsHaveFreeBallBox());
}

TEST_F(ShopScreens, ReplacingARunningBoostNeedsConfirmation) {
    GameLogic::Game().GetDailyShopData();
    career_->Account().dailyShopData.shopIds = {2014, 2007, 2001};
    RoleData& golfer = career_->Role();
    golfer.money = 2'000'000;
    golfer.luckyBallData = {.LeftCount = 10, .AddRate = 50};
    const ShopUI& shop = Open<ShopUI>();
    const ShopDailyItem& boost = *shop.shopDailyItems[0];
    EXPECT_EQ(boost.itemName->text.Get() + ", " + boost.itemCount->text.Get(), "Exp +50%, Rounds: 30");
    for (const bool buys : {false, true}) {
        boost.buyBtn->Click();
        Run(1);
        auto* const question = Get<SecondaryConfirmUI>();
        ASSERT_TRUE(question);
        EXPECT_THAT(question->contentText->text.Get(), testing::HasSubstr("Rounds left: 10"));
        EXPECT_EQ(golfer.money, 2'000'000);
        (buys ? question->confirmBtn : question->cancelBtn)->Click();
        Run(1);
    }
    EXPECT_EQ(golfer.money, 500'000);
    EXPECT_EQ(golfer.luckyBallData.LeftCount, 30);
}

TEST_F(ShopScreens, ClosingTheSaleNoticeContinuesTheResultPages) {
    int steps = 0;
    const auto before = std::exchange(ICheckNextPop::Continue(), [&] { ++steps; });
    ChooseGiftEventUI& notice = Open<ChooseGiftEventUI>();
    notice.greenButtonMid21->Click();
    EXPECT_EQ(steps, 1);
    EXPECT_FALSE(ui().IsPanelShow<ChooseGiftUI>());
    Open<ChooseGiftEventUI>().greenButtonMid22->Click();
    Run(0.5);
    EXPECT_EQ(steps, 2);
    EXPECT_TRUE(ui().IsPanelShow<ChooseGiftUI>() && !Shown(&notice));
    ICheckNextPop::Continue() = before;
}

TEST_F(ShopScreens, SaleOffersDependOnDateAndClubStars) {
    ChooseGiftUI& sale = Open<ChooseGiftUI>();
    const auto& rows = ConfTable<ConfTriggerShop>().GetList();
    for (const int day : {1, 2, 3, 4, 5}) {
        Clock::SetUtcTicks(DateTime(2025, 1, day, 12, 0, 0).ticks);
        EXPECT_EQ(sale.GetNormalConfig()->Id, rows[(20250100 + day) % 4].Id);
    }
    GolfShaftData& club = career_->Account().golfShaft.allShaft.begin()->value;
    for (const auto& [stars, id] : {std::pair{29, 1101}, {30, 1102}}) {
        club.starCount2 = stars;
        EXPECT_EQ(sale.GetSpecialConfig()->Id, id);
    }
}

TEST_F(ShopScreens, TheChosenClubsAreBought) {
    ChooseGiftUI& sale = Open<ChooseGiftUI>();
    const auto press = [&](int item) { sale.chooseGiftUISpecialItemList[item]->chooseGiftUISpecialItem->Click(); };
    const auto saved = [] { return GameLogic::Role().GetTriggerGiftIndexSet(1101); };
    EXPECT_EQ(saved(), (OrderedSet<int>{0, 1}));
    press(4);
    Run(0.5);
    EXPECT_EQ(Tip(), "2 is all you can carry. Put one back first.");
    press(0);
    EXPECT_EQ(saved(), (OrderedSet<int>{0, 1})) << "an incomplete choice is not saved";
    sale.buySpecialButton->Click();
    Run(0.5);
    EXPECT_EQ(Tip(), "Choose 2 first.");
    press(4);
    EXPECT_EQ(saved(), (OrderedSet<int>{1, 4}));
    const auto chips = career_->Account().golfShaft.shaftChip;
    auto& messages = career_->Role().messageList;
    messages.emplace_back().MsgType = MessageType::GIFT_SALE;
    sale.buySpecialButton->Click();
    Answer(true);
    EXPECT_EQ(messages.back().MsgState, MessageState::HANDLED);
    EXPECT_FALSE(Shown(&sale));
    EXPECT_EQ(career_->Account().golfShaft.shaftChip.Get(500002), chips.Get(500002) + 50);
    EXPECT_EQ(career_->Account().golfShaft.shaftChip.Get(500005), chips.Get(500005) + 50);

    ChooseGiftUI& again = Open<ChooseGiftUI>();
    again.buyNormalButton->Click();
    EXPECT_EQ(Diamonds(), 940);
}

TEST_F(ShopScreens, PacksCloseWhenTheyAreBought) {
    GrowthPackUI& pack = Open<GrowthPackUI>();
    Run(2);
    EXPECT_TRUE(Shown(pack.rewardItemList[2]));
    pack.buyBtn->Click();
    Answer(true);
    EXPECT_FALSE(Shown(&pack) || GameLogic::Game().IsGrowthGiftPackAvailable());

    AdFreeUI& noAds = Open<AdFreeUI>();
    EXPECT_EQ(noAds.priceText->text.Get(), "$4.99");
    noAds.buyBtn->Click();
    Answer(true);
    EXPECT_TRUE(!Shown(&noAds) && GameLogic::Game().IsAdFree());
    EXPECT_EQ(Tip(), "No more breaks. Play on.");
}

TEST_F(ShopScreens, VideoCountsAsWatchedOnlyAtItsEnd) {
    std::string ends;
    const auto play = [&] {
        TheLocalServiceWindows().ShowPoster([&](bool watched) { ends += watched ? "watched " : "closed "; });
        Run(4.5);
    };
    play();
    Face<LocalVideoUI>()->closeBtn->Click();
    Run(2);
    play();
    EXPECT_EQ(ends, "closed ");
    Run(1);
    EXPECT_EQ(ends, "closed watched ");
}
}  // namespace
