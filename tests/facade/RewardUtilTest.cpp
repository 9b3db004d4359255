/*
 * Checks reward texts of the form type:id:count, joined by "|", from parsing through to the checks
 * made before a payment. The tests turn texts into ItemData and compare name, icon, tier and count
 * with fixed expectations. They share no state with each other: each makes its own Golfer, whose
 * log collects complaints until TakeLines removes them. A test therefore has to take the lines of
 * one step before it can count those of the next.
 */
#include "facade/RewardUtil.h"

#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "data/conf/ConfItemEnums.h"

namespace {
// Writes items back in the form they are parsed from, with a space after each, so that whole lists
// compare as one string. An empty list gives "".
std::string Text(const std::vector<ItemData>& items) {
    std::string text;
    for (const ItemData& item : items) {
        text += std::to_string(static_cast<int>(item.type)) + ":" + std::to_string(item.id) + ":" +
                std::to_string(item.count) + " ";
    }
    return text;
}
}  // namespace

TEST(RewardUtil, ReadsValidEntriesAndLogsMalformedOnes) {
    struct Case {
        std::string text;
        std::string items;                // from StrToRewardList
        std::string lenientItems;         // from StrToItemDataList, which accepts more
        std::vector<std::string> errors;  // logged by StrToRewardList
    };
    const std::string kError = "GOLF: StrToReward error, str = ";
    // Empty entries are skipped silently, while a malformed one is logged and the rest of the list
    // survives. Four parts divide the parsers: 1:2:50:7 is an error for the strict one, but the
    // lenient one reads 1:2:50. 4294967296 is 2^32, which must be refused and not wrap round to 0.
    const std::vector<Case> cases = {
        {"", "", "", {}},
        {"  ", "", "", {}},
        {"1:2:50", "1:2:50 ", "1:2:50 ", {}},
        {"1:2:50|bad|3:300001:1", "1:2:50 3:300001:1 ", "1:2:50 3:300001:1 ", {kError + "bad"}},
        {"|1:2:50|", "1:2:50 ", "1:2:50 ", {}},
        {"1:2", "", "", {kError + "1:2"}},
        {"1:2:50:7|1:1:5", "1:1:5 ", "1:2:50 1:1:5 ", {kError + "1:2:50:7"}},
        {" 1 : 2 : +50 |1:2:-30|1:2:0", "1:2:50 1:2:-30 1:2:0 ", "1:2:50 1:2:-30 1:2:0 ", {}},
        {"1:2:4294967296|1::3|1:x:3", "", "", {kError + "1:2:4294967296", kError + "1::3", kError + "1:x:3"}},
    };
    Golfer golfer;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(Text(RewardUtil::StrToRewardList(c.text)), c.items);
        EXPECT_EQ(golfer.log.TakeLines(), c.errors);
        EXPECT_EQ(Text(RewardUtil::StrToItemDataList(c.text, "|", ":")), c.lenientItems);
        // Drops what the lenient parser logged, which would otherwise count among the errors of
        // the next case.
        golfer.log.TakeLines();
    }
}

TEST(ItemData, TextsComeFromTheTableOfItsType) {
    Golfer golfer;
    struct Case {
        ConfItemTypeEnum type;
        int id;
        const char* name;
        const char* icon;
        int tier;
        bool missing;
    };
    using enum ConfItemTypeEnum;
    // An item whose row is missing still keeps its count and falls back to an empty name, with one
    // complaint in the log. Its icon and tier depend on the type: BALL 1 has icon "1" and tier 3,
    // GOODS 5 has no icon and tier 1.
    for (const Case& c : std::vector<Case>{{RESOUCE, 2, "diamonds", "2", 3, false},
                                           {ABILITY, 3, "ability3", "3", 3, false},
                                           {GOODS, 300001, "ticket", "ticket", 2, false},
                                           {GOODS, 5, "", "", 1, true},
                                           {GOLF_SHAFT, 400011, "D2", "", 2, false},
                                           {SHAFT_CHIP, 500001, "driver fragment", "f1", 2, false},
                                           {EXP_BUFF, 20, "cs_exp_add", "20", 2, false},
                                           {BALL, 7005, "sand", "7005", 3, false},
                                           {BALL, 1, "", "1", 3, true},
                                           {ConfItemTypeEnum(9), 1, "", "", 1, true}}) {
        SCOPED_TRACE(c.id);
        const ItemData item(c.type, c.id, 5);
        EXPECT_EQ(item.ItemName(), c.name);
        EXPECT_EQ(item.icon, c.icon);
        EXPECT_EQ(item.tier, c.tier);
        EXPECT_EQ(item.count, 5);
        EXPECT_EQ(golfer.log.TakeLines().size(), c.missing ? 1u : 0u);
    }
}

TEST(ItemData, DiscountReducesTheCount) {
    Golfer golfer;
    // 33 percent off 1000 leaves 1000 * 67 / 100 = 670. A discount above 100 gives 0, not a
    // negative count.
    for (const auto& [discount, expectedCount] :
         std::vector<std::pair<int, int>>{{0, 1000}, {25, 750}, {33, 670}, {100, 0}, {150, 0}}) {
        ItemData item = RewardUtil::PaperMoneyToData(1000);
        item.SetDiscount(discount);
        EXPECT_EQ(item.count, expectedCount) << discount;
    }
    ItemData hugeAmount = RewardUtil::PaperMoneyToData(0);
    hugeAmount.count = INT64_MAX;
    hugeAmount.SetDiscount(10);
    // Nine tenths of INT64_MAX is far beyond 32 bits, so the result stops at INT32_MAX.
    EXPECT_EQ(hugeAmount.count, INT32_MAX);
}

TEST(ItemData, IsEnoughOnlyWhenThePlayerHoldsTheWholeCount) {
    Golfer golfer;
    golfer.Role().money = 100;
    golfer.Role().goods[300001] = 1;
    using namespace ItemDataExtensions;
    EXPECT_TRUE(IsEnough({}));
    EXPECT_TRUE(IsEnough(ToItemDataList("1:1:100|3:300001:1")));
    const auto list = ToItemDataList("1:1:100|3:300001:2|1:2:1");
    EXPECT_FALSE(IsEnough(list));
    // The money entry is covered exactly, 100 of 100, so the text is that of the goods entry,
    // which wants 2 where 1 is held.
    EXPECT_EQ(GetLackOfStr(list), list[1].GetLackOfStr());
    EXPECT_EQ(ToSingleItemData("bad|1:2:7")->count, 7);
    EXPECT_FALSE(ToSingleItemData("bad"));
    // Removes the complaints about "bad", so that the count below covers just the ABILITY item.
    golfer.log.TakeLines();
    EXPECT_EQ(ItemData(ConfItemTypeEnum::ABILITY, 1, 1).GetNowCount(), 0);
    EXPECT_EQ(golfer.log.TakeLines().size(), 1u);
}
