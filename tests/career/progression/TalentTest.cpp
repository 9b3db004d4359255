/*
 * Checks how talents are unlocked, upgraded and turned into bonuses, and how the red dot and the
 * one-time hint follow from them. The tests change the current golfer's points, money or career
 * tier, call the shared managers, and compare the return value with points, tips, log lines and
 * saves. Since those managers outlive a golfer, one test switches golfers repeatedly to show that
 * no bonus is carried over. Steps within a test build on each other, so their order matters.
 */
#include <gmock/gmock.h>

#include <random>

#include "career/Golfer.h"
#include "career/progression/RedDotManager.h"
#include "career/progression/TalentManager.h"
#include "core/ActionManager.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "facade/NewFeatureManager.h"

using GameLogic::TalentManager;
using testing::ElementsAre;

TEST(Talents, NeighbourCellsStayInsideTheGrid) {
    const auto neighbours = [](std::vector<int> cells) { return TalentManager::NeighbourCells(cells); };
    // Cells are numbered from 1 in rows of four, and neighbours are listed as above, below, left,
    // right: 6 - 4, 6 + 4, 6 - 1, 6 + 1.
    EXPECT_THAT(neighbours({6}), ElementsAre(2, 10, 5, 7));
    // 5 starts a row and 8 ends one, so 4 and 9 are not neighbours although their numbers are
    // adjacent.
    EXPECT_THAT(neighbours({5}), ElementsAre(1, 9, 6));
    EXPECT_THAT(neighbours({8}), ElementsAre(4, 12, 7));
    EXPECT_THAT(neighbours({1}), ElementsAre(5, 2));
    EXPECT_THAT(neighbours({2}), ElementsAre(6, 1, 3));
    // For a group, its own cells are left out, and the neighbours of 6 come before those of 7.
    EXPECT_THAT(neighbours({6, 7}), ElementsAre(2, 10, 5, 3, 11, 8));
}

TEST(Talents, UnlockingNeedsUnlockedNeighboursAndPayment) {
    Golfer golfer;
    TalentManager& talents = TalentManager::Instance();
    RoleData& role = golfer.Role();
    struct Case {
        int id;
        bool unlocked;
        const char* tip;
        int remainingPoints;
    };
    // One point less than the price of 10.
    role.TalentPoint = 9;
    EXPECT_FALSE(talents.UnlockTalent(1));
    EXPECT_EQ(golfer.tips.size(), 1u);
    role.TalentPoint = 100;
    // The rows share one golfer, so an unlocked talent counts for the rows after it. Talent 5 is
    // refused at first and accepted once 1 is unlocked. Repeating 1 or asking for the unknown 77
    // fails without a tip.
    for (const Case& c : std::vector<Case>{{5, false, "cs_talent_unlock_need_adjacent", 100},
                                           {1, true, "", 90},
                                           {1, false, "", 90},
                                           {5, true, "", 80},
                                           {6, false, "cs_talent_unlock_need_all_adjacent", 80},
                                           {3, true, "", 80},  // paid for with a video
                                           {2, true, "", 70},
                                           {6, false, "cs_talent_unlock_need_all_adjacent", 70},  // 8 is still locked
                                           {9, false, "cs_talent_unlock_need_adjacent", 70},
                                           {77, false, "", 70}}) {
        SCOPED_TRACE(c.id);
        golfer.tips.clear();
        // Asked before unlocking, which would change the answer. The query must agree with the
        // result but show no tip itself.
        const bool available = talents.AvailableToUnlock(c.id);
        EXPECT_TRUE(golfer.tips.empty());
        EXPECT_EQ(talents.UnlockTalent(c.id), c.unlocked);
        EXPECT_EQ(available, c.unlocked);
        EXPECT_EQ(golfer.tips.empty() ? "" : golfer.tips[0], i18nManager::i18n(c.tip));
        EXPECT_EQ(role.TalentPoint, c.remainingPoints);
    }
    EXPECT_EQ(role.GetTalentExp(1), 40);
    EXPECT_EQ(talents.GetTalentGroupUnlockedStar(talents.GetConfTalentGroupByCode(ConfTalentGroupEnum::Mental)), 1);

    // Without the money, no talent points are taken either.
    role.money = 0;
    // Talent 5 is locked again while 1 stays unlocked and 70 points are left, so money is the only
    // thing lacking.
    role._talentDict.Remove(5);
    golfer.tips.clear();
    EXPECT_FALSE(talents.UnlockTalent(5));
    EXPECT_EQ(golfer.tips.size(), 1u);
    EXPECT_EQ(role.TalentPoint, 70);
}

