#include "career/progression/LuckyWheelManager.h"

#include <algorithm>

#include "career/progression/ItemManager.h"
#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/OrderedMap.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"

namespace {
constexpr int kSlotCount = 8;
constexpr auto kReason = ItemChangeReason::LuckyWheelPlay;

template <class Row>
std::vector<const Row*> ShuffledRows() {
    std::vector<const Row*> rows;
    for (const Row& row : ConfTable<Row>().GetList()) rows.push_back(&row);
    Utility::Shuffle(rows);
    return rows;
}

// Draws the prizes: at most two with the same item, and at most two of the same kind (three of club fragments).
std::vector<int> PickPrizes() {
    const RandUtil::ScopedSeparateSources
        separateRandom;  // a look at the wheel must not change the career's random numbers
    std::vector<int> ids;
    std::vector<ItemData> pickedItems;
    for (const ConfLuckyWheel* row : ShuffledRows<ConfLuckyWheel>()) {
        const auto item = RewardUtil::StrToReward(row->Reward);
        if (!item) continue;
        const auto sameTypeCount = std::ranges::count(pickedItems, item->type, &ItemData::type);
        const auto sameItemCount = std::ranges::count_if(
            pickedItems, [&](const ItemData& other) { return ItemDataExtensions::Equals(other, *item, false); });
        if (sameItemCount >= 2 || sameTypeCount >= (item->type == ConfItemTypeEnum::SHAFT_CHIP ? 3 : 2)) continue;
        pickedItems.push_back(*item);
        ids.push_back(row->Id);
        if (ids.size() == kSlotCount) break;
    }
    return ids;
}

struct LuckyWeightItem {
    int CfgId;
    ItemData item;
    float Weight;
};

// The slots that can be won, with their weights. A slot's weight is divided by the GeneralWeight of the first slot that
// has the same item. Items that the golfer could not receive in full cannot be won.
std::vector<LuckyWeightItem> WeightedSlots(const std::vector<int>& ids) {
    struct SlotGroup {
        int divisor = 1;
        std::vector<LuckyWeightItem> slots;
    };
    OrderedMap<std::string, SlotGroup> groups;  // by kind and id
    for (const int id : ids) {
        const ConfLuckyWheel* const row = LuckyWheelManager::GetConfLuckyWheelById(id);
        const auto item = row ? RewardUtil::StrToReward(row->Reward) : std::nullopt;
        if (!item || !GameLogic::ItemManager::CanGrantInFull(*item)) continue;
        SlotGroup& group = groups[std::string(EnumName(item->type)) + "_" + std::to_string(item->id)];
        if (group.slots.empty()) group.divisor = std::max(1, row->GeneralWeight);
        group.slots.push_back({id, *item, static_cast<float>(row->Weight) / static_cast<float>(group.divisor)});
    }
    std::vector<LuckyWeightItem> slots;
    for (const auto& [key, group] : groups) slots.insert(slots.end(), group.slots.begin(), group.slots.end());
    return slots;
}
}  // namespace

const ConfLuckyWheel* LuckyWheelManager::GetConfLuckyWheelById(int id) {
    return ConfTable<ConfLuckyWheel>().GetByID(id);
}

// ── yearly prizes and the cooldown ──

LuckyWheelManager::Prizes LuckyWheelManager::TryRefreshAndGet() {
    RoleData& role = FastLink::RoleData();
    const int year = FastLink::Today().Year();
    // False if one of the prizes is no longer in the table.
    const bool arePrizesInTable = std::ranges::all_of(role.LuckyWheelIds, &GetConfLuckyWheelById);
    if (role.LuckyWheelRefreshYear <= 0 || year >= role.LuckyWheelRefreshYear || !arePrizesInTable) {
        role.RefreshLuckyWheelIds(PickPrizes(), year + ConfConst::LUCKYWHEEL_CD_REFRESH_SEASON);
    }
    // Restarts the cooldown if it ends later than `maxCooldownEnd`, because it was saved before the device's clock was
    // set back. Also restarts a cooldown that has no end, because it would never be over.
    const std::int64_t cooldownEnd = GetLuckyWheelPlayNextAvailableTime();
    const auto maxCooldownEnd = TimeUtils::GetNowUtcTameStamp() + ConfConst::LUCKYWHEEL_PLAY_CD_SECONDS;
    if (cooldownEnd > maxCooldownEnd || (cooldownEnd <= 0 && !IsPlayAvailable()))
        role.SetLuckyWheelPlayNextAvailableTime();
    if (!IsPlayAvailable() && IsResetTimeReached()) role.ResetPlayTimes();
    SaveData(role);
    return {role.LuckyWheelIds, role.LuckyWheelRefreshYear};
}

