#include "facade/Refusal.h"

#include <map>
#include <utility>

#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"
#include "facade/RewardUtil.h"
#include "services/ActivityManager.h"

namespace {
constexpr int kWildCardId = 310001;  // id in ConfGoods; lets a golfer into one tournament
// Diamonds that replace a candy once the seasonal tree has closed. A seasonal parcel (300 diamonds, 20 candies and five
// balls) then brings 640 diamonds and the balls, for a price that buys 680 diamonds.
constexpr int kDiamondsPerCandy = 17;
// Of fragments that no club needs any more. For the price of fragments, the store sells more diamonds than that.
constexpr int kDiamondsPerFragment = 3;

bool IsEnergy(const ItemData& item) {
    return item.type == ConfItemTypeEnum::RESOUCE && item.id == static_cast<int>(ConfResourceEnum::ENERGY);
}
std::int64_t RoomForEnergy() { return ConfConst::INIT_MAX_HP - GameLogic::Role().GetEnergy(); }

// How many fragments the golfer's clubs still need for all of their steps.
std::int64_t RoomForFragments(int fragmentId) {
    const GolfShaft& clubs = FastLink::GameData().golfShaft;
    std::int64_t room = -clubs.shaftChip.Get(fragmentId, 0);
    for (const auto& [id, club] : clubs.allShaft) {
        const ConfGolfShaftInfo* const info = club.InfoCfg();
        if (!info || info->ChipId != fragmentId) continue;
        for (const ConfGolfShaftStar& step : ConfTable<ConfGolfShaftStar>().GetList()) {
            if (step.Star > club.starCount2) room += step.StuffCost;
        }
    }
    return std::max<std::int64_t>(room, 0);
}

bool IsUnusableCandy(const ItemData& item) {
    return item.type == ConfItemTypeEnum::GOODS && item.id == static_cast<int>(ConfGoodsEnum::XMAS_CANDY) &&
           !ActivityManager::IsActivityOpen(ActivityID::christmas);
}
}  // namespace

const char* Refusal::ReasonKeyIfGolferRetired() {
    return FastLink::RoleMiniData().isRetire ? "cs_career_over" : nullptr;
}

const char* Refusal::ReasonKeyIfUseless(const ItemData& reward) {
    if (reward.type == ConfItemTypeEnum::GOODS && reward.id == kWildCardId) return ReasonKeyIfGolferRetired();
    if (reward.type == ConfItemTypeEnum::EXP_BUFF) {
        if (const char* const reason = ReasonKeyIfGolferRetired()) return reason;
        const LuckyBallData& runningBoost = FastLink::RoleData().luckyBallData;
        if (runningBoost.LeftCount <= 0) return nullptr;
        if (reward.id < runningBoost.AddRate) return "cs_boost_stronger_runs";
        // A new boost replaces the running one.
        if (reward.id * reward.count > std::int64_t{runningBoost.AddRate} * runningBoost.LeftCount) return nullptr;
        return reward.id == runningBoost.AddRate ? "cs_boost_runs" : "cs_boost_worth_more";
    }
    if (reward.type == ConfItemTypeEnum::SHAFT_CHIP && RoomForFragments(reward.id) < 1) return "cs_already_max_level";
    return IsEnergy(reward) && RoomForEnergy() < 1 ? "cs_energy_full" : nullptr;
}

std::vector<ItemData> Refusal::UsableItems(std::vector<ItemData> reward) {
    std::vector<ItemData> useful;
    std::int64_t room = RoomForEnergy();
    for (ItemData& item : reward) {
        if (ReasonKeyIfUseless(item) || (IsEnergy(item) && room < 1)) continue;
        if (IsEnergy(item)) room -= item.count = std::min(item.count, room);
        useful.push_back(std::move(item));
    }
    return useful;
}

std::vector<ItemData> Refusal::ReplaceUnusableWithDiamonds(const std::vector<ItemData>& items) {
    std::vector<ItemData> result;
    ItemData diamonds = RewardUtil::DiamondToData(0);
    std::int64_t room = RoomForEnergy();
    std::map<int, std::int64_t> roomForFragments;
    for (ItemData item : items) {
        if (ItemDataExtensions::Equals(item, diamonds, false)) {
            diamonds.count += std::exchange(item.count, 0);
        } else if (IsEnergy(item)) {
            const std::int64_t useful = std::min(item.count, room);
            diamonds.count += (item.count - useful) / ConfConst::HP_PER_DIAMOND;
            room -= item.count = useful;
        } else if (item.type == ConfItemTypeEnum::SHAFT_CHIP) {
            const auto [fragments, isFirst] = roomForFragments.try_emplace(item.id, 0);
            if (isFirst) fragments->second = RoomForFragments(item.id);
            const std::int64_t useful = std::min(item.count, fragments->second);
            diamonds.count += (item.count - useful) * kDiamondsPerFragment;
            fragments->second -= item.count = useful;
        } else if (IsUnusableCandy(item)) {
            diamonds.count += std::exchange(item.count, 0) * kDiamondsPerCandy;
        }
        if (item.count != 0) result.push_back(std::move(item));
    }
    if (diamonds.count != 0) result.insert(result.begin(), std::move(diamonds));
    return result;
}

std::string Refusal::LossWarning(const ItemData& reward) {
    if (IsEnergy(reward) && reward.count > RoomForEnergy()) {
        return Utility::SafeFormat(i18nManager::i18n("cs_energy_partly"), RoomForEnergy());
    }
    const int rounds = FastLink::RoleData().luckyBallData.LeftCount;
    if (reward.type != ConfItemTypeEnum::EXP_BUFF || rounds <= 0) return {};
    return Utility::SafeFormat(i18nManager::i18n("cs_boost_ends"), rounds);
}

std::string Refusal::ReasonText(const ItemData& cost, const ItemData& reward) {
    if (!cost.IsEnough()) return GameLogic::Item().GetLackOfStr(cost);
    const char* const reason = ReasonKeyIfUseless(reward);
    return i18nManager::i18n(reason ? reason : "cs_claim_fail");
}
