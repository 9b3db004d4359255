// The shop's screens on the game's own templates and tables.
#include "../../career/CareerScreensTest.h"
#include "career/progression/GolfShaftManager.h"
#include "career/progression/LuckyWheelManager.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/sim/RoleManager.h"
#include "core/ActionManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfItems.h"
#include "data/save/Account.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"
#include "facade/Training.h"
#include "server/store/LocalStore.h"
#include "services/ActivityManager.h"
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
// Runs the screens against the built-in store, whose sheet is answered by clicks on its own
// buttons. Unlike in ShopTest, the goods of all tables may be granted at any time.
class ShopScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterShopScreens();
        RegisterBallScreens();
        // Set before InitVantorServices and InitPurchase, so that both already find this store.
        SetAppStore(&store_);
        PurchaseManager::Start({.CanGrantGoodsOf = [](PurchaseConfigEnum) { return true; }});
        VantorIAPManager::InitVantorServices();
        PurchaseManager::InitPurchase();
        Run(1);
        // Set last, so that the tests can compare the balance with a round 1000.
        career_->Account().SetDiamond(1000);
    }
    // Undoes SetUp while the base's objects still exist: the global services must not keep a
    // pointer to store_, which is destroyed with the test.
    void TearDown() override {
        PurchaseManager::Start({});
        VantorIAPManager::InitVantorServices();
        SetAppStore(nullptr);
        TheLocalServiceWindows() = LocalServiceWindows();
        CareerScreensTest::TearDown();
    }
    // Returns the screen of the built-in store or of a built-in video, or null while it is closed.
    template <class T>
    static T* FindWindow() {
        return Canvas::Main().Content()->GetNode()->GetInChildren<T>();
    }
    int Diamonds() { return career_->Account().Diamond(); }
    // Clicks Buy or Cancel on the store's sheet. The first wait lets the sheet open, the second
    // lets it close and the goods arrive. A failed ASSERT only leaves this function, and the
    // calling test goes on.
    void AnswerStore(bool buys) {
        Run(0.5);
        auto* const sheet = FindWindow<LocalStoreUI>();
        ASSERT_TRUE(sheet);
        (buys ? sheet->buyBtn : sheet->cancelBtn)->Click();
        Run(1);
        EXPECT_FALSE(FindWindow<LocalStoreUI>());
    }

    LocalStore store_;
};

// Follows one balance through a cancelled payment, a paid one, a purchase with diamonds and one
// that the golfer cannot afford.
TEST_F(ShopScreens, PurchasesChangeTheDiamondBalance) {
    ShopUI& shop = Open<ShopUI>();
    EXPECT_FALSE(shop.golfBall->IsActive()) << "balls are not for sale in college";
    EXPECT_EQ(shop.tenDicsountPec->text.Get(), "10%OFF");
    EXPECT_EQ(shop.shopDiamondItems[1]->price->text.Get(), "$4.99");
    shop.shopDiamondItems[1]->buyBtn->Click();
    AnswerStore(false);
    EXPECT_EQ(Diamonds(), 1000);
    shop.shopDiamondItems[1]->buyBtn->Click();
    AnswerStore(true);
    // The paid item adds 320 to the 1000, which the cancelled attempt left alone.
    EXPECT_EQ(Diamonds(), 1320);

    shop.buyTenBtn->Click();
    shop.buyTenBtn->Click();  // has no effect while the bag is being opened
    Run(1);
    // Ten bags cost 270: 1320 - 270 = 1050. If the second click counted, 780 would be left.
    EXPECT_EQ(Diamonds(), 1050);
    // Less than the price of a single bag, so the purchase must be refused with a tip and without
    // a charge.
    career_->Account().SetDiamond(20);
    shop.buyOneBtn->Click();
    EXPECT_EQ(Diamonds(), 20);
    EXPECT_EQ(NewestTip(), "Not enough: Diamonds.");
}