bool LuckyWheelManager::IsFreeAvailable() const {
    return FastLink::RoleData().LuckyWheelPlayTimes < ConfConst::LUCKYWHEEL_PLAY_FREE_TIMES;
}
bool LuckyWheelManager::IsPlayAvailable() const {
    return FastLink::RoleData().LuckyWheelPlayTimes < ConfConst::LUCKYWHEEL_PLAY_MAX_TIMES;
}
// The save keeps only the low 32 bits of this time, which overflow in 2038. The right time is the one nearest to now.
std::int64_t LuckyWheelManager::GetLuckyWheelPlayNextAvailableTime() const {
    const int savedEnd = FastLink::RoleData().LuckyWheelPlayNextAvailableTime;
    const std::int64_t now = TimeUtils::GetNowUtcTameStamp();
    return savedEnd ? now + static_cast<std::int32_t>(savedEnd - now) : 0;
}
bool LuckyWheelManager::IsResetTimeReached() const {
    const std::int64_t cooldownEnd = GetLuckyWheelPlayNextAvailableTime();
    return cooldownEnd > 0 && TimeUtils::GetNowUtcTameStamp() >= cooldownEnd;
}
bool LuckyWheelManager::IsFreeOrWillFree() const {
    return IsFreeAvailable() || (!IsPlayAvailable() && IsResetTimeReached());
}

// ── a spin ──

int LuckyWheelManager::PlayWheel() {
    RoleData& role = FastLink::RoleData();
    if (!IsPlayAvailable()) {
        TheAppCallbacks().ShowTip(i18nManager::i18n("cs_luckywheel_play_times_limit"));
        return 0;
    }
    const bool costsDiamonds = !IsFreeAvailable();
    if (costsDiamonds && !GameLogic::Item().CheckDiamondEnough(ConfConst::LUCKYWHEEL_PLAY_COST)) {
        const ItemData diamond(ConfItemTypeEnum::RESOUCE, static_cast<int>(ConfResourceEnum::DIAMOND), 0);
        TheAppCallbacks().ShowTip(diamond.GetLackOfStr());
        return 0;
    }

    const auto slots = WeightedSlots(role.LuckyWheelIds);
    float totalWeight = 0;
    for (const auto& slot : slots) totalWeight += slot.Weight;
    const float drawnWeight = RandUtil::Range(0.0f, totalWeight);
    float cumulativeWeight = 0;
    const auto prize =
        std::ranges::find_if(slots, [&](const auto& slot) { return (cumulativeWeight += slot.Weight) >= drawnWeight; });
    if (prize == slots.end()) {
        GolfDebug::LogError("LuckyWheelManager.PlayWheel rand error");
        return 0;
    }

    ScopedSave scopedSave;
    if (costsDiamonds) GameLogic::Item().ReduceDiamond(ConfConst::LUCKYWHEEL_PLAY_COST, kReason, true);
    GameLogic::Item().AddItem({prize->item}, kReason, true);
    role.AddLuckyWheelPlayTimes();
    if (!IsPlayAvailable()) role.SetLuckyWheelPlayNextAvailableTime();
    return prize->CfgId;
}

// ── gifts ──

int LuckyWheelManager::MileStoneValue() const { return FastLink::RoleData().LuckyWheelStone; }
bool LuckyWheelManager::IsMilestoneAvailable() const {
    return MileStoneValue() >= ConfConst::LUCKYWHEEL_MILESTONE_VALUE;
}

std::optional<ItemData> LuckyWheelManager::GetWheelStoneReward() {
    if (!IsMilestoneAvailable()) return std::nullopt;
    auto rows = ShuffledRows<ConfLuckWheelMilestone>();
    std::erase_if(rows, [](const auto* row) {
        const auto item = RewardUtil::StrToReward(row->Reward);
        return item && !GameLogic::ItemManager::CanGrantInFull(*item);
    });
    if (rows.empty()) return std::nullopt;
    int totalWeight = 0, cumulativeWeight = 0;
    for (const auto* row : rows) totalWeight += row->Weight;
    const int drawnWeight = RandUtil::Range(0, totalWeight);
    const auto drawnRow =
        std::ranges::find_if(rows, [&](const auto* row) { return (cumulativeWeight += row->Weight) > drawnWeight; });
    const auto gift = RewardUtil::StrToReward((drawnRow == rows.end() ? rows.front() : *drawnRow)->Reward);
    if (!gift) return std::nullopt;

    ScopedSave scopedSave;
    FastLink::RoleData().ReduceMilestone(ConfConst::LUCKYWHEEL_MILESTONE_VALUE);
    GameLogic::Item().AddItem({*gift}, kReason, true);
    return gift;
}
