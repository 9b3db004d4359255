/*
 * Exercises the account-wide side of GameManager: converting old saves, choosing the current
 * golfer, the device id, the review counter, the daily shop and lasting purchases. A local Golfer
 * comes first in each test, because it supplies the account that the manager then reads and
 * changes. Time is simulated: Clock::Advance lets time pass, while Clock::SetUtcTicks moves the
 * device's clock, which the shop does not follow until TimeUtils::Startup runs again.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/GameManager.h"
#include "data/conf/ConfItemEnums.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "facade/Belongings.h"

using GameLogic::GameManager;

// Versions are compared number by number, so "1.2.10" counts as newer than "1.2.8", although a
// text comparison would say the opposite. A version that lacks a part ("1.2"), is empty or can't
// be read counts as old and is converted.
TEST(Account, OldSavesConvertClubStarsToSteps) {
    struct Case {
        const char* version;
        bool upgraded;
    };
    for (const Case& c : std::vector<Case>{{"", true},
                                           {"1.2.7", true},
                                           {"1.2", true},
                                           {"new", true},
                                           {"1.2.8", false},
                                           {"1.2.10", false},
                                           {"2", false}}) {
        SCOPED_TRACE(c.version);
        Golfer golfer;
        Device::Info().version = "1.3.0";
        auto& clubs = golfer.Account().golfShaft.allShaft;
        clubs[1].starCount = 1;
        // The conversion isn't linear: one old star becomes 1 step, three become 15. Club 3
        // already has steps and must keep its 10 in both cases.
        clubs[2].starCount = 3;
        clubs[1].starCount2 = clubs[2].starCount2 = 0;
        clubs[3].starCount2 = 10;
        golfer.Account().gameVersion = c.version;
        GameLogic::Game().CheckVersionUpdate();
        EXPECT_EQ(clubs[1].starCount2, c.upgraded ? 1 : 0);
        EXPECT_EQ(clubs[2].starCount2, c.upgraded ? 15 : 0);
        EXPECT_EQ(clubs[3].starCount2, 10);
        EXPECT_EQ(golfer.disk->SaveCount(), 1);

        golfer.Reload();
        EXPECT_EQ(golfer.Account().golfShaft.allShaft[2].starCount2, c.upgraded ? 15 : 0);
        GameLogic::Game().CheckVersionUpdate();
        // The first call writes once even if nothing was converted. After a reload the second call
        // must write nothing, or every start would cost a save.
        EXPECT_EQ(golfer.disk->SaveCount(), 1);
    }
}

TEST(Account, SelectsAnotherGolferWhenTheLastPlayedIsDeleted) {
    Golfer golfer;
    golfer.AddGolfer();
    golfer.AddGolfer();
    GameManager& game = GameManager::Instance();
    EXPECT_EQ(golfer.Account().lastPlayed, 3);
    game.DeletePlayId(1);
    EXPECT_EQ(golfer.Account().lastPlayed, 2);
    game.DeletePlayId(2);
    game.DeletePlayId(3);
    // Deleting an id that is already gone must do no harm. With no golfer left, lastPlayed is 0.
    game.DeletePlayId(3);
    EXPECT_EQ(golfer.Account().lastPlayed, 0);
    // Ids aren't reused: 1 to 3 are deleted, yet the next one is 4.
    EXPECT_EQ(game.GenerateId(), 4);
}

TEST(Account, TheDeviceKeepsItsId) {
    Golfer golfer;
    DataManager::Instance().gameData.reset();  // the id may be requested before the saves are loaded
    const std::string id = GameLogic::Game().GetUuid();
    // The 4 that opens the third group marks a random (version 4) UUID. The lengths of the groups
    // aren't checked.
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]+-[0-9a-f]+-4[0-9a-f]+-[0-9a-f]+-[0-9a-f]+"));
    EXPECT_EQ(GameLogic::Game().GetUuid(), id);
}

TEST(Account, ReviewIsRequestedAtMostTwice) {
    Golfer golfer;
    GameManager& game = GameManager::Instance();
    // Each pass checks first and then counts one request, so the values stand for zero, one and
    // two requests made so far.
    for (const bool opened : {false, false, true}) {
        EXPECT_EQ(game.HasOpenedReviewRate(), opened);
        game.SaveOpenedReviewRate(1);
    }
}

TEST(Account, MidnightRenewsTheShop) {
    Golfer golfer;
    std::string shop = "Id,Type\n";
    // Ids 1 to 8 get type 2, 9 to 11 type 3, and 12 type 1. There are more rows than offers, so
    // the shop has to choose.
    for (int id = 1; id <= 12; ++id) shop += std::to_string(id) + "," + (id <= 8 ? "2" : id <= 11 ? "3" : "1") + "\n";
    SetTable<ConfShop>(shop);
    GameManager& game = GameManager::Instance();
    // This must be a copy: the shop's data changes at midnight, and the old values are compared
    // with the new ones below.
    const DailyShopData first = *game.GetDailyShopData();
    EXPECT_EQ(first.shopIds.size(), 3u);
    EXPECT_EQ(first.ballShopIds.size(), 2u);

    EXPECT_TRUE(game.IsHaveFreeBallBox());
    const auto items = game.OpenFreeBallBox();
    ASSERT_TRUE(items);
    EXPECT_EQ(items->size(), 4u);  // two draws from each of two groups
    EXPECT_EQ(GameLogic::Ball().GetBallCount(ConfGolfBallEnum::Sand), 2);
    EXPECT_FALSE(game.OpenFreeBallBox());

    game.AddShopLimit(first.shopIds[0], 1, true);
    // True means that the limit is reached. With 2 as the second argument, one purchase leaves
    // room and the second uses it up; with 0 the answer stays false despite two purchases.
    EXPECT_FALSE(game.CheckShopLimit(first.shopIds[0], 2, 1));
    game.AddShopLimit(first.shopIds[0], 1, true);
    EXPECT_TRUE(game.CheckShopLimit(first.shopIds[0], 2, 1));
    EXPECT_FALSE(game.CheckShopLimit(first.shopIds[0], 0, 99));

    // The shop's day ends twelve hours after the start. This stops one second short of it, at
    // 43199 s, and the later step of 2 s passes it.
    Clock::Advance(12 * 3600 - 1);
    Clock::SetUtcTicks(DateTime(2026, 1, 1).ticks);  // the player changes the device's clock, which must have no effect
    EXPECT_EQ(game.GetDailyShopData()->expiredTime, first.expiredTime);
    EXPECT_FALSE(game.IsHaveFreeBallBox());
    EXPECT_TRUE(game.CheckShopLimit(first.shopIds[0], 2, 1));

    Clock::Advance(2);
    EXPECT_TRUE(game.IsHaveFreeBallBox());
    EXPECT_EQ((game.GetDailyShopData()->expiredTime - first.expiredTime).Days(), 1);
    EXPECT_FALSE(game.CheckShopLimit(first.shopIds[0], 2, 1));

    Clock::SetUtcTicks(DateTime(2020, 1, 1).ticks);
    // The next start, after the device's clock was corrected. The shop's day must not last for years.
    TimeUtils::Startup();
    EXPECT_EQ(game.GetDailyShopData()->expiredTime, DateTime(2020, 1, 2));
    SetTable<ConfShop>("Id,Type\n1,3\n");
    // The day that began on 1 January 2020 ends after 86400 s, so one second more makes the shop
    // choose again, now from a table whose only row has type 3. Such rows fill ballShopIds and
    // leave shopIds empty.
    Clock::Advance(86401);
    EXPECT_TRUE(game.GetDailyShopData()->shopIds.empty());
    EXPECT_EQ(game.GetDailyShopData()->ballShopIds.size(), 1u);
}

TEST(Account, PermanentPurchasesDoNotExpire) {
    Golfer golfer;
    GameManager& game = GameManager::Instance();
    EXPECT_FALSE(game.IsAdFree());
    game.SetAdFree();
    EXPECT_TRUE(game.IsAdFree());
    Clock::SetUtcTicks(DateTime(2020, 1, 1).ticks);
    EXPECT_TRUE(game.IsAdFree()) << "the clock was put back";
    game.SetAdNotFree();
    EXPECT_FALSE(game.IsAdFree());
    EXPECT_TRUE(game.IsGrowthGiftPackAvailable());
    game.SaveGrowthGiftPackBuyTime();
    EXPECT_FALSE(game.IsGrowthGiftPackAvailable());
}
