#include "facade/Refusal.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>

#include "core/Numbers.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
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
constexpr int kMoneyPerDiamond = 5000;

// How many of an item the golfer can still use, why any more would be useless, and what each of those is worth.
struct Limit {
    std::int64_t room;
    const char* reasonIfFull;
    int money;  // content/README.md says what most items are worth
};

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
    return room;
}

// How many points the golfer still needs for all levels of all talents. Long careers complete them.
std::int64_t RoomForTalentPoints() {
    const ::RoleData& role = FastLink::RoleData();
    std::int64_t room = -role.TalentPoint;
    const auto addPrice = [&room](const std::string& price) {
        for (const ItemData& item : RewardUtil::StrToRewardList(price)) room += item.count;
    };
    for (const ConfTalent2& talent : ConfTable<ConfTalent2>().GetList()) {
        if (!role.IsUnlockTalent(talent.Id) && talent.UnlockNeed != "ADS") addPrice(talent.UnlockNeed);
    }
    for (const ConfTalentLevelUp& level : ConfTable<ConfTalentLevelUp>().GetList()) {
        // Unlocking a talent already brings its first level.
        if (level.Level > std::max(role.GetTalentLevel(level.TalentId), 1)) addPrice(level.UpgradeNeed);
    }
    return room;
}

bool IsEnergy(const ItemData& item) {
    return item.type == ConfItemTypeEnum::RESOUCE && item.id == static_cast<int>(ConfResourceEnum::ENERGY);
}
std::int64_t RoomForEnergy() { return ConfConst::INIT_MAX_HP - GameLogic::Role().GetEnergy(); }

bool CanPileUp(const ItemData& item) {
    return item.type == ConfItemTypeEnum::SHAFT_CHIP ||
           (item.type == ConfItemTypeEnum::RESOUCE && item.id == static_cast<int>(ConfResourceEnum::TALENT_POINT));
}

// Returns why a new boost would bring nothing; null if it would. It replaces the running one.
const char* ReasonKeyIfBoostIsUseless(const ItemData& boost) {
    if (const char* const reason = Refusal::ReasonKeyIfGolferRetired()) return reason;
    const LuckyBallData& runningBoost = FastLink::RoleData().luckyBallData;
    if (runningBoost.LeftCount <= 0) return nullptr;
    if (boost.id < runningBoost.AddRate) return "cs_boost_stronger_runs";
    if (boost.id * boost.count > std::int64_t{runningBoost.AddRate} * runningBoost.LeftCount) return nullptr;
    return boost.id == runningBoost.AddRate ? "cs_boost_runs" : "cs_boost_worth_more";
}

// None if the golfer can use any number of this item. This is the only place that decides what is useless.
std::optional<Limit> LimitOf(const ItemData& item) {
    const auto limitIf = [](const char* reason, int money) {
        return reason ? std::optional(Limit{0, reason, money}) : std::nullopt;
    };
    switch (item.type) {
        case ConfItemTypeEnum::RESOUCE:
            if (IsEnergy(item))
                return Limit{RoomForEnergy(), "cs_energy_full", kMoneyPerDiamond / ConfConst::HP_PER_DIAMOND};
            if (item.id != static_cast<int>(ConfResourceEnum::TALENT_POINT)) return std::nullopt;
            return Limit{RoomForTalentPoints(), "cs_talents_complete", kMoneyPerDiamond};
        case ConfItemTypeEnum::SHAFT_CHIP:
            return Limit{RoomForFragments(item.id), "cs_fragments_complete", 4 * kMoneyPerDiamond};
        case ConfItemTypeEnum::EXP_BUFF: return limitIf(ReasonKeyIfBoostIsUseless(item), item.id * 500);
        case ConfItemTypeEnum::GOODS:
            if (item.id == kWildCardId) return limitIf(Refusal::ReasonKeyIfGolferRetired(), 80 * kMoneyPerDiamond);
            // A seasonal parcel (300 diamonds, 20 candies and five balls) brings 640 diamonds and the balls once the
            // tree has closed, for a price that buys 680 diamonds.
            if (item.id == static_cast<int>(ConfGoodsEnum::XMAS_CANDY) &&
                !ActivityManager::IsActivityOpen(ActivityID::christmas))
                return Limit{0, "cs_xmas_not_open", 17 * kMoneyPerDiamond};
            return std::nullopt;
        default: return std::nullopt;
    }
}
}  // namespace

const char* Refusal::ReasonKeyIfGolferRetired() {
    return FastLink::RoleMiniData().isRetire ? "cs_career_over" : nullptr;
}

const char* Refusal::ReasonKeyIfUseless(const ItemData& reward) {
    const auto limit = LimitOf(reward);
    return limit && limit->room < 1 ? limit->reasonIfFull : nullptr;
}

std::vector<ItemData> Refusal::UsableItems(const std::vector<ItemData>& reward) {
    std::vector<ItemData> usable;
    std::int64_t roomForEnergy = RoomForEnergy();
    for (ItemData item : reward) {
        if (!CanPileUp(item) && ReasonKeyIfUseless(item)) continue;
        if (IsEnergy(item)) roomForEnergy -= item.count = std::min(item.count, roomForEnergy);
        if (item.count != 0) usable.push_back(std::move(item));
    }
    return usable;
}

std::vector<ItemData> Refusal::ReplaceUnusableWithDiamonds(const std::vector<ItemData>& items) {
    std::vector<ItemData> result;
    std::int64_t unusableWorth = 0;                                     // money
    std::map<std::pair<ConfItemTypeEnum, int>, std::int64_t> usedRoom;  // by kind and id: a list may repeat an item
    for (ItemData item : items) {
        if (const auto limit = LimitOf(item)) {
            std::int64_t& used = usedRoom[{item.type, item.id}];
            const std::int64_t usable = std::min(item.count, std::max<std::int64_t>(limit->room - used, 0));
            unusableWorth += (item.count - usable) * limit->money;
            used += item.count = usable;
        }
        if (item.count != 0) result.push_back(std::move(item));
    }
    const ItemData diamonds = RewardUtil::DiamondToData(ClampToInt(unusableWorth / kMoneyPerDiamond));
    if (diamonds.count == 0) return result;
    const auto otherDiamonds = std::ranges::find_if(
        result, [&](const ItemData& item) { return ItemDataExtensions::Equals(item, diamonds, false); });
    if (otherDiamonds == result.end()) {
        result.insert(result.begin(), diamonds);
    } else {
        otherDiamonds->count += diamonds.count;
    }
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
    if (const char* const reason = ReasonKeyIfUseless(reward)) return i18nManager::i18n(reason);
    return cost.IsEnough() ? i18nManager::i18n("cs_claim_fail") : GameLogic::Item().GetLackOfStr(cost);
}
