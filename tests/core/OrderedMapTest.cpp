#include "core/OrderedMap.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <string>

#include "core/OrderedSet.h"

namespace {
// Makes random changes. The map must always have the same entries in the same order as a plain list.
template <class Value>
void CompareWithPlainList(Value (*make)(int)) {
    OrderedMap<int, Value> map;
    OrderedSet<int> set;
    std::vector<std::pair<int, Value>> plain;
    std::mt19937 random(7);
    for (int step = 0; step < 20000; ++step) {
        const int key = static_cast<int>(random() % 300) - 100;
        const auto found =
            std::find_if(plain.begin(), plain.end(), [&](const auto& entry) { return entry.first == key; });
        if (random() % 3) {
            map[key] = make(step);
            EXPECT_EQ(set.Add(key), found == plain.end());
            if (found == plain.end()) {
                plain.emplace_back(key, make(step));
            } else {
                found->second = make(step);
            }
        } else {
            EXPECT_EQ(map.Remove(key), found != plain.end());
            EXPECT_EQ(set.Remove(key), found != plain.end());
            if (found != plain.end()) plain.erase(found);
        }
        if (step % 5000 == 4999) {
            const auto odd = [](int k, const Value&) { return k % 2 != 0; };
            map.RemoveIf(odd);
            std::erase_if(plain, [&](const auto& entry) { return odd(entry.first, entry.second); });
            for (int k = -101; k < 300; k += 2) set.Remove(k);
        }
        if (step % 97) continue;
        const auto copy = map;
        ASSERT_EQ(copy.size(), plain.size());
        ASSERT_EQ(set.size(), plain.size());
        std::size_t place = 0;
        for (const auto& [k, value] : copy) {
            ASSERT_EQ(k, plain[place].first);
            ASSERT_EQ(value, plain[place].second);
            ASSERT_EQ(set.At(place++), k);
            ASSERT_EQ(*copy.Find(k), value);
        }
    }
}

TEST(OrderedMap, NumbersAgreeWithPlainList) {
    CompareWithPlainList<int>([](int step) { return step; });
}

TEST(OrderedMap, RecordsAgreeWithPlainList) {
    CompareWithPlainList<std::string>([](int step) { return std::to_string(step); });
}

TEST(OrderedMap, ReferencesStayValidWhileTheMapGrowsInALoop) {
    OrderedMap<int, std::string> map{{0, "first"}, {1, "second"}};
    std::string* const held = map.Find(0);
    int rounds = 0;
    for (auto& [key, value] : map) {
        for (int i = 0; i < 500; ++i) map[1000 * (key + 1) + i] = "later";
        value += "!";
        ++rounds;
    }
    EXPECT_EQ(rounds, 2);
    EXPECT_EQ(map.size(), 1002u);
    EXPECT_EQ(held, map.Find(0));
    EXPECT_EQ(*held, "first!");
}
}  // namespace
