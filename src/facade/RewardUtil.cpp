/*
 * Turns reward texts into items and single amounts into resource items. Texts are split into
 * entries, then into numbers, and each entry is accepted or dropped as a whole, so one bad entry
 * does not spoil the others. StrToReward and StrToRewardList demand exactly three numbers, while
 * StrToItemDataList goes through GetPairs and accepts longer entries.
 */
#include "facade/RewardUtil.h"

#include <span>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
// Returns all pieces as 32-bit numbers, or nothing if a piece is not a number. Spaces around numbers are allowed.
std::optional<std::vector<int>> ParseNumbers(const std::vector<std::string>& pieces) {
    std::vector<int> numbers;
    for (const std::string& piece : pieces) {
        int number = 0;
        if (!TryParse(piece, number)) return std::nullopt;
        numbers.push_back(number);
    }
    return numbers;
}

// Needs at least three numbers; the callers check this first.
ItemData ItemFromNumbers(std::span<const int> numbers) {
    return ItemData(static_cast<ConfItemTypeEnum>(numbers[0]), numbers[1], numbers[2]);
}
void LogMalformedEntry(const std::string& entry) { GolfDebug::LogError("StrToReward error, str = ", entry); }

ItemData ResourceItem(ConfResourceEnum resource, int count) {
    return ItemData(ConfItemTypeEnum::RESOUCE, static_cast<int>(resource), count);
}
}  // namespace

namespace RewardUtil {
// Reads "1:20:5" as {1, 20, 5}. Both "1:20" and "1:20:5:7" are refused because the size must be
// exactly three.
std::optional<std::array<int, 3>> ReadTypeIdAndCount(const std::string& entry) {
    const auto numbers = ParseNumbers(Split(entry, ":"));
    if (!numbers || numbers->size() != 3) return std::nullopt;
    return std::array{(*numbers)[0], (*numbers)[1], (*numbers)[2]};
}

std::optional<ItemData> StrToReward(const std::string& str) {
    if (str.empty()) return std::nullopt;
    if (const auto entry = ReadTypeIdAndCount(str)) return ItemFromNumbers(*entry);
    LogMalformedEntry(str);
    return std::nullopt;
}

std::vector<ItemData> StrToRewardList(const std::string& str) {
    std::vector<ItemData> items;
    // A text of spaces would otherwise reach StrToReward, which logs it as malformed because it is
    // not empty.
    if (IsBlank(str)) return items;
    for (const std::string& entry : Split(str, "|")) {
        // Repeated items stay separate entries; their counts are not added up.
        if (auto item = StrToReward(entry)) items.push_back(std::move(*item));
    }
    return items;
}

// Despite the name, a piece may hold any number of numbers: with "|" and ":", "1:2|3:4:5" gives
// {1, 2} and {3, 4, 5}. Callers must check the size before they index.
std::vector<std::vector<int>> GetPairs(const std::string& value, const std::string& entrySeparator,
                                       const std::string& partSeparator) {
    std::vector<std::vector<int>> pairs;
    for (const std::string& piece : Split(value, entrySeparator)) {
        if (auto numbers = ParseNumbers(Split(piece, partSeparator))) {
            pairs.push_back(std::move(*numbers));
        } else {
            LogMalformedEntry(piece);
        }
    }
    return pairs;
}

std::vector<ItemData> StrToItemDataList(const std::string& rewardStr, const std::string& entrySeparator,
                                        const std::string& partSeparator) {
    std::vector<ItemData> items;
    if (rewardStr.empty()) return items;
    for (const auto& numbers : GetPairs(rewardStr, entrySeparator, partSeparator)) {
        // Pieces that are not numbers were already dropped and logged by GetPairs; this catches
        // the ones that are too short.
        if (numbers.size() >= 3) {
            items.push_back(ItemFromNumbers(numbers));
        } else {
            LogMalformedEntry(rewardStr);
        }
    }
    return items;
}

// Returns a reference so that the screens can assign their own function. It starts as one that
// does nothing, so it can be called before that without a check for an empty function.
std::function<void(const std::vector<ItemData>&)>& ShowRewardsCallback() {
    static auto& show = *new std::function<void(const std::vector<ItemData>&)>([](const auto&) {});
    return show;
}

ItemData DiamondToData(int diamond) { return ResourceItem(ConfResourceEnum::DIAMOND, diamond); }
ItemData PaperMoneyToData(int money) { return ResourceItem(ConfResourceEnum::MONEY, money); }
ItemData ExpToData(int exp) { return ResourceItem(ConfResourceEnum::EXP, exp); }
}  // namespace RewardUtil

bool UnlockUtil::IsAdvancedExpCoachUnlock() {
    const RoleMiniData& role = FastLink::RoleMiniData();
    // Both conditions must hold, and exactly 960 is enough: a golfer with 959 in Tier_S is still
    // refused.
    return role.totalAbilityLevel >= 960 &&
           (role.matchId == ConfMatchEnum::Tier_A || role.matchId == ConfMatchEnum::Tier_S);
}
