// Whatever happens after a payment, its goods are granted exactly once.
#include "core/IScreens.h"
#include "core/i18nManager.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "shop/ShopTest.h"

using Strings = std::vector<std::string>;

namespace {
TEST_F(ShopTest, EachProductGrantsItsGoods) {
    const struct {
        const char *product, *scene, *goods;
        int openOrders, popUps;
    } rows[] = {
        {"gems", "career", "60 diamonds", 0, 1},
        {"gems", "loading", "0 diamonds", 1, 0},
        {"gems", "league", "0 diamonds", 1, 0},
        {"noads", "career", "0 diamonds, no ads", 0, 0},
        {"pass", "career", "100 diamonds, pass", 0, 1},
        {"season", "career", "5 diamonds, season", 0, 1},
        {"clubs", "career", "148 diamonds, 13 of 500001", 0, 1},  // the driver needs no more of the 50
        {"growth", "career", "0 diamonds, growth", 0, 1},
        {"odd", "career", "0 diamonds", 1, 0},     // an unknown kind of product
        {"hollow", "career", "0 diamonds", 1, 0},  // a row without goods
        {"league", "career", "0 diamonds", 1, 0},
        {"league", "league", "0 diamonds", 1, 0},  // waits for the server
    };
    const GameData account = golfer_.Account();
    const RoleData role = golfer_.Role();
    for (const auto& row : rows) {
        SCOPED_TRACE(std::string(row.product) + " in " + row.scene);
        golfer_.Account() = account;
        golfer_.Role() = role;
        popUps_ = 0;
        scene_ = row.scene;
        const int openOrders = CountOpenOrders();
        Buy(row.product);
        EXPECT_EQ(DescribeGoods(), row.goods);
        EXPECT_EQ(popUps_, row.popUps);
        EXPECT_EQ(CountOpenOrders() - openOrders, row.openOrders);
    }
    EXPECT_EQ(golfer_.log.TakeLines().size(), 2u);
    EXPECT_EQ(PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, 1), "$0.99");
    EXPECT_EQ(PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, 99), "");
    EXPECT_EQ(PurchaseManager::BattlePassShopConfig()->Id, 1002);
}

TEST_F(ShopTest, UnusablePaidGoodsAreReplacedByDiamonds) {
    SetTable<ConfTriggerShop>("Id,Type,IsPurchase,Price,Reward,GooglePlayId\n2001,2,1,$4.99,1:2:7|1:3:200,growth\n");
    StartProgram();
    golfer_.Role().energy = 180;
    golfer_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    Buy("growth");
    EXPECT_TRUE(GameLogic::Role().IsEnergyFull());
    EXPECT_EQ(golfer_.Account().Diamond(), 7 + 90);
    Buy("season");
    EXPECT_EQ(golfer_.Role().goods[900001], 2);
    ActivityManager::RefreshActivityList({});
    Buy("season");
    EXPECT_EQ(golfer_.Role().goods[900001], 2);
    EXPECT_EQ(golfer_.Account().Diamond(), 7 + 90 + 2 * 5 + 2 * 17);
}

// A payment may come when the pass already has its premium side: after a broken connection, or from another order.
TEST_F(ShopTest, SecondPaidPassCountsForTheNextRound) {
    SetTable<ConfBattlePassReward>("Id,Round,Level,Point\n1,1,1,100\n");
    Buy("pass");
    EXPECT_EQ(golfer_.tips.back(), i18nManager::i18n("cs_battlepass_already_purchase"));
    Buy("pass");
    EXPECT_EQ(golfer_.tips.back(), i18nManager::i18n("cs_battlepass_next_paid"));
    golfer_.Reload();
    for (const bool paid : {true, false}) {
        GameLogic::BattlePass().SetNowBattlePassExpire();
        GameLogic::BattlePass().GetBattlePass(nullptr);
        EXPECT_EQ(golfer_.Account().battlePassData.premiumUnlocked, paid);
    }
}

