// Checks when the clubs' tab shows a red dot.
#include "league/LGClubs.h"

#include <gtest/gtest.h>

#include "data/conf/AutoLoadConf.h"
#include "league/LG.h"

TEST(LGClubs, CanUpgradeOnlyWhenNextStarIsAffordable) {
    AutoLoadConf::LoadAll();
    constexpr int kDriver = 100001, kThreeWood = 100002, kPutter = 100011, kDriverPieces = 303001;
    // Going from star 1 to 2 takes 5 pieces and 50 gold: one less of either fails, and from star 2
    // the same amounts no longer suffice. The pieces in stock are the driver's in each row; they
    // also serve the three wood but not the putter.
    const struct {
        const char* name;
        int club, star, pieces, gold;
        bool canUpgrade;
    } rows[] = {
        {"all of it", kDriver, 1, 5, 50, true},
        {"a piece too few", kDriver, 1, 4, 50, false},
        {"a coin too few", kDriver, 1, 5, 49, false},
        {"the price of the star before", kDriver, 2, 5, 50, false},
        {"pieces of another club", kPutter, 1, 5, 50, false},
        {"a club that nobody strikes with", kThreeWood, 1, 5, 50, true},
        {"at the top", kDriver, 10, 1000, 1'000'000, false},
        {"a club of a later version", 7, 1, 1000, 1'000'000, false},
    };
    for (const auto& row : rows) {
        // Without this, the gold, club or pieces of the previous row could decide the result.
        LG::Data().ClearAllCacheData();
        proto::UpdateData records;
        records.mutable_user()->set_gold(row.gold);
        LG::Data().DoRefreshUpdateData(records);
        proto::UpdateListData lists;
        auto& club = *lists.add_club();
        club.set_id(1);
        club.set_cid(row.club);
        club.set_star(row.star);
        auto& pieces = *lists.add_goods();
        pieces.set_id(1);
        pieces.set_gid(kDriverPieces);
        pieces.set_count(row.pieces);
        LG::Data().DoRefreshUpdateListData(lists);
        EXPECT_EQ(LGClubs::CanUpgradeAnyClub(), row.canUpgrade) << row.name;
    }
    // With no records at all there is no club to upgrade, so the answer must be false.
    LG::Data().ClearAllCacheData();
    EXPECT_FALSE(LGClubs::CanUpgradeAnyClub());
}
