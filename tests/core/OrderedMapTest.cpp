/*
 * Checks that OrderedMap and OrderedSet keep their entries in the order of insertion. Random
 * changes are made to both and to a plain list, and the three are compared at intervals. The last
 * test covers references to entries while the map grows.
 */
#include "core/OrderedMap.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <string>

#include "core/OrderedSet.h"

namespace {
// Makes random changes. The map must always have the same entries in the same order as a plain list.
template <class Value>
void CompareWithPlainList(Value (*makeValue)(int)) {
    OrderedMap<int, Value> map;
    OrderedSet<int> set;
    std::vector<std::pair<int, Value>> plainList;
    // The fixed seed makes a failure repeatable.
    std::mt19937 random(7);
    for (int step = 0; step < 20000; ++step) {
        // Keys run from -100 to 199, few enough that overwriting and removing often hit an
        // existing entry.
        const int key = static_cast<int>(random() % 300) - 100;
        const auto found =
            std::find_if(plainList.begin(), plainList.end(), [&](const auto& entry) { return entry.first == key; });
        // About two steps in three write and the rest remove. A key that exists keeps its place
        // when it is overwritten, but goes to the end if it is added again after a removal.
        if (random() % 3) {
            map[key] = makeValue(step);
            EXPECT_EQ(set.Add(key), found == plainList.end());
            if (found == plainList.end()) {
                plainList.emplace_back(key, makeValue(step));
            } else {
                found->second = makeValue(step);
            }
        } else {
            EXPECT_EQ(map.Remove(key), found != plainList.end());
            EXPECT_EQ(set.Remove(key), found != plainList.end());
            if (found != plainList.end()) plainList.erase(found);
        }
        if (step % 5000 == 4999) {
            // Compares with 0 and not with 1, because -3 % 2 is -1.
            const auto hasOddKey = [](int k, const Value&) { return k % 2 != 0; };
            map.RemoveIf(hasOddKey);
            std::erase_if(plainList, [&](const auto& entry) { return hasOddKey(entry.first, entry.second); });
            // Starting at -101 this loop reaches each odd key, negative ones included, so the set
            // loses the same keys as the map.
            for (int k = -101; k < 300; k += 2) set.Remove(k);
        }
        if (step % 97) continue;
        // Comparing a copy checks copying too, including that lookups work in it.
        const auto copy = map;
        ASSERT_EQ(copy.size(), plainList.size());
        ASSERT_EQ(set.size(), plainList.size());
        std::size_t index = 0;
        for (const auto& [k, value] : copy) {
            ASSERT_EQ(k, plainList[index].first);
            ASSERT_EQ(value, plainList[index].second);
            ASSERT_EQ(set.At(index++), k);
            ASSERT_EQ(*copy.Find(k), value);
        }
    }
}

TEST(OrderedMap, NumbersKeepTheirOrderWhenEntriesChange) {
    CompareWithPlainList<int>([](int step) { return step; });
}

TEST(OrderedMap, TextsKeepTheirOrderWhenEntriesChange) {
    CompareWithPlainList<std::string>([](int step) { return std::to_string(step); });
}

TEST(OrderedMap, ReferencesStayValidWhileTheMapGrowsInALoop) {
    OrderedMap<int, std::string> map{{0, "first"}, {1, "second"}};
    std::string* const firstValue = map.Find(0);
    int rounds = 0;
    for (auto& [key, value] : map) {
        // Key 0 adds 1000 to 1499 and key 1 adds 2000 to 2499, so the map ends with 2 + 1000
        // entries. The reference to value is used after that growth, and the loop must visit only
        // the two entries that were there when it began.
        for (int i = 0; i < 500; ++i) map[1000 * (key + 1) + i] = "later";
        value += "!";
        ++rounds;
    }
    EXPECT_EQ(rounds, 2);
    EXPECT_EQ(map.size(), 1002u);
    EXPECT_EQ(firstValue, map.Find(0));
    EXPECT_EQ(*firstValue, "first!");
}
}  // namespace