TEST_F(ShopScreens, DailyOffersSellOutUntilTomorrow) {
    career_->Summary().matchId = ConfMatchEnum::Tier_S;
    // Called before the ids are overwritten, so that the screen shows the rows chosen here and the
    // expected prices hold on any day.
    GameLogic::Game().GetDailyShopData();
    career_->Account().dailyShopData.shopIds = {2008, 2007, 2001};
    career_->Account().dailyShopData.ballShopIds = {3002, 3003};
    ShopUI& shop = Open<ShopUI>();
    ShopDailyItem& dailyOffer = *shop.shopDailyItems[0];
    dailyOffer.buyBtn->Click();
    // The first offer costs 40 diamonds. Its buy button then gives way to the dark one, which only
    // shows a tip.
    EXPECT_EQ(Diamonds(), 960);
    EXPECT_TRUE(IsActive(dailyOffer.darkBtn) && !IsActive(dailyOffer.buyBtn));
    dailyOffer.darkBtn->Click();
    EXPECT_EQ(Diamonds(), 960);
    Run(0.5);
    EXPECT_EQ(NewestTip(), "Sold out. New goods come every day.");

    shop.shopDailyItems[1]->buyBtn->Click();
    EXPECT_EQ(Diamonds(), 960) << "a golfer with full energy must not pay for more";
    Run(0.5);
    EXPECT_EQ(NewestTip(), "Your energy is full already.");

    ShopDailyAdItem& freeBag = *shop.dailyBallBoxAdItem;
    EXPECT_TRUE(IsActive(freeBag.adBtn) && freeBag.redDot->IsActive());
    freeBag.adBtn->Click();  // in this test, videos are skipped and rewarded immediately
    EXPECT_TRUE(IsActive(freeBag.darkBtn) && !freeBag.redDot->IsActive());
    EXPECT_FALSE(GameLogic::Game().IsHaveFreeBallBox());
}