TEST_F(ShopTest, EachOrderIsGrantedExactlyOnce) {
    TheLocalServiceBehavior().ApplyCommand({"store", "twice"});
    Buy("gems");
    EXPECT_EQ(DescribeGoods(), "60 diamonds");
    EXPECT_EQ(popUps_, 1);
    TheLocalServiceBehavior() = LocalServiceBehavior();

    // An order that was paid in the league is granted to the golfer who plays the career next, even if the clock was
    // changed.
    scene_ = "league";
    Buy("gems");
    Clock::SetUtcTicks(DateTime(2024, 1, 1).ticks);
    StartProgram();
    EXPECT_EQ(CountOpenOrders(), 1);
    golfer_.AddGolfer();
    scene_ = "career";
    Run(61);
    EXPECT_EQ(DescribeGoods(), "120 diamonds");
    EXPECT_EQ(CountOpenOrders(), 0);

    // While a payment is deferred, nothing is granted.
    TheLocalServiceBehavior().ApplyCommand({"store", "later"});
    Buy("gems");
    Run(61);
    EXPECT_EQ(DescribeGoods(), "120 diamonds");
    TheLocalServiceBehavior().ApplyCommand({"store", "paid"});
    Run(61);
    EXPECT_EQ(DescribeGoods(), "180 diamonds");

    // During a career step, the goods are not granted until it ends.
    auto days = CareerStep::DelayEndWhileHeld();  // keeps the step from ending as soon as its thread is done
    CareerStep::Start([] {});
    Buy("gems");
    EXPECT_EQ(CountOpenOrders(), 1);
    days = nullptr;
    CareerStep::Finish();
    Run(1);
    EXPECT_EQ(DescribeGoods(), "240 diamonds");

    TheLocalServiceWindows().AskToBuy = [](const StoreOffer&, const auto& answer) { answer(false); };
    Buy("gems");
    EXPECT_EQ(DescribeGoods(), "240 diamonds");

    const StoreOrder unknown{.id = "1", .state = StoreOrderState::Pending, .cart = {{.productId = "gone"}}};
    EXPECT_TRUE(VantorIAPManager::OnPurchaseProcess()(unknown)) << "its goods have not been granted";
}

// The golfer is deleted while something is bought for them: the next golfer gets it.
TEST_F(ShopTest, GoodsOfADeletedGolferGoToTheNextOne) {
    AdManager::InitAd();
    Run(1);
    std::function<void(bool)> answerPurchase, endVideo;
    TheLocalServiceWindows().AskToBuy = [&](const StoreOffer&, const auto& answer) { answerPurchase = answer; };
    TheLocalServiceWindows().ShowPoster = [&](const auto& answer) { endVideo = answer; };
    int rewards = 0;
    VantorIAPManager::Purchase("season");
    AdManager::ShowRewardAd(VideoId::MATCH_CD, [&] { ++rewards; });
    Run(1);
    const int deletedRoleId = FastLink::RoleId();
    ASSERT_TRUE(DataManager::Instance().DeleteRoleData(deletedRoleId));
    answerPurchase(true);
    endVideo(true);
    Run(61);
    EXPECT_EQ(CountOpenOrders(), 1);
    EXPECT_EQ(rewards, 0);
    EXPECT_EQ(golfer_.Account().Diamond(), 0);

    golfer_.AddGolfer();
    Run(61);
    EXPECT_EQ(DescribeGoods(), "5 diamonds, season");
    EXPECT_EQ(CountOpenOrders(), 0);
    EXPECT_FALSE(DataManager::Instance().ChangeRole(deletedRoleId)) << "the deleted golfer's files came back";
    EXPECT_EQ(golfer_.log.TakeLines().size(), 1u);
}

TEST_F(ShopTest, OnlyPermanentPurchasesAreRestored) {
    Buy("noads");
    Buy("gems");
    *DataManager::Instance().gameData = GameData();
    golfer_.tips.clear();
    StartProgram();
    EXPECT_EQ(DescribeGoods(), "0 diamonds, no ads");
    EXPECT_EQ(golfer_.tips.size(), 1u);
    golfer_.Account().adFreeTime = 0;
    PurchaseManager::Restore();
    Run(1);
    EXPECT_EQ(DescribeGoods(), "0 diamonds, no ads");
}

// The power is cut at every possible step of a purchase.
TEST_F(ShopTest, GoodsAndPaymentsAreEqualAfterAPowerCut) {
    golfer_.Reload();
    for (int step = 0; step < 120; ++step) {
        SCOPED_TRACE(step);
        const int diamondsBefore = golfer_.Account().Diamond();
        const int paid = CountOrders();
        golfer_.disk->stepsUntilPowerCut = step;
        try {
            Buy("gems");  // after the power cut nothing reaches the disk
        } catch (const PowerCut&) {
        }
        golfer_.disk->Restart(step % golfer_.disk->OutcomeCount());
        golfer_.Reload();
        StartProgram();
        Run(61);
        EXPECT_EQ(golfer_.Account().Diamond() - diamondsBefore, 60 * (CountOrders() - paid));
        EXPECT_EQ(CountOpenOrders(), 0);
        golfer_.log.TakeLines();
    }
}

