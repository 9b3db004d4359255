// Reward strings: how tables and mails write rewards, prices and costs. Entries "type:id:count" joined by "|".
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "facade/Items.h"

namespace RewardUtil {
// Reads the type, id and count of one entry. Returns nothing when the entry is malformed.
std::optional<std::array<int, 3>> ReadTypeIdAndCount(const std::string& entry);
// Reads one entry. Returns nothing for an empty text and for a malformed one, which is logged.
std::optional<ItemData> StrToReward(const std::string& str);
// Reads all entries in order. Malformed ones are logged and left out.
std::vector<ItemData> StrToRewardList(const std::string& str);
// Like StrToRewardList, with other separators; numbers after the third of an entry are ignored. Mail rewards are read
// this way.
std::vector<ItemData> StrToItemDataList(const std::string& rewardStr, const std::string& entrySeparator,
                                        const std::string& partSeparator);
// Returns the whole numbers of each piece. A piece that contains anything else is logged and left out.
std::vector<std::vector<int>> GetPairs(const std::string& value, const std::string& entrySeparator,
                                       const std::string& partSeparator);

// Shows a pop-up with the items that were just granted. The screens set this function; until then it does nothing.
std::function<void(const std::vector<ItemData>& items)>& ShowRewardsCallback();

ItemData DiamondToData(int diamond);
ItemData PaperMoneyToData(int money);
ItemData ExpToData(int exp);
}  // namespace RewardUtil

namespace UnlockUtil {
// Trainers who raise the experience from rounds are only for golfers of high total ability in the two highest tiers.
bool IsAdvancedExpCoachUnlock();
}  // namespace UnlockUtil