TEST_F(ShopScreens, ReplacingARunningBoostNeedsConfirmation) {
    GameLogic::Game().GetDailyShopData();
    career_->Account().dailyShopData.shopIds = {2014, 2007, 2001};
    RoleData& golfer = career_->Role();
    golfer.money = 2'000'000;
    // A boost of +50% is already running for 10 more rounds, so buying another would overwrite it.
    golfer.luckyBallData = {.LeftCount = 10, .AddRate = 50};
    const ShopUI& shop = Open<ShopUI>();
    const ShopDailyItem& boost = *shop.shopDailyItems[0];
    EXPECT_EQ(boost.itemName->text.Get() + ", " + boost.itemCount->text.Get(), "Exp +50%, Rounds: 30");
    // Cancels first and confirms second. The notice must show 10 rounds left both times, because
    // cancelling changes neither the boost nor the money.
    for (const bool buys : {false, true}) {
        boost.buyBtn->Click();
        Run(1);
        auto* const confirmation = FindScreen<SecondaryConfirmUI>();
        ASSERT_TRUE(confirmation);
        EXPECT_THAT(confirmation->contentText->text.Get(), testing::HasSubstr("Rounds left: 10"));
        EXPECT_EQ(golfer.money, 2'000'000);
        (buys ? confirmation->confirmBtn : confirmation->cancelBtn)->Click();
        Run(1);
    }
    EXPECT_EQ(golfer.money, 500'000);
    // The new boost replaces the old one: 30 rounds are left, not 10 + 30 = 40. The price was
    // 1,500,000.
    EXPECT_EQ(golfer.luckyBallData.LeftCount, 30);
}

TEST_F(ShopScreens, ClosingTheSaleNoticeContinuesTheResultPages) {
    int continuedCount = 0;
    // Counts the calls that lead on to the next result page. The callback is global and this one
    // refers to a local variable, so the previous one is put back at the end of the test.
    const auto previousContinue = std::exchange(ICheckNextPop::OpenNextScreenCallback(), [&] { ++continuedCount; });
    ChooseGiftEventUI& notice = Open<ChooseGiftEventUI>();
    notice.greenButtonMid21->Click();
    // This button only closes the notice; the other one, below, opens the sale as well. Both must
    // continue the pages exactly once, or the player would be stuck or skip a page.
    EXPECT_EQ(continuedCount, 1);
    EXPECT_FALSE(ui().IsPanelShow<ChooseGiftUI>());
    Open<ChooseGiftEventUI>().greenButtonMid22->Click();
    Run(0.5);
    EXPECT_EQ(continuedCount, 2);
    EXPECT_TRUE(ui().IsPanelShow<ChooseGiftUI>() && !IsActive(&notice));
    ICheckNextPop::OpenNextScreenCallback() = previousContinue;
}

TEST_F(ShopScreens, SaleOffersDependOnDateAndClubStars) {
    ChooseGiftUI& sale = Open<ChooseGiftUI>();
    const auto& rows = ConfTable<ConfTriggerShop>().GetList();
    // The offer depends on the calendar day, so the time zone is fixed, and noon keeps the clock
    // away from midnight.
    Clock::SetTimeZone("UTC");
    for (const int day : {1, 2, 3, 4, 5}) {
        Clock::SetUtcTicks(DateTime(2025, 1, day, 12, 0, 0).ticks);
        // The date, written as a number, selects the row by its remainder: 20250101 % 4 = 1, and
        // the five days give rows 1, 2, 3, 0 and 1. The fifth day shows that the cycle starts
        // over.
        EXPECT_EQ(sale.GetNormalConfig()->Id, rows[(20250100 + day) % 4].Id);
    }
    GolfShaftData& club = career_->Account().golfShaft.allShaft.begin()->value;
    // The special offer changes when the club reaches 30 stars: 29 still gives 1101, and 30 gives
    // 1102.
    for (const auto& [stars, id] : {std::pair{29, 1101}, {30, 1102}}) {
        club.starCount2 = stars;
        EXPECT_EQ(sale.GetSpecialConfig()->Id, id);
    }
}

// Walks through the choice of two items out of the special offer, then buys them and checks that
// exactly these arrive.
TEST_F(ShopScreens, ChosenClubFragmentsAreBought) {
    ChooseGiftUI& sale = Open<ChooseGiftUI>();
    const auto pressItem = [&](int item) { sale.chooseGiftUISpecialItemList[item]->chooseGiftUISpecialItem->Click(); };
    const auto savedChoice = [] { return GameLogic::Role().GetTriggerGiftIndexSet(1101); };
    EXPECT_EQ(savedChoice(), (OrderedSet<int>{0, 1}));
    // Two items are chosen already, so a third is refused until one is put back.
    pressItem(4);
    Run(0.5);
    EXPECT_EQ(NewestTip(), "2 is all you can carry. Put one back first.");
    // Puts item 0 back, which leaves only item 1 chosen. The saved choice remains a full pair, so
    // a sale that is left halfway still has a valid one.
    pressItem(0);
    EXPECT_EQ(savedChoice(), (OrderedSet<int>{0, 1})) << "an incomplete choice is not saved";
    sale.buySpecialButton->Click();
    Run(0.5);
    EXPECT_EQ(NewestTip(), "Choose 2 first.");
    pressItem(4);
    // Items 1 and 4 are now chosen; they stand for the fragments 500002 and 500005, which are
    // compared below.
    EXPECT_EQ(savedChoice(), (OrderedSet<int>{1, 4}));
    // A copy from before the purchase, because only the gain of 50 each matters and not what the
    // golfer had.
    const auto chips = career_->Account().golfShaft.shaftChip;
    auto& messages = career_->Role().messageList;
    // The message that announces the sale. Buying must mark it as handled, or it would go on
    // asking for an answer.
    messages.emplace_back().MsgType = MessageType::GIFT_SALE;
    sale.buySpecialButton->Click();
    AnswerStore(true);
    EXPECT_EQ(messages.back().MsgState, MessageState::HANDLED);
    EXPECT_FALSE(IsActive(&sale));
    EXPECT_EQ(career_->Account().golfShaft.shaftChip.Get(500002), chips.Get(500002) + 50);
    EXPECT_EQ(career_->Account().golfShaft.shaftChip.Get(500005), chips.Get(500005) + 50);

    ChooseGiftUI& reopenedSale = Open<ChooseGiftUI>();
    reopenedSale.buyNormalButton->Click();
    // The normal offer is paid with 60 diamonds, from the 1000 that the store purchase above left
    // unchanged.
    EXPECT_EQ(Diamonds(), 940);
}

TEST_F(ShopScreens, PacksCloseAfterPurchase) {
    GrowthPackUI& pack = Open<GrowthPackUI>();
    Run(2);
    EXPECT_TRUE(IsActive(pack.rewardItemList[2]));
    pack.buyBtn->Click();
    AnswerStore(true);
    EXPECT_FALSE(IsActive(&pack) || GameLogic::Game().IsGrowthGiftPackAvailable());

    AdFreeUI& noAds = Open<AdFreeUI>();
    EXPECT_EQ(noAds.priceText->text.Get(), "$4.99");
    noAds.buyBtn->Click();
    AnswerStore(true);
    EXPECT_TRUE(!IsActive(&noAds) && GameLogic::Game().IsAdFree());
    EXPECT_EQ(NewestTip(), "No more breaks. Play on.");
}

TEST_F(ShopScreens, VideoCountsAsWatchedOnlyAtItsEnd) {
    std::string videoEnds;
    const auto play = [&] {
        // Each answer is appended, so a video that answered twice would show up in the text.
        TheLocalServiceWindows().ShowPoster([&](bool watched) { videoEnds += watched ? "watched " : "closed "; });
        Run(4.5);
    };
    play();
    FindWindow<LocalVideoUI>()->closeBtn->Click();
    // The closed video is now 6.5 seconds past its start, beyond the length of a full one, and
    // must not report its end as well.
    Run(2);
    play();
    // After 4.5 seconds the second video is still running, so nothing is added yet; it ends within
    // the next second.
    EXPECT_EQ(videoEnds, "closed ");
    Run(1);
    EXPECT_EQ(videoEnds, "closed watched ");
}

// ── everything that the career sells ──

// Whatever golfers pay for must be of use to them, also once they have everything.
class UsefulGoods : public ShopScreens {
protected:
    void SetUp() override {
        ShopScreens::SetUp();
        ActivityManager::RefreshActivityList(
            {{ActivityID::christmas, TimeUtils::UTCTimeStampByStartup() / 1000 + 86400}});
    }
    void TearDown() override {
        // The list of activities is global, so the event must not reach the next test.
        ActivityManager::RefreshActivityList({});
        ShopScreens::TearDown();
    }

    // With `missing` at 1, each club lacks one fragment for its last step, and the last talent one point.
    void FinishClubsAndTalents(int missing) {
        GolfShaft& clubs = career_->Account().golfShaft;
        const ConfGolfShaftStar& lastStep = ConfTable<ConfGolfShaftStar>().GetList().back();
        for (auto& [id, club] : clubs.allShaft) {
            club.starCount2 = lastStep.Star - missing;
            // With a StuffCost of 20, `missing` at 1 leaves 19 fragments, and at 0 none.
            clubs.shaftChip[club.InfoCfg()->ChipId] = missing * (lastStep.StuffCost - 1);
        }
        RoleData& role = career_->Role();
        const auto& levels = ConfTable<ConfTalentLevelUp>().GetList();
        for (const ConfTalent2& talent : ConfTable<ConfTalent2>().GetList()) role.UnlockTalent(talent.Id);
        for (const ConfTalentLevelUp& level : levels) {
            // Unlocking gave each talent its first level, so only the higher ones are bought here.
            // With `missing`, the very last row is left out; it is recognized by its address in
            // the list.
            if (level.Level > 1 && !(missing && &level == &levels.back())) role.UpgradeTalent(level.TalentId);
        }
        // If the last upgrade needs 3 points, `missing` at 1 gives 2 of them; at 0 the product is
        // 0.
        role.TalentPoint =
            missing * static_cast<int>(RewardUtil::StrToReward(levels.back().UpgradeNeed)->count - missing);
    }
    // Runs `check` for one golfer in several stages of a career. The stages build on each other:
    // only money and diamonds are set anew, so "has everything" keeps the match level of the
    // golfer before it. A new stage must fit into this order, and "retired" comes last because
    // nothing takes the retirement back.
    void ForEachGolfer(const std::function<void()>& check) {
        const std::pair<const char*, std::function<void()>> golfers[] = {
            {"new", [] {}},
            {"tired professional",
             [this] {
                 career_->Summary().matchId = ConfMatchEnum::Tier_B;
                 career_->Role().energy = 170;
             }},
            {"has almost everything",
             [this] {
                 career_->Summary().matchId = ConfMatchEnum::Tier_S;
                 career_->Role().energy = 199;
                 FinishClubsAndTalents(1);
             }},
            {"has everything",
             [this] {
                 FinishClubsAndTalents(0);
                 career_->Role().luckyBallData = {.LeftCount = 99, .AddRate = 100};
             }},
            {"retired", [] { GameLogic::RoleManager::Instance().Retire(); }}};
        const WithoutSaves withoutSaves;
        for (const auto& [name, prepare] : golfers) {
            SCOPED_TRACE(name);
            // Enough for any offer, so that a refusal is about its use and not its price.
            career_->Role().money = 100'000'000;
            career_->Account().SetDiamond(1'000'000);
            prepare();
            check();
        }
    }
    // After `buy`, spends all fragments and talent points that can be spent. None may be left that nothing needs.
    void ExpectNothingIsLost(const std::string& name, const std::function<void()>& buy) {
        SCOPED_TRACE(name);
        // These copies are put back at the end, so the next offer meets the same golfer. Other
        // data, such as the career summary, is not restored, and `buy` should not rely on that.
        const GameData account = career_->Account();
        const RoleData role = career_->Role();
        buy();
        auto& clubs = GameLogic::GolfShaftManager::Instance();
        for (const auto& [id, club] : career_->Account().golfShaft.allShaft) {
            while (clubs.CheckGolfShaftChip(id)) clubs.UpgradeGolfShaft(id, false);
            // Left-over fragments are fine while the club has another step to save for. Once it
            // has none, they would be worthless.
            if (!clubs.NextUpgradeStep(club))
                EXPECT_EQ(career_->Account().golfShaft.shaftChip.Get(club.InfoCfg()->ChipId), 0) << "fragments";
        }
        auto& talents = GameLogic::TalentMgr();
        // Stays true only if each talent is at its highest level after the points have been spent.
        bool hasAllTalents = true;
        for (const ConfTalent2& talent : ConfTable<ConfTalent2>().GetList()) {
            while (talents.AvailableToUpgrade(talent.Id)) talents.UpgradeTalent(talent.Id);
            hasAllTalents &= talents.IsMaxLevel(talent.Id);
        }
        // Left-over points count as lost only when no talent can take them: 3 points pass while
        // one talent is unfinished, and fail when all are complete.
        EXPECT_TRUE(!hasAllTalents || career_->Role().TalentPoint == 0) << career_->Role().TalentPoint << " points";
        career_->Account() = account;
        career_->Role() = role;
    }
};

TEST_F(UsefulGoods, EachOfferOfTheShopIsUsefulOrRefused) {
    // One item of the screen shows all rows in turn through SetData, so rows that are not on offer
    // today are tested too.
    ShopDailyItem& offer = *Open<ShopUI>().shopDailyItems[0];
    ForEachGolfer([&] {
        for (const ConfShop& row : ConfTable<ConfShop>().GetList()) {
            // Rows with this id are paid in the store, and not with money or diamonds, so the
            // comparison of balances below does not apply to them.
            if (!row.GooglePlayId.empty()) continue;
            ExpectNothingIsLost(row.LogStr, [&] {
                // Money and diamonds together in one text: a change in either of them means that
                // the golfer has paid.
                const std::string priceBefore =
                    std::to_string(career_->Role().money) + " " + std::to_string(Diamonds());
                const auto boostBefore = career_->Role().luckyBallData.LeftCount;
                offer.SetData(row);
                offer.buyBtn->Click();
                // Only a running boost brings up this question. It is confirmed, so that the row
                // counts as bought and not as refused.
                if (auto* const warning = FindScreen<SecondaryConfirmUI>()) warning->confirmBtn->Click();
                Run(0.5);
                const bool isRefused =
                    priceBefore == std::to_string(career_->Role().money) + " " + std::to_string(Diamonds());
                // A refusal must tell the reason, and a successful purchase must not show a tip.
                EXPECT_EQ(isRefused, !NewestTip().empty());
                if (isRefused) EXPECT_EQ(career_->Role().luckyBallData.LeftCount, boostBefore);
                // Otherwise this tip would be taken for the answer to the next row.
                Run(3);  // until the tip is gone
            });
        }
    });
}

TEST_F(UsefulGoods, PacksBoxesAndTheWheelBringOnlyWhatIsUseful) {
    using namespace GameLogic;
    ForEachGolfer([&] {
        // Calls the purchase directly, without a screen or a payment. The result lists the goods,
        // and it must not be empty even for a golfer who has everything.
        for (const auto& row : ConfTable<ConfTriggerShop>().GetList())
            ExpectNothingIsLost(row.LogStr, [&] { EXPECT_FALSE(Role().BuyTriggerGift(row.Id).empty()); });
        ExpectNothingIsLost("boxes", [&] {
            std::vector<ItemData> items;
            // An empty text means that the purchase succeeded; otherwise it would hold the reason.
            EXPECT_EQ(Item().BuyShopBox(items, true, false, 1), "");
            EXPECT_GE(items.size(), 20u);
            EXPECT_TRUE(Game().OpenFreeBallBox());
        });
        ExpectNothingIsLost("wheel", [&] {
            auto& wheel = LuckyWheelManager::Instance();
            for (int i = 0; i < 20; ++i) {
                // Both values are set again before each turn, so that the wheel can be played and
                // its milestone reward is due all 20 times. What was won is checked once, after
                // the last turn.
                career_->Role().LuckyWheelPlayTimes = 0;
                career_->Role().LuckyWheelStone = ConfConst::LUCKYWHEEL_MILESTONE_VALUE;
                wheel.TryRefreshAndGet();
                EXPECT_GT(wheel.PlayWheel(), 0);
                EXPECT_TRUE(wheel.GetWheelStoneReward());
            }
        });
    });
}
}  // namespace