TEST_F(ShopTest, GoodsAndPaymentsAreEqualAfterAFailedWrite) {
    for (int write = 0; write < 12; ++write) {
        SCOPED_TRACE(write);
        const int diamondsBefore = golfer_.Account().Diamond();
        const int paid = CountOrders();
        golfer_.disk->writesUntilFailure = write;
        Buy("gems");
        Run(61);
        golfer_.disk->writesUntilFailure = -1;
        Run(61);
        golfer_.Reload();
        EXPECT_EQ(golfer_.Account().Diamond() - diamondsBefore, 60 * (CountOrders() - paid));
        EXPECT_EQ(CountOpenOrders(), 0);
    }
    EXPECT_GE(CountOrders(), 11);
}

TEST_F(ShopTest, OrderStaysOpenWhileDiskIsFull) {
    scene_ = "loading";
    Buy("season");
    scene_ = "career";
    golfer_.disk->isFull = true;
    Run(125);
    EXPECT_EQ(DescribeGoods(), "0 diamonds");
    EXPECT_FALSE(golfer_.Role().XmasGiftBought);
    EXPECT_EQ(popUps_, 0);
    EXPECT_FALSE(golfer_.tips.empty());
    golfer_.disk->isFull = false;
    Run(61);
    EXPECT_EQ(DescribeGoods(), "5 diamonds, season");
    golfer_.Reload();
    EXPECT_EQ(DescribeGoods(), "5 diamonds, season");
}

TEST_F(ShopTest, LeagueChecksOneOrderAtATime) {
    int shownCount = 0;
    const auto showRewards = [&] { ++shownCount; };
    scene_ = "league";
    Buy("league");
    Buy("league");
    Run(125);  // the store delivers both orders twice more, but only one check is sent
    ASSERT_EQ(sentChecks_.size(), 1u);
    sentChecks_[0].second(0, showRewards);
    sentChecks_[0].second(0, showRewards);  // a repeated reply has no effect
    Run(1);
    EXPECT_EQ(shownCount, 1);
    EXPECT_EQ(CountOpenOrders(), 1);
    ASSERT_EQ(sentChecks_.size(), 2u);
    sentChecks_[1].second(PurchaseManager::kCheckGiftTimeOut, showRewards);  // repeated with the store's next delivery
    EXPECT_EQ(CountOpenOrders(), 1);
    Run(61);
    ASSERT_EQ(sentChecks_.size(), 3u);

    PurchaseManager::OnLeagueLogin();  // the login repeats the check; if the lost reply still arrives, it is ignored
    ASSERT_EQ(sentChecks_.size(), 4u);
    sentChecks_[2].second(0, showRewards);
    EXPECT_EQ(shownCount, 1);
    sentChecks_[3].second(-1, showRewards);  // refused: the order is closed, and nothing is shown
    Run(61);
    EXPECT_EQ(shownCount, 1);
    EXPECT_EQ(CountOpenOrders(), 0);
    EXPECT_EQ(sentChecks_.size(), 4u);

    Buy("league");
    Buy("league2");
    for (const auto& stopWaiting : {&PurchaseManager::InitPurchase, &PurchaseManager::Restore}) {
        const std::string unanswered = sentChecks_.back().first;
        stopWaiting();
        EXPECT_EQ(sentChecks_.back().first, unanswered) << "the reply may still come";
        Run(61);
        stopWaiting();
        EXPECT_NE(sentChecks_.back().first, unanswered);
    }
    ASSERT_EQ(sentChecks_.size(), 7u);
    Run(61);
    sentChecks_[6].second(0, [&] {  // late, and the rewards open the lobby again
        showRewards();
        PurchaseManager::InitPurchase();
    });
    ASSERT_EQ(sentChecks_.size(), 8u);
    sentChecks_[7].second(0, showRewards);
    Run(61);
    EXPECT_EQ(shownCount, 3);
    EXPECT_EQ(CountOpenOrders(), 0);
    EXPECT_EQ(sentChecks_.size(), 8u);
}

TEST_F(ShopTest, UnavailableStoreIsRetried) {
    TheLocalServiceBehavior().ApplyCommand({"store", "down"});
    StartProgram();
    EXPECT_FALSE(PurchaseManager::IsPurchaseInitializedSuccess());
    EXPECT_EQ(PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, 1), "$0.99");
    Run(16);  // the game tries again after 5 and after 10 more seconds
    EXPECT_EQ(golfer_.log.TakeLines().size(), 9u);
    TheLocalServiceBehavior() = LocalServiceBehavior();
    Run(21);
    EXPECT_TRUE(PurchaseManager::IsPurchaseInitializedSuccess());
    Buy("gems");
    EXPECT_EQ(DescribeGoods(), "60 diamonds");
}
}  // namespace
