// Checks the tip for a press on a reward of the league pass.
#include <gtest/gtest.h>

#include "career/SmallTables.h"
#include "league/LGBattlePassManager.h"

TEST(PassClaim, TipExplainsWhyRewardCannotBeClaimed) {
    // Levels 1 to 3 need 100, 250 and 450 points. Only level 1 has a normal reward; the other two
    // leave Reward1 empty.
    SetTable<ConfPvpBattlePassReward>(
        "Id,Round,Level,Point,Reward1,Reward2\n1,1,1,100,1:1:1,1:1:2\n2,1,2,250,,1:1:2\n3,1,3,450,,1:1:2\n");
    struct Case {
        int points, normal, premium;
        bool unlocked;
        int level;
        bool onPremium;
        const char* expectedTip;
    };
    // 300 points reach level 2 but not level 3, which is why the locked premium rewards of these
    // two levels give different tips. `normal` and `premium` say how far rewards were already
    // claimed: with 2, the premium reward of level 2 is taken.
    const Case cases[] = {
        {300, 0, 0, false, 1, false, ""},
        {300, 1, 0, false, 1, false, "claim_claimed"},
        {50, 0, 0, false, 1, false, "claim_level"},
        {300, 0, 0, false, 2, false, "no_reward"},
        {300, 0, 0, false, 9, true, "no_reward"},
        {300, 0, 0, false, 2, true, "claim_premium"},
        {300, 0, 0, false, 3, true, "claim_premium_level"},
        {300, 0, 0, true, 2, true, ""},
        {300, 0, 2, true, 2, true, "claim_claimed"},
        {900, 0, 4, true, 3, true, ""},  // level 5 is beyond the table, where the last reward is granted again
        {900, 0, 5, true, 3, true, "claim_claimed"},
    };
    for (const auto& [points, normal, premium, unlocked, level, onPremium, expectedTip] : cases) {
        proto::BattlePass data;
        data.set_round(1);
        data.set_point(points);
        data.set_normalreward(normal);
        data.set_premiumreward(premium);
        data.set_premiumunlock(unlocked);
        data.set_endtime(1000);
        const std::string key = LGBattlePassManager::GetClaimTipKey({data, 0}, level, onPremium, false);
        // An empty expected tip means that the reward can be claimed, and then the key has no
        // prefix either.
        EXPECT_EQ(key, *expectedTip ? std::string("cs_lg_battlepass_") + expectedTip : "") << points << " " << level;
        // At exactly the end time the pass has expired, and this tip takes precedence over the
        // result of every case above.
        EXPECT_EQ(LGBattlePassManager::GetClaimTipKey({data, 1000}, level, onPremium, false),
                  "cs_lg_battlepass_claim_expired");
    }
}
