/*
 * Tests when the box of a level can be claimed, which takes enough cups and a record without a
 * stored reward value.
 */
#include "league/LGLevels.h"

#include "data/conf/ConfPvpMatches.h"
#include "league/LeagueGame.h"

namespace {
class LevelsTest : public LeagueGame {
protected:
    LevelsTest() {
        // Replaces the real table, so the results depend only on these four levels: three need 10
        // cups, the last needs none.
        SetTable<ConfPvpMatch1vs1>("Id,Level,ReqTrophy\n600001,1,10\n600002,2,10\n600003,3,10\n600004,4,0\n");
        LG::Data().ClearAllCacheData();
    }
    void StoreLevelRecord(int matchId, int cup, std::int64_t reward) {
        proto::UpdateListData lists;
        auto* const record = lists.add_rolematch1v1();
        record->set_id(matchId);
        record->set_matchid(matchId);
        record->set_cup(cup);
        record->set_reward(reward);
        LG::Data().DoRefreshUpdateListData(lists);
    }
};
}  // namespace

TEST_F(LevelsTest, BoxCanBeClaimedOnceAfterEnoughCups) {
    EXPECT_FALSE(LGLevels::IsLevelBoxCanGet(600001));
    EXPECT_TRUE(LGLevels::IsLevelBoxCanGet(600004));  // this level's box needs no cups
    // An id that the table lacks must give false.
    EXPECT_FALSE(LGLevels::IsLevelBoxCanGet(600005));
    // Level 4 needs no cups and would keep the red dot on, so its box is marked as claimed first.
    StoreLevelRecord(600004, 0, 1);
    EXPECT_FALSE(LGLevels::HasMainMatchRedDot());
    StoreLevelRecord(600002, 9, 0);
    EXPECT_FALSE(LGLevels::HasMainMatchRedDot());
    StoreLevelRecord(600002, 10, 0);
    EXPECT_TRUE(LGLevels::HasMainMatchRedDot());
    // The bounds are level numbers, not ids, and both count.
    EXPECT_FALSE(LGLevels::HasClaimableBoxBetween(1, 1));
    EXPECT_TRUE(LGLevels::HasClaimableBoxBetween(2, 4));
    StoreLevelRecord(600002, 10, 1'700'000'000'000);
    EXPECT_FALSE(LGLevels::HasMainMatchRedDot());
}