TEST(Talents, CanBeUpgradedToTheirHighestLevel) {
    Golfer golfer;
    TalentManager& talents = TalentManager::Instance();
    golfer.Role().TalentPoint = 100;
    EXPECT_FALSE(talents.UpgradeTalent(2));
    // Reading the lines also removes them, so the check at the end of this test covers only what
    // follows.
    EXPECT_THAT(golfer.log.TakeLines(), ElementsAre("GOLF: 天赋未解锁不能升级 tid=2"));
    EXPECT_TRUE(talents.UnlockTalent(2));
    EXPECT_FLOAT_EQ(talents.GetEnergyReduceRatio(), 0.25f);
    // The save made by unlocking must not be counted. The upgrade itself has to write its price
    // and the new level in one save.
    golfer.disk->saveCounts.clear();
    EXPECT_TRUE(talents.UpgradeTalent(2));
    EXPECT_EQ(golfer.disk->SaveCount(), 1);
    EXPECT_FLOAT_EQ(talents.GetEnergyReduceRatio(), 0.4f);
    EXPECT_FALSE(talents.IsMaxLevel(2));
    EXPECT_TRUE(talents.UpgradeTalent(2));
    EXPECT_TRUE(talents.IsMaxLevel(2));
    EXPECT_FALSE(talents.AvailableToUpgrade(2));
    EXPECT_FALSE(talents.UpgradeTalent(2));
    // Unlocking and two upgrades cost 60 in total. The refused upgrades before and after them took
    // nothing.
    EXPECT_EQ(golfer.Role().TalentPoint, 100 - 10 - 20 - 30);
    EXPECT_TRUE(talents.UnlockTalent(3));
    EXPECT_TRUE(talents.IsMaxLevel(3));  // it has no rows in the level table
    EXPECT_FALSE(talents.IsNotOneLevel(ConfTable<ConfTalent2>().GetByID(3)));
    EXPECT_TRUE(golfer.log.TakeLines().empty());
}

TEST(Talents, EffectsAreThoseOfTheCurrentGolfer) {
    Golfer golfer;
    TalentManager& talents = TalentManager::Instance();
    const auto effects = [&] {
        std::vector<float> values = {talents.GetEnergyReduceRatio(), talents.GetBattlePassPtAddRatio()};
        for (const auto& [name, id] : EnumList<ConfAbilityEnum>()) {
            values.push_back(static_cast<float>(talents.GetAbilityAddon(static_cast<ConfAbilityEnum>(id))));
        }
        return values;
    };
    // Two ratios and twelve abilities. The vectors compare equal only if their lengths match as
    // well.
    const std::vector<float> noEffects(14, 0.0f);
    // A fixed seed repeats the same sequence in each run, so a failure can be reproduced.
    std::mt19937 random(7);
    for (int round = 0; round < 20; ++round) {
        golfer.AddGolfer();
        // The previous golfer's bonuses must be gone as soon as a new golfer becomes the current
        // one.
        EXPECT_EQ(effects(), noEffects);
        golfer.Role().TalentPoint = 5000;
        for (int i = 0; i < 30; ++i) {
            const int id = static_cast<int>(random() % 9) + 1;
            // Refused calls, such as an upgrade of a locked talent, are a wanted part of the mix,
            // so results are ignored.
            if (random() % 2) {
                talents.UnlockTalent(id);
            } else {
                talents.UpgradeTalent(id);
            }
        }
        const auto currentEffects = effects();
        EXPECT_NE(currentEffects, noEffects);
        // Loading computes the bonuses again from the saved talents. They must equal those kept up
        // to date by the single calls.
        talents.LoadAllTalentEffects();
        EXPECT_EQ(effects(), currentEffects);
    }
}

TEST(Talents, RedDotShowsWhileATalentIsAffordable) {
    Golfer golfer;
    RedDotManager& dots = RedDotManager::Instance();
    EXPECT_FALSE(dots.IsHaveTalentItemRedDot());  // there are no talents in college
    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_B;
    EXPECT_TRUE(dots.IsHaveTalentItemRedDot());  // a video unlocks one
    GameLogic::TalentMgr().UnlockTalent(3);
    EXPECT_FALSE(dots.IsHaveTalentItemRedDot());
    // Ten points pay for one talent, so the dot returns after the video talent is gone.
    golfer.Role().TalentPoint = 10;
    EXPECT_TRUE(dots.IsHaveTalentItemRedDot());

    golfer.log.TakeLines();
    // Without career data the query has to answer no and log one line instead of failing.
    DataManager::Instance().roleMiniData.reset();
    EXPECT_FALSE(dots.IsHaveTalentItemRedDot());
    EXPECT_EQ(golfer.log.TakeLines().size(), 1u);
}

TEST(Talents, HintIsShownOncePerDevice) {
    Golfer golfer;
    NewFeatureManager& features = NewFeatureManager::Instance();
    EXPECT_FALSE(features.IsFeatureTrigged(NewFeatureEnum::TalentSystem));
    features.NewFeatureTrigged(NewFeatureEnum::TalentSystem);
    golfer.AddGolfer();
    EXPECT_TRUE(features.IsFeatureTrigged(NewFeatureEnum::TalentSystem));
    // The mark is kept in the device's preferences and not in a role, which is why the second
    // golfer finds it set.
    EXPECT_EQ(Preferences::GetText("new_TalentSystem"), "1");
}
