/*
 * Checks the weighted random choice of a bucket: the share of each item, and how many random
 * numbers a call uses up. Both rest on the shared RandUtil generator, which is seeded first
 * wherever its numbers matter.
 */
#include "core/XShakeBucket.h"

#include <gtest/gtest.h>

#include <map>
#include <string>

TEST(XShakeBucket, ItemsAreDrawnInProportionToTheirWeight) {
    RandUtil::SeedAll(5);
    XShakeBucket<std::string> bucket;
    // Items without a positive weight are not even stored, so the count below is 2.
    bucket.AddItem(0, "never");
    bucket.AddItem(-5, "never");
    bucket.AddItem(1, "A");
    bucket.AddItem(3, "B");
    EXPECT_EQ(bucket.GetCount(), 2);

    std::map<std::string, int> drawn;
    for (int i = 0; i < 40'000; ++i) ++drawn[bucket.GetOne()];
    EXPECT_EQ(drawn.size(), 2u);
    // A has 1 of 4 weight units, so 10,000 draws are expected; the standard deviation is about 87.
    EXPECT_NEAR(drawn["A"], 10'000, 500);
}

TEST(XShakeBucket, PicksDifferentItemsWithAFixedNumberOfDraws) {
    // Takes the number that follows the work, then replays the seed; the position of that number
    // is the count of draws used.
    const auto countDraws = [](const auto& work) {
        RandUtil::SeedAll(5);
        work();
        const std::uint64_t next = RandUtil::seed.Next();
        RandUtil::SeedAll(5);
        for (int count = 0; count < 10; ++count) {
            if (RandUtil::seed.Next() == next) return count;
        }
        return -1;
    };
    XShakeBucket<int> bucket;
    EXPECT_EQ(countDraws([&] { EXPECT_EQ(bucket.GetOne(), 0); }), 0);
    // Even an empty bucket uses one draw per requested item.
    EXPECT_EQ(countDraws([&] { EXPECT_TRUE(bucket.GetN(3).empty()); }), 3);

    bucket.AddItem(1, 7);
    EXPECT_EQ(countDraws([&] { EXPECT_EQ(bucket.GetOne(), 7); }), 0);  // a total weight of 1 needs no random number

    bucket.AddItem(2, 8);
    bucket.AddItem(1, 7);
    // Asking for more than there is gives each entry once.
    auto items = bucket.GetN(5);
    std::sort(items.begin(), items.end());
    EXPECT_EQ(items, (std::vector{7, 7, 8}));

    // Removes one of the two entries of 7, not both.
    bucket.RemoveItem(7);
    EXPECT_EQ(bucket.GetCount(), 2);
    bucket.RemoveItem(7);
    EXPECT_EQ(bucket.GetOne(), 8);
}
