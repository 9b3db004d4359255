/*
 * Tests how ItemManager grants, takes and exchanges what a player owns, and how boxes, boosts,
 * energy and waiting times are priced. Items are written as text, parsed into ItemData lists and
 * passed to the manager, which spreads them over the account's and the golfer's records. The
 * central rule is that an exchange happens completely or not at all: costs, rewards and needed
 * records are checked before anything changes. Refusal tells beforehand whether an item would be
 * useless or partly lost. Events wait for the next frame of MainThreadQueue.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/ItemManager.h"
#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/MissingData.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/save/FastLink.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/Seasons.h"

using GameLogic::ItemManager;
constexpr auto kReason = ItemChangeReason::DevelopTest;

namespace {
// Entries are separated by | and read kind:id:count, so 1:2:5 is 5 diamonds. The kinds used here
// are 1 for resources, 3 goods, 4 clubs, 5 fragments, 6 boosts and 7 balls. For a club the count
// is its upgrade steps; for a boost the middle number is its percentage and the last its rounds.
std::vector<ItemData> ParseItems(const std::string& text) { return RewardUtil::StrToRewardList(text); }

// Everything that the player and the golfer hold, as text, without zeros. Energy and form are given as their difference
// from the full value.
std::string OwnedAmounts() {
    const GameData& account = FastLink::GameData();
    const RoleData& role = FastLink::RoleData();
    std::string text;
    const auto addAmount = [&text](const std::string& name, double count) {
        if (count != 0)
            text += (text.empty() ? "" : " ") + name + "=" + std::to_string(static_cast<std::int64_t>(count));
    };
    // The order of these calls fixes the order of the words in each expected text.
    addAmount("money", static_cast<double>(role.money));
    addAmount("diamonds", FastLink::GameData().Diamond());
    addAmount("energy", role.energy - 200);
    addAmount("status", role.status - 100);
    addAmount("fans", role.prestige);
    addAmount("tp", role.TalentPoint);
    for (const auto& [id, count] : role.goods) addAmount("g" + std::to_string(id), count);
    for (const auto& [id, count] : account.golfShaft.shaftChip) addAmount("c" + std::to_string(id), count);
    for (const auto& [id, points] : role.ballData.balls) addAmount("b" + std::to_string(static_cast<int>(id)), points);
    for (const auto& [id, club] : account.golfShaft.allShaft) {
        // The five clubs that a golfer starts with are left out, so only added ones appear.
        if (id > 5) addAmount("club" + std::to_string(club.shaftId), club.starCount2);
    }
    if (role.luckyBallData.LeftCount)
        addAmount("boost" + std::to_string(role.luckyBallData.AddRate), role.luckyBallData.LeftCount);
    return text;
}
}  // namespace

TEST(ItemManager, EachOperationChangesOnlyTheExpectedAmounts) {
    // Every case gets a fresh golfer. An empty expectedAmounts means that nothing differs from the
    // start, which covers both refused grants and values already at their limit.
    struct Case {
        const char* name;
        const char* grantedItems;  // items that are granted first
        std::function<bool(ItemManager&)> operation;
        bool expectedResult;
        const char* expectedAmounts;
        int writtenFiles;  // number of files written
        int events;        // about resources, energy or goods
    };
    // Returns the operation for a case. The pointer is captured by value because the parameter is
    // gone when the operation runs; the string literals it points to live on.
    const auto cost = [](const char* items) {
        return [items](ItemManager& m) { return m.CostItem(ParseItems(items), kReason); };
    };
    const auto exchange = [](const char* costs, const char* rewards) {
        return [costs, rewards](ItemManager& m) {
            return m.ExchangeItem(ParseItems(costs), ParseItems(rewards), kReason);
        };
    };
    const auto addOne = [](const char* item) {
        return [item](ItemManager& m) { return m.AddOneItem(ParseItems(item)[0], kReason, false, true); };
    };
    // Balls appear as wear points, so three of them are b7005=60. An exchange is refused if its
    // reward would bring nothing, and then the costs stay too: 50 energy at full energy leaves
    // diamonds=10. A boost of equal strength is accepted only if it brings more rounds, so 9
    // replace 3, but 9 don't replace 9. One event can be raised more than once by an operation,
    // which is how the first case reaches 4 with three kinds of event.
    const std::vector<Case> cases = {
        {"one of each kind", "",
         [](ItemManager& m) {
             return !m.AddReward("1:1:5|1:2:6|1:201:7|3:300001:1|4:400011:3|5:500001:2|6:20:5|7:7005:3", kReason, true)
                         .empty();
         },
         true, "money=5 diamonds=6 tp=7 g300001=1 c500001=2 b7005=60 club400011=3 boost20=5", 3, 4},
        {"taking what is held", "1:1:9|1:2:9|3:300001:2|5:500001:3", cost("1:1:9|1:2:1|3:300001:2|5:500001:3"), true,
         "diamonds=8", 2, 3},
        {"one is short", "1:1:9", cost("1:1:9|1:2:1"), false, "money=9", 0, 0},
        {"none of a thing", "3:300001:1", cost("3:300001:0"), false, "g300001=1", 0, 0},
        {"each cost is checked on its own", "3:300001:7", cost("3:300001:5|3:300001:5"), true, "g300001=-3", 1, 2},
        {"a ball is no money", "7:7005:1", cost("7:7005:1"), false, "b7005=20", 0, 0},
        {"fans are no money", "1:4:50", cost("1:4:1"), false, "fans=50", 0, 0},
        {"an exchange", "1:2:10", exchange("1:2:10", "1:1:500|3:300001:1"), true, "money=500 g300001=1", 3, 3},
        {"an exchange that the golfer cannot pay", "1:2:9", exchange("1:2:10", "1:1:500"), false, "diamonds=9", 0, 0},
        {"nothing to receive", "1:2:10", exchange("1:2:10", ""), false, "diamonds=10", 0, 0},
        {"no such kind", "1:2:10", exchange("1:2:10", "9:1:1"), false, "diamonds=10", 0, 0},
        {"a weaker boost", "1:2:10|6:50:3", exchange("1:2:10", "6:20:9"), false, "diamonds=10 boost50=3", 0, 0},
        {"an equal boost starts anew", "1:2:10|6:50:3", exchange("1:2:10", "6:50:9"), true, "boost50=9", 3, 1},
        {"an equal boost that brings no more rounds", "1:2:10|6:50:9", exchange("1:2:10", "6:50:9"), false,
         "diamonds=10 boost50=9", 0, 0},
        {"energy when it is full", "1:2:10", exchange("1:2:10", "1:3:50"), false, "diamonds=10", 0, 0},
        {"a ball without a row", "1:2:10", exchange("1:2:10", "7:1:9"), false, "diamonds=10", 0, 0},
        {"free experience is not given", "", addOne("1:101:50"), true, "", 0, 0},
        {"fragments alone", "", addOne("5:500001:2"), true, "c500001=2", 1, 0},
        {"a ball alone", "", addOne("7:7005:3"), true, "b7005=60", 1, 0},
        {"a club alone", "", addOne("4:400011:3"), true, "club400011=3", 1, 0},
        {"a boost alone", "", addOne("6:20:5"), true, "boost20=5", 2, 0},
        {"money below 0", "1:1:300", addOne("1:1:-500"), true, "money=-200", 2, 1},
        {"energy ends at 200", "", addOne("1:3:50"), true, "", 1, 1},
        {"form ends at 30", "", addOne("1:5:-90"), true, "status=-70", 1, 0},
        {"fans end at 0", "1:4:50", addOne("1:4:-90"), true, "", 1, 0},
        {"talent points end at 0", "1:201:5", addOne("1:201:-9"), true, "", 1, 1},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Golfer golfer;
        // Removes any starting money, so the texts contain just what the case itself brings.
        golfer.Role().money = 0;
        ItemManager& manager = ItemManager::Instance();
        manager.AddReward(c.grantedItems, kReason, true);
        // Delivers the events of the granted items before the listeners exist; otherwise they
        // would be counted for the operation.
        MainThreadQueue::RunFrame();
        golfer.disk->saveCounts.clear();

        int events = 0;
        ScopedListeners listeners;
        listeners.Add(ActionManager::Common::ResoucesChanged, [&] { ++events; });
        listeners.Add(ActionManager::Common::EnergyChanged, [&] { ++events; });
        listeners.Add(ActionManager::Common::GoodsChanged, [&] { ++events; });
        EXPECT_EQ(c.operation(manager), c.expectedResult);
        EXPECT_EQ(OwnedAmounts(), c.expectedAmounts);
        EXPECT_EQ(golfer.disk->SaveCount(), c.writtenFiles);
        EXPECT_EQ(events, 0);  // events are raised in the next frame
        MainThreadQueue::RunFrame();
        EXPECT_EQ(events, c.events);
        // Comparing again after a reload shows that the records on disk agree with those in
        // memory.
        golfer.Reload();
        EXPECT_EQ(OwnedAmounts(), c.expectedAmounts);
    }
}

TEST(ItemManager, MergesDuplicatesWithoutChangingTheGivenList) {
    Golfer golfer;
    // The same good appears twice, with the diamonds in between. The two entries are merged into
    // one of 3, which raises a single event, and the order follows each kind's first appearance:
    // goods, then resources.
    const auto list = ParseItems("3:300001:1|1:2:5|3:300001:2");
    std::vector<int> eventOrder;
    ScopedListeners listeners;
    listeners.Add(ActionManager::Common::GoodsChanged, [&] { eventOrder.push_back(3); });
    listeners.Add(ActionManager::Common::ResoucesChanged, [&] { eventOrder.push_back(1); });
    ItemManager::Instance().AddItem(list, kReason, false);
    MainThreadQueue::RunFrame();
    EXPECT_THAT(eventOrder, testing::ElementsAre(3, 1));
    // The caller's list keeps its 1, so the merging happens on a copy.
    EXPECT_EQ(list[0].count, 1);
    EXPECT_EQ(golfer.Role().goods[300001], 3);
}

TEST(ItemManager, AmountsStopAtTheirLargestValue) {
    Golfer golfer;
    ItemManager& manager = ItemManager::Instance();
    // The first pass reaches the largest value, the second would overflow it.
    for (int i = 0; i < 2; ++i)
        manager.AddReward("1:2:2147483647|3:300001:2147483647|5:500001:2147483647", kReason, true);
    manager.AddMoney(INT64_MAX, true);
    manager.AddMoney(INT64_MAX, true);
    EXPECT_EQ(golfer.Account().Diamond(), INT32_MAX);
    EXPECT_EQ(golfer.Role().goods[300001], INT32_MAX);
    EXPECT_EQ(golfer.Role().money, INT64_MAX);
    // Spent money is added up, and the sum stops at the largest number.
    manager.AddMoney(-5'000'000'000, true);
    manager.AddMoney(-5'000'000'000, true);
    EXPECT_EQ(GameLogic::Achv().GetAchvSaveValue(ConfAchvTriggerEnum::COST_MONEY), INT32_MAX);
}

TEST(ItemManager, NeedsAGolferOnlyForTheGolfersItems) {
    Golfer golfer;
    ItemManager& manager = ItemManager::Instance();
    // Simulates the time when no golfer is loaded. Diamonds and fragments belong to the account
    // and can still be granted.
    DataManager::Instance().roleData.reset();
    DataManager::Instance().roleMiniData.reset();
    manager.AddReward("1:2:50|5:500001:1", kReason, true);
    EXPECT_EQ(golfer.Account().Diamond(), 50);

    golfer.disk->saveCounts.clear();
    // Goods need the golfer's record. The exception must come before the diamonds are taken or, in
    // the next line, before the 5 are granted, so the balance stays at 50 and nothing is written.
    EXPECT_THROW(manager.ExchangeItem(ParseItems("1:2:10"), ParseItems("3:300001:1"), kReason), MissingDataError);
    EXPECT_THROW(manager.AddReward("1:2:5|3:300001:1", kReason, true), MissingDataError);
    EXPECT_EQ(golfer.Account().Diamond(), 50);
    EXPECT_EQ(golfer.disk->SaveCount(), 0);
}

TEST(ItemManager, RefusesToSellAtAnUnreadablePrice) {
    Golfer golfer;
    // One box costs 100; the price of ten can't be read.
    SetTable<ConfShopBox>("Id,BoxId,DiamondEncode,TenDiamondEncode\n1,1,kjboknjkppno,damaged\n");
    // BuyShopBox returns an empty text on success and otherwise the message for the player. The
    // second argument selects ten boxes instead of one.
    ItemManager& manager = ItemManager::Instance();
    manager.AddReward("1:2:150", kReason, true);
    std::vector<ItemData> items;
    // The price is read before anything is paid or opened, so the exception leaves all 150
    // diamonds.
    EXPECT_THROW(manager.BuyShopBox(items, true, false, 1), std::invalid_argument);
    EXPECT_EQ(golfer.Account().Diamond(), 150);

    EXPECT_EQ(manager.BuyShopBox(items, false, false, 1), "");
    EXPECT_EQ(items.size(), 2u);
    EXPECT_EQ(golfer.Account().Diamond(), 50);
    // 50 diamonds are left and the box costs 100, so the answer is the message about missing
    // diamonds.
    EXPECT_EQ(manager.BuyShopBox(items, false, false, 1), manager.GetLackOfStr(RewardUtil::DiamondToData(1)));
    // With the third argument true, the box opens without costing diamonds. An id without a row
    // still fails.
    EXPECT_EQ(manager.BuyShopBox(items, false, true, 1), "");
    EXPECT_EQ(manager.BuyShopBox(items, false, true, 7), i18nManager::i18n("cs_openbox_fail"));
    EXPECT_EQ(golfer.Account().Diamond(), 50);
}

TEST(ItemManager, BoxesContainOneItemOfEachGroup) {
    Golfer golfer;
    const auto items = ItemManager::Instance().OpenBox(1, 3);
    // Three draws from two groups that have weight make six items, ordered draw by draw: money,
    // then the good, and so on.
    ASSERT_EQ(items.size(), 6u);  // the third group has no weight
    for (std::size_t i = 0; i < items.size(); ++i) EXPECT_EQ(items[i].id, i % 2 ? 300001 : 1);
    EXPECT_TRUE(ItemManager::Instance().OpenBox(3, 1).empty());  // nothing to give
    EXPECT_TRUE(ItemManager::Instance().OpenBox(99, 1).empty());
    // OpenBox only draws. Handing the items over is a separate step, which GrantBoxContents
    // includes.
    EXPECT_EQ(golfer.Role().goods.size(), 0u);
}

TEST(ItemManager, RefusesItemsThatTheGolferCannotUse) {
    Golfer golfer;
    ItemManager& manager = ItemManager::Instance();
    // A box leaves out items that the golfer could not receive in full.
    SetTable<ConfBoxReward>("Id,BoxId,Group,Reward,Weight\n1,1,1,1:3:20,1\n2,1,1,3:300001:1,1\n");
    golfer.Role().energy = 170;
    golfer.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    std::string receivedKinds;
    // Energy has id 3 among the resources and is noted as 'e', everything else as 't'.
    for (const ItemData& item : manager.GrantBoxContents(1, 20, kReason)) receivedKinds += item.id == 3 ? 'e' : 't';
    // The first 20 energy raise 170 to 190. Another 20 would pass 200, so from then on each draw
    // gives the good: 19 of the 20.
    EXPECT_EQ(std::ranges::count(receivedKinds, 'e'), 1) << receivedKinds;
    EXPECT_EQ(golfer.Role().goods[300001], 19);
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 190) << "there is no room for twenty more";

    // A new boost replaces the current one, unless the golfer would gain nothing by it.
    const struct {
        int percent, remainingRounds;
        const char *boost, *refusal;
    } rows[] = {{0, 0, "6:20:10", ""},
                {20, 10, "6:50:10", ""},
                {20, 9, "6:20:10", ""},
                {20, 10, "6:20:10", "cs_boost_runs"},
                {20, 25, "6:50:10", "cs_boost_worth_more"},
                {50, 1, "6:20:10", "cs_boost_stronger_runs"}};
    for (const auto& row : rows) {
        golfer.Role().luckyBallData = {.LeftCount = row.remainingRounds, .AddRate = row.percent};
        golfer.Role().money = 5;
        const ItemData boost = ParseItems(row.boost)[0];
        const char* const refusal = Refusal::ReasonKeyIfUseless(boost);
        // A null pointer means no refusal. It is turned into an empty text because EXPECT_STREQ
        // treats null and "" as different.
        EXPECT_STREQ(refusal ? refusal : "", row.refusal);
        // The warning appears whenever a boost is running, whether the new one is accepted or not.
        EXPECT_EQ(Refusal::LossWarning(boost).empty(), row.remainingRounds == 0);
        EXPECT_EQ(manager.ExchangeItem(ParseItems("1:1:5")[0], boost, kReason), !refusal);
        // The exchange must agree with Refusal: a useless boost leaves the 5 money, an accepted
        // one takes it.
        EXPECT_EQ(golfer.Role().money, refusal ? 5 : 0);
        // Without money, two reasons would apply. The one about the boost comes first, so the
        // player isn't sent to earn money for something useless.
        golfer.Role().money = 0;
        if (refusal) EXPECT_EQ(Refusal::ReasonText(ParseItems("1:1:5")[0], boost), i18nManager::i18n(refusal));
    }
}

TEST(ItemManager, BuyingTooMuchEnergyNeedsConfirmation) {
    Golfer golfer;
    const ItemData energyPack = ParseItems("1:3:50")[0];
    // At 150 the whole pack fits. At 195 only 5 of the 50 do, which calls for a warning.
    for (const auto& [energy, usefulEnergy] : std::map<int, int>{{150, 50}, {195, 5}}) {
        golfer.Role().energy = energy;
        EXPECT_EQ(Refusal::LossWarning(energyPack).empty(), usefulEnergy == 50);
        EXPECT_EQ(Refusal::UsableItems({energyPack})[0].count, usefulEnergy);
    }
    golfer.Role().energy = 150;
    EXPECT_EQ(Refusal::UsableItems(ParseItems("1:3:50|1:3:40")).size(), 1u) << "the first part fills the energy";
    std::vector<std::int64_t> counts;
    // There is room for 50: the first 40 fit, then 10 of the second 40. The remaining 30 become
    // diamonds at half their number, placed at the front of the list.
    for (const auto& item : Refusal::ReplaceUnusableWithDiamonds(ParseItems("1:3:40|1:3:40")))
        counts.push_back(item.count);
    EXPECT_THAT(counts, testing::ElementsAre(15, 40, 10)) << "30 energy don't fit and become 15 diamonds";
}

TEST(ItemManager, FragmentsThatNoClubNeedsBecomeDiamonds) {
    const Golfer golfer;
    // The row for a step holds the price of reaching it, so from step 1 the club still needs 20 +
    // 30 fragments, from step 2 just 30, and from step 3 none.
    SetTable<ConfGolfShaftStar>("Id,Star,StuffCost\n1,2,20\n2,3,30\n");
    GolfShaft& clubs = FastLink::GameData().golfShaft;
    GolfShaftData& driver = *clubs.allShaft.Find(1);
    const ItemData fragments = ParseItems("5:500001:10")[0];
    // A fragment too many is worth 4 diamonds. At step 2 with 26 owned, 4 of the 10 still fit
    // under the 30 needed, and the other 6 become 24 diamonds.
    const struct {
        int step, ownedFragments, diamonds, receivedFragments;
    } rows[] = {{1, 0, 0, 10}, {2, 26, 24, 4}, {2, 30, 40, 0}, {3, 0, 40, 0}};
    for (const auto& row : rows) {
        driver.starCount2 = row.step;
        clubs.shaftChip[500001] = row.ownedFragments;
        std::map<int, std::int64_t> received;
        for (const ItemData& item : Refusal::ReplaceUnusableWithDiamonds({fragments})) received[item.id] = item.count;
        // An id that wasn't received reads as 0, since operator[] creates the missing entry.
        EXPECT_EQ(received[2], row.diamonds);
        EXPECT_EQ(received[500001], row.receivedFragments);
        EXPECT_EQ(Refusal::ReasonKeyIfUseless(fragments) == nullptr, row.receivedFragments > 0);
    }
}

TEST(ItemManager, MissingEnergyRaisesItsPriceAndRemainingBoostLowersItsPrice) {
    Golfer golfer;
    ItemManager& manager = ItemManager::Instance();
    const auto price = [&](bool energy) { return DecodeUtilExtension::Decode(manager.GetRecoverDiamond(energy)); };
    // Two missing points of energy cost one diamond, rounded up: 1 missing costs 1, and 200 cost
    // 100. Form costs one diamond for each missing point.
    for (const auto& [energy, diamonds] : std::map<int, int>{{200, 0}, {199, 1}, {0, 100}}) {
        golfer.Role().energy = energy;
        EXPECT_EQ(price(true), diamonds);
    }
    for (const auto& [status, diamonds] : std::map<int, int>{{100, 0}, {99, 1}, {30, 70}}) {
        golfer.Role().status = status;
        EXPECT_EQ(price(false), diamonds);
    }

    const auto encoded = [](int diamonds) { return DecodeUtilExtension::Encode(diamonds); };
    SetTable<ConfExchange>("Id,Diamond,Reward\n2001," + encoded(30) + ",6:20:10\n2002," + encoded(60) +
                           ",6:50:10\n2003," + encoded(100) + ",6:100:10\n");
    int code = 0, id = 0;
    // The price 0 is ambiguous, so the code explains it: -1 if no boost is running, 1 if the
    // strongest one already is.
    EXPECT_EQ(manager.GetUpgardeLuckyBallDiamond(code, id), 0);
    EXPECT_EQ(code, -1);
    golfer.Role().luckyBallData = {.LeftCount = 3, .AddRate = 50};
    // The next stronger boost costs 100. The 3 rounds left of the 10 that cost 60 are worth 18,
    // which leaves 82.
    EXPECT_EQ(manager.GetUpgardeLuckyBallDiamond(code, id), 82);
    EXPECT_EQ(id, 2003);
    golfer.Role().luckyBallData.AddRate = 100;
    EXPECT_EQ(manager.GetUpgardeCheering_Diamond(code, id), 0);
    EXPECT_EQ(code, 1);
}

TEST(ItemManager, SkippingTheSeasonWaitCostsADiamondPerMinute) {
    Golfer golfer;
    const auto price = [] { return DecodeUtilExtension::Decode(GameLogic::MatchCd().GetMatchCdDiamondCost()); };
    EXPECT_EQ(price(), 1);
    // Minutes are rounded down, so 3594 s, just under 60 minutes, cost 59. The price stays between
    // 1 and 200: 500 minutes cost 200, and a wait that ended ten minutes ago is still quoted at 1.
    for (const auto& [seconds, diamonds] : std::map<int, int>{{30, 1}, {3594, 59}, {30000, 200}, {-600, 1}}) {
        golfer.Role().cdTime[18] = TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(seconds);
        EXPECT_EQ(price(), diamonds) << seconds;
    }
    golfer.Role().cdTime[18] = TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(600);
    EXPECT_EQ(GameLogic::MatchCd().ClearMatchCd(false), i18nManager::i18n("cs_lack_diamond"));
    // The wait of 600 s costs exactly these 10 diamonds.
    ItemManager::Instance().AddDiamond(10, kReason, true);
    golfer.disk->saveCounts.clear();
    EXPECT_EQ(GameLogic::MatchCd().ClearMatchCd(false), "");
    // One write is for the account, which pays, and one for the golfer's record, which holds the
    // wait.
    EXPECT_EQ(golfer.disk->SaveCount(), 2);
    golfer.Reload();
    EXPECT_EQ(golfer.Account().Diamond(), 0);
    EXPECT_EQ(golfer.Role().cdTime[18], TimeUtils::UTCNowByStartup());
    // The balance is 0 here, so success shows that the quoted minimum of 1 isn't charged once the
    // wait has ended.
    EXPECT_EQ(GameLogic::MatchCd().ClearMatchCd(false), "");  // the wait is over, so this costs nothing
}
