/*
 * Gives, takes and counts everything a golfer or the account can own, and builds exchanges, boxes
 * and boost prices on top of that. AddItem and CostItem pass each item to AddOneItem, which picks
 * the method for its type; resources take one more hop through AddResource. Payments are the same
 * additions with a negative amount, so affordability has to be checked beforehand. Changes go into
 * two shared records, the golfer's and the account's, and a missing golfer must be detected before
 * the first change to either. Grants that belong together run inside one ScopedSave.
 */
#include "career/progression/ItemManager.h"

#include <algorithm>
#include <climits>

#include "career/progression/BallManager.h"
#include "career/progression/GolfShaftManager.h"
#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/Utility.h"
#include "core/XShakeBucket.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"

namespace GameLogic {
namespace {
// Whether the item is stored in the account's record. All others need a golfer.
bool IsAccountItem(const ItemData& item) {
    // Clubs and their fragments belong to the account whatever their id. Among resources, diamonds
    // and battle pass points do, so these can be granted while no golfer exists.
    if (item.type == ConfItemTypeEnum::GOLF_SHAFT || item.type == ConfItemTypeEnum::SHAFT_CHIP) return true;
    if (item.type != ConfItemTypeEnum::RESOUCE) return false;
    const auto resource = static_cast<ConfResourceEnum>(item.id);
    return resource == ConfResourceEnum::DIAMOND || resource == ConfResourceEnum::BS_POINT;
}

// Throws MissingDataError when an item needs a golfer and there is none. Call it before anything is taken or written.
void RequireGolferFor(const std::vector<ItemData>& items) {
    for (const ItemData& item : items) {
        // The returned record is ignored; the call is made for its exception.
        if (!IsAccountItem(item)) FastLink::RoleData();
    }
}
}  // namespace

// ── resources ──

void ItemManager::AddResource(ConfResourceEnum resType, std::int64_t count, ItemChangeReason reason, bool save) {
    // Money alone keeps the full 64-bit amount. The other resources are held as int, so their
    // amounts are clamped instead of being cut to a wrong value or sign.
    switch (resType) {
        case ConfResourceEnum::MONEY: return AddMoney(count, save);
        case ConfResourceEnum::DIAMOND: return AddDiamond(ClampToInt(count), reason, save);
        case ConfResourceEnum::ENERGY: return AddEnergy(ClampToInt(count), save);
        case ConfResourceEnum::FANS: AddFans(ClampToInt(count), save); return;
        case ConfResourceEnum::STATUS: return AddStatus(ClampToInt(count), save);
        case ConfResourceEnum::BS_POINT: return AddBattlePassPoint(ClampToInt(count), save);
        case ConfResourceEnum::TALENT_POINT: return AddTalentPoint(ClampToInt(count), save);
        case ConfResourceEnum::EXP: return;  // only rounds give experience that the player can allot
    }
}

std::int64_t ItemManager::GetResourceCount(ConfResourceEnum resType) {
    switch (resType) {
        case ConfResourceEnum::MONEY: return FastLink::RoleData().money;
        case ConfResourceEnum::DIAMOND: return FastLink::GameData().Diamond();
        case ConfResourceEnum::ENERGY: return Role().GetEnergy();
        case ConfResourceEnum::FANS: return FastLink::RoleData().prestige;
        case ConfResourceEnum::STATUS: return FastLink::RoleData().status;
        case ConfResourceEnum::BS_POINT: return FastLink::GameData().battlePassData.point;
        case ConfResourceEnum::TALENT_POINT: return FastLink::RoleData().TalentPoint;
        case ConfResourceEnum::EXP: break;
    }
    GolfDebug::LogWarning("ItemManager , GetResourceCount , switch default , resType = ", resType);
    return 0;
}

bool ItemManager::CheckResourceEnough(ConfResourceEnum resType, int count) {
    // Fans, status, battle pass points and experience fall to the default, so they can never serve
    // as a price here.
    switch (resType) {
        case ConfResourceEnum::MONEY: return CheckMoneyEnough(count);
        case ConfResourceEnum::DIAMOND: return CheckDiamondEnough(count);
        case ConfResourceEnum::ENERGY: return CheckEnergyEnough(count);
        case ConfResourceEnum::TALENT_POINT: return CheckTalentPointEnough(count);
        default: return false;
    }
}

bool ItemManager::CheckResourceEnough(const ItemData& itemData) {
    const auto resource = static_cast<ConfResourceEnum>(itemData.id);
    // Money is compared before any clamping. A price of 3,000,000,000 would otherwise shrink to
    // 2,147,483,647 and look affordable to a golfer who has too little.
    if (resource == ConfResourceEnum::MONEY) return CheckMoneyEnough(itemData.count);
    return CheckResourceEnough(resource, ClampToInt(itemData.count));
}

void ItemManager::AddMoney(std::int64_t count, bool save) {
    ::RoleData& role = FastLink::RoleData();
    const std::int64_t oldMoney = role.money;
    role.money = SumWithoutOverflow(role.money, count);
    // Reports a balance that went from positive to negative, which means more was taken than was
    // there. The new balance is kept; nothing is rolled back.
    if (oldMoney >= 1 && role.money < 0)
        GolfDebug::LogError("money change error", oldMoney, " ", count, " = ", role.money);
    // The achievement counts spending as a positive int. INT_MIN has no positive counterpart, so a
    // change of -5,000,000,000 is clamped, raised to -2,147,483,647 and then negated.
    if (count < 0) Achv().DoAchvUpdate(ConfAchvTriggerEnum::COST_MONEY, -std::max(ClampToInt(count), -INT_MAX), true);
    ActionManager::Common::ResoucesChanged.RaiseLater();
    if (!save) return;
    const ScopedSave scopedSave;
    SaveData(role);
    if (count < 0) SaveData(FastLink::GameData());  // has the counter of spent money
}

bool ItemManager::CheckMoneyEnough(std::int64_t count) { return FastLink::RoleData().money >= count; }

void ItemManager::AddDiamond(int count, ItemChangeReason reason, bool save) {
    ::GameData& account = FastLink::GameData();
    // The balance is read and written through accessors, and the sum stops at the limits of int.
    // No check for a negative result is made here, so callers that spend must use
    // CheckDiamondEnough first.
    account.SetDiamond(SumWithoutOverflow(account.Diamond(), count));
    ActionManager::Common::ResoucesChanged.RaiseLater();
    if (save) SaveData(account);
    // The change is logged even when the caller postpones saving.
    ReportLogManager::LogDiamond(reason, count);
}

// If the encoded number is damaged, Decode throws before any diamonds are added or taken.
void ItemManager::AddDiamond(const std::string& encodedCount, ItemChangeReason reason, bool save) {
    AddDiamond(DecodeUtilExtension::Decode(encodedCount), reason, save);
}
void ItemManager::ReduceDiamond(const std::string& encodedCount, ItemChangeReason reason, bool save) {
    // Taking is adding the negated amount. The lower bound keeps the negation within int if the
    // decoded number is INT_MIN.
    AddDiamond(-std::max(DecodeUtilExtension::Decode(encodedCount), -INT_MAX), reason, save);
}
bool ItemManager::CheckDiamondEnough(int count) { return FastLink::GameData().Diamond() >= count; }
bool ItemManager::CheckDiamondEnough(const std::string& encodedCount) {
    return CheckDiamondEnough(DecodeUtilExtension::Decode(encodedCount));
}

void ItemManager::AddEnergy(int count, bool save) {
    ::RoleData& role = FastLink::RoleData();
    // Role() owns the rules for changing energy; this method adds the event and the save around
    // it. AddStatus below is built the same way.
    Role().ModifyHp(count);
    ActionManager::Common::EnergyChanged.RaiseLater();
    if (save) SaveData(role);
}
bool ItemManager::CheckEnergyEnough(int count) { return Role().GetEnergy() >= count; }

void ItemManager::AddStatus(int count, bool save) {
    ::RoleData& role = FastLink::RoleData();
    Role().ModifyStatus(count);
    ActionManager::Common::StatusChanged.Raise();
    if (save) SaveData(role);
}

bool ItemManager::AddFans(int count, bool save) {
    // Leaves before the golfer's record is needed, so a change of zero works without a golfer.
    if (count == 0) return true;
    ::RoleData& role = FastLink::RoleData();
    // Fans stop at zero: a golfer with 30 who loses 50 ends at 0, not at -20.
    role.prestige = std::max(0, SumWithoutOverflow(role.prestige, count));
    if (save) SaveData(role);
    return true;
}

void ItemManager::AddBattlePassPoint(int point, bool save) {
    ScopedSave scopedSave;
    BattlePass().AddPoint(point, true);
    // Battle pass points belong to the account and may arrive when there is no golfer.
    // FastLink::RoleData() would throw then, so the record is tested through DataManager first.
    if (save && DataManager::Instance().roleData) SaveData(FastLink::RoleData());
}

void ItemManager::AddTalentPoint(int count, bool save) {
    ::RoleData& role = FastLink::RoleData();
    if (count >= 1) {
        // Adds only what still fits below INT_MAX. With 2,147,483,600 points and a count of 100,
        // 47 are added.
        role.AddTalentPoint(std::min(count, INT_MAX - role.TalentPoint));
    } else {
        // SubTalentPoint takes a positive amount, so the sign is turned around, with INT_MIN
        // guarded against overflow. A count of zero also comes this way and subtracts nothing.
        role.SubTalentPoint(-std::max(count, -INT_MAX));
    }
    ActionManager::Common::ResoucesChanged.RaiseLater();
    if (save) SaveData(role);
}
bool ItemManager::CheckTalentPointEnough(int count) { return FastLink::RoleData().TalentPoint >= count; }

// ── goods, fragments, balls, boosts ──

void ItemManager::AddGood(int goodId, int count, bool save) {
    ::RoleData& role = FastLink::RoleData();
    // Held by reference so that the new sum lands directly in the golfer's goods. Nothing stops it
    // at zero; CostItem checks the stock before it takes anything.
    int& ownedCount = role.goods[goodId];
    ownedCount = SumWithoutOverflow(ownedCount, count);
    ActionManager::Common::GoodsChanged.RaiseLater();
    if (save) SaveData(role);
}
// A count of zero or less is refused even if the golfer owns plenty, so a goods price of 0 cannot
// be paid. Money and diamonds differ: a price of 0 passes there.
bool ItemManager::CheckGoodEnough(int goodId, int count) { return count > 0 && GetGoodCount(goodId) >= count; }
int ItemManager::GetGoodCount(int goodId) { return FastLink::RoleData().goods.Get(goodId, 0); }
int ItemManager::GetGoodCount(ConfGoodsEnum goodEnum) { return GetGoodCount(static_cast<int>(goodEnum)); }

void ItemManager::AddGolfShaftChip(int shaftChipId, int count, bool save) {
    ::GameData& account = FastLink::GameData();
    int& ownedCount = account.golfShaft.shaftChip[shaftChipId];
    ownedCount = SumWithoutOverflow(ownedCount, count);
    ActionManager::Common::RefreshRedDot.RaiseLater();  // a club may be ready for its next step
    if (save) SaveData(account);
}
bool ItemManager::CheckGolfShaftChipEnough(int shaftChipId, int count) {
    // Follows the same rule as goods. A club step that costs no fragments therefore counts as not
    // affordable.
    return count > 0 && GetShaftChipCount(shaftChipId) >= count;
}
int ItemManager::GetShaftChipCount(int shaftChipId) {
    return FastLink::GameData().golfShaft.shaftChip.Get(shaftChipId, 0);
}

void ItemManager::AddBall(int id, int count, bool save) {
    // The scope opens before the ball is added so that it covers both that change and the save
    // below.
    const ScopedSave scopedSave;
    Ball().AddBall(static_cast<ConfGolfBallEnum>(id), count);
    ActionManager::Common::BallChanged.Raise();
    if (save) SaveData(FastLink::RoleData());
}

// A boost is a rate together with a number of rounds, and one boost at most is kept.
void ItemManager::AddExpBuff(int addRate, int count, bool save) {
    ::RoleData& role = FastLink::RoleData();
    LuckyBallData& boost = role.luckyBallData;
    // An equal or stronger boost replaces the running one, and rounds are not added up. With rate
    // 50 and 3 rounds left, a boost of rate 30 is dropped, while one of rate 50 for 10 rounds
    // leaves 10 rounds, not 13.
    if (boost.LeftCount > 0 && addRate < boost.AddRate) return;  // a stronger boost is running
    boost.AddRate = addRate;
    boost.LeftCount = count;
    Achv().DoAchvUpdate(ConfAchvTriggerEnum::LUCKY_BALL, 1, true);
    if (!save) return;
    const ScopedSave scopedSave;
    SaveData(role);
    SaveData(FastLink::GameData());  // has the counter of boosts
}

// ── items of any kind ──

bool ItemManager::CanGrant(const ItemData& item) {
    if (Refusal::ReasonKeyIfUseless(item)) return false;
    switch (item.type) {
        case ConfItemTypeEnum::RESOUCE: {
            const auto resource = static_cast<ConfResourceEnum>(item.id);
            // The id comes from data and may match no enumerator; such a value has no name and is
            // refused. Experience is refused because AddResource ignores it.
            return resource != ConfResourceEnum::EXP && !EnumName(resource).empty();
        }
        case ConfItemTypeEnum::ABILITY:
            // Experience can go only to an ability that the golfer already has an entry for.
            // Reading the golfer's record here throws if there is none.
            return FastLink::RoleData().abilityDic.contains(static_cast<ConfAbilityEnum>(item.id));
        case ConfItemTypeEnum::GOODS:
        case ConfItemTypeEnum::SHAFT_CHIP:
        case ConfItemTypeEnum::EXP_BUFF: return true;
        // AddNewGolfShaft fails for a club without a table row, so such a club must not be
        // promised.
        case ConfItemTypeEnum::GOLF_SHAFT: return ConfTable<ConfGolfShaftInfo>().GetByID(item.id) != nullptr;
        case ConfItemTypeEnum::BALL: return BallManager::CanAddBall(static_cast<ConfGolfBallEnum>(item.id));
    }
    // Reached when the type itself is none of the known values.
    return false;
}

bool ItemManager::CanGrantInFull(const ItemData& item) {
    // The item is run through the same replacement that OpenBox applies to its result. It counts
    // as received in full if one entry with an unchanged count comes back. CanGrant is still
    // needed, since a useless item replaced by an equal number of diamonds would look the same.
    const auto items = Refusal::ReplaceUnusableWithDiamonds({item});
    return CanGrant(item) && items.size() == 1 && items.front().count == item.count;
}

bool ItemManager::AddOneItem(const ItemData& itemData, ItemChangeReason reason, bool isReduce, bool save) {
    // INT64_MIN cannot be negated, so it is raised by one first. The 64-bit amount goes to
    // resources; the other types use the clamped int below.
    const std::int64_t amount = isReduce ? -std::max(itemData.count, -INT64_MAX) : itemData.count;
    const int count = ClampToInt(amount);
    switch (itemData.type) {
        case ConfItemTypeEnum::RESOUCE:
            AddResource(static_cast<ConfResourceEnum>(itemData.id), amount, reason, save);
            return true;
        case ConfItemTypeEnum::ABILITY:
            // From here on the meaning of id and count depends on the type. For an ability, the
            // count is experience.
            Ability().AddAbilityExp(static_cast<ConfAbilityEnum>(itemData.id), count, save);
            return true;
        case ConfItemTypeEnum::GOODS: AddGood(itemData.id, count, save); return true;
        case ConfItemTypeEnum::GOLF_SHAFT:
            // For a club, the count is the step it starts at and not a number of clubs: a count of
            // 5 adds one club at step 5.
            GolfShaftManager::Instance().AddNewGolfShaft(itemData.id, count, save);
            return true;
        case ConfItemTypeEnum::SHAFT_CHIP: AddGolfShaftChip(itemData.id, count, save); return true;
        // For a boost, the id is the rate and the count is the number of rounds.
        case ConfItemTypeEnum::EXP_BUFF: AddExpBuff(itemData.id, count, save); return true;
        case ConfItemTypeEnum::BALL: AddBall(itemData.id, count, save); return true;
    }
    // False means that the type is unknown. True says only that the item was handed to the method
    // for its type.
    return false;
}

// The records that the items change are saved in any case; with `save`, all records are.
void ItemManager::AddItem(const std::vector<ItemData>& itemData, ItemChangeReason reason, bool save) {
    // Must come first: an exception halfway through the list would leave the earlier items
    // granted.
    RequireGolferFor(itemData);
    std::vector<ItemData> merged;
    for (const ItemData& item : itemData) {
        // Matching entries are folded into the first of them, so 30 and 20 of the same good become
        // one grant of 50 and one change event. The order of first appearance is kept.
        const auto duplicate = std::find_if(merged.begin(), merged.end(), [&](const ItemData& earlier) {
            return ItemDataExtensions::Equals(earlier, item, false);
        });
        if (duplicate == merged.end()) {
            merged.push_back(item);
        } else {
            duplicate->count = SumWithoutOverflow(duplicate->count, item.count);
        }
    }

    ScopedSave scopedSave;
    // Each item is saved by its own method whatever the caller's flag says; the flag only adds the
    // wider save below.
    for (const ItemData& item : merged) AddOneItem(item, reason, false, true);
    if (save) SaveGolferAndAccount();
}

std::vector<ItemData> ItemManager::AddReward(const std::string& rewardStr, ItemChangeReason reason, bool save) {
    std::vector<ItemData> items = RewardUtil::StrToRewardList(rewardStr);
    AddItem(items, reason, save);
    // Returns the list as it was parsed, with repeated items still separate, which is not the
    // merged form that AddItem grants.
    return items;
}

// ── paying ──

bool ItemManager::CheckItemEnough(const ItemData& cost) {
    switch (cost.type) {
        case ConfItemTypeEnum::RESOUCE: return CheckResourceEnough(cost);
        case ConfItemTypeEnum::GOODS: return CheckGoodEnough(cost.id, ClampToInt(cost.count));
        case ConfItemTypeEnum::SHAFT_CHIP: return CheckGolfShaftChipEnough(cost.id, ClampToInt(cost.count));
        // Clubs, balls, abilities and boosts cannot be used as payment, so CostItem refuses them
        // before AddOneItem is reached.
        default: return false;
    }
}

bool ItemManager::CostItem(const ItemData& cost, ItemChangeReason reason) {
    // The check runs first and stops the expression, so a refused payment changes nothing.
    return CheckItemEnough(cost) && AddOneItem(cost, reason, true, true);
}

// Each cost is checked on its own, so an item that is listed twice may end up below zero.
bool ItemManager::CostItem(const std::vector<ItemData>& costs, ItemChangeReason reason) {
    // All costs are checked before the first is taken. If the second of three is too high, the
    // first is not lost.
    for (const ItemData& cost : costs) {
        if (!CheckItemEnough(cost)) return false;
    }
    ScopedSave scopedSave;
    for (const ItemData& cost : costs) AddOneItem(cost, reason, true, true);
    return true;
}

bool ItemManager::ExchangeItem(const ItemData& cost, const ItemData& reward, ItemChangeReason reason) {
    // Both the golfer and the use of the reward are checked before payment, so the player is not
    // charged for something that cannot be handed over.
    RequireGolferFor({reward});
    if (!CanGrant(reward)) return false;
    ScopedSave scopedSave;
    // The order matters: the reward is added only after CostItem has succeeded.
    return CostItem(cost, reason) && AddOneItem(reward, reason, false, true);
}

bool ItemManager::ExchangeItem(const std::vector<ItemData>& costs, const std::vector<ItemData>& rewards,
                               ItemChangeReason reason) {
    RequireGolferFor(rewards);
    // One reward that can be granted is enough for the exchange to go ahead, unlike the
    // single-item version, where the reward itself must be grantable. An empty list is refused,
    // since none_of is true for it.
    if (std::none_of(rewards.begin(), rewards.end(), CanGrant)) return false;
    ScopedSave scopedSave;
    if (!CostItem(costs, reason)) return false;
    AddItem(rewards, reason, true);
    return true;
}

std::string ItemManager::GetLackOfStr(const ItemData& itemData) {
    // Generic in the row type because every item type has its own table. An unknown id gives a
    // message with an empty name instead of a null access.
    const auto formatName = [](const char* key, const auto* row) {
        return Utility::SafeFormat(i18nManager::i18n(key), row ? row->Name.Text() : std::string());
    };
    switch (itemData.type) {
        case ConfItemTypeEnum::RESOUCE:
            return formatName("cs_lack_item", ConfTable<ConfResource>().GetByID(itemData.id));
        case ConfItemTypeEnum::GOODS: return formatName("cs_lack_item", ConfTable<ConfGoods>().GetByID(itemData.id));
        case ConfItemTypeEnum::GOLF_SHAFT:
            return formatName("cs_lack_item", ConfTable<ConfGolfShaftInfo>().GetByID(itemData.id));
        case ConfItemTypeEnum::SHAFT_CHIP:
            return formatName("cs_lack_item", ConfTable<ConfShaftChip>().GetByID(itemData.id));
        case ConfItemTypeEnum::ABILITY:
            return formatName("cs_ability_not_enough", ConfTable<ConfAbility>().GetByID(itemData.id));
        default: GolfDebug::LogWarning("GetLackOfStr , no str , itemData.Id", itemData.id); return {};
    }
}

// ── boxes and prices ──

// Items that the golfer could not receive in full are left out of the box. If a whole group is of no use, such as
// fragments when all clubs are finished, its items are replaced with diamonds.
std::vector<ItemData> ItemManager::OpenBox(int boxId, int count) {
    // Each group contributes one draw per box. Both buckets are filled in one pass over the table:
    // allItems has every row of the group, usableItems only those worth drawing.
    struct Group {
        int id;
        XShakeBucket<std::optional<ItemData>> usableItems, allItems;
    };
    std::vector<Group> groups;  // in the order of the table
    for (const ConfBoxReward& row : ConfTable<ConfBoxReward>().GetList()) {
        if (row.BoxId != boxId) continue;
        // A group is created at its first row, so rows of one group need not stand next to each
        // other in the table.
        auto group = std::ranges::find(groups, row.Group, &Group::id);
        if (group == groups.end()) group = groups.insert(groups.end(), {row.Group, {}, {}});
        const auto item = RewardUtil::StrToReward(row.Reward);
        group->allItems.AddItem(row.Weight, item);
        // A row without a reward is a chance to win nothing and stays among the usable ones. Rows
        // left out pass their share to the rest: with weights 60, 30 and 10 and the first
        // unusable, the others weigh 30 against 10.
        if (!item || CanGrantInFull(*item)) group->usableItems.AddItem(row.Weight, item);
    }

    std::vector<ItemData> items;
    for (int i = 0; i < count; ++i) {
        for (const Group& group : groups) {
            // Falls back to the full group when nothing in it is usable; the replacement at the
            // end then turns the drawn item into diamonds. Without the fallback, the group would
            // yield nothing.
            const auto item = (group.usableItems.GetCount() == 0 ? group.allItems : group.usableItems).GetOne();
            if (item && item->count > 0) items.push_back(*item);
        }
    }
    return Refusal::ReplaceUnusableWithDiamonds(items);
}

// Opens and grants one box at a time, because OpenBox judges what is usable by the current
// records. Ten boxes drawn at once would all be judged by the state before the first, even if an
// early one supplied the last fragments needed.
std::vector<ItemData> ItemManager::GrantBoxContents(int boxId, int count, ItemChangeReason reason) {
    std::vector<ItemData> items;
    const ScopedSave scopedSave;
    for (int i = 0; i < count; ++i) {
        const std::vector<ItemData> boxItems = OpenBox(boxId, 1);
        AddItem(boxItems, reason, true);
        items.insert(items.end(), boxItems.begin(), boxItems.end());
    }
    return items;
}

// An empty string means success; any other result is the message for the player. The received
// items are returned through itemDatas, which is cleared first so that a failure leaves no old
// items in it.
std::string ItemManager::BuyShopBox(std::vector<ItemData>& itemDatas, bool isTen, bool byAds, int shopBoxId) {
    itemDatas.clear();
    const ConfShopBox* box = ConfTable<ConfShopBox>().GetByID(shopBoxId);
    if (!box) {
        GolfDebug::LogError("BuyShopBox , ConfShopBox == null , shopBoxId = ", shopBoxId);
        return i18nManager::i18n("cs_openbox_fail");
    }
    // Ten boxes have a price of their own in the table, not ten times the single one.
    const int price = byAds ? 0 : DecodeUtilExtension::Decode(isTen ? box->TenDiamondEncode : box->DiamondEncode);
    // GetLackOfStr reads the type and id but not the count, so the amount of 1 has no effect on
    // the message.
    if (!byAds && !CheckDiamondEnough(price)) return GetLackOfStr(RewardUtil::DiamondToData(1));

    FastLink::RoleData();  // throws if there is no golfer: the box may hold items that need one
    ScopedSave scopedSave;
    itemDatas = GrantBoxContents(box->BoxId, isTen ? 10 : 1, ItemChangeReason::OpenShopBox);
    // Leaves before the payment below, so a box that yields nothing costs nothing.
    if (itemDatas.empty()) return i18nManager::i18n("cs_openbox_fail");
    // The balance was checked before the box was opened, and the contents can only have raised it
    // since.
    if (!byAds) AddDiamond(-price, ItemChangeReason::OpenShopBox, true);
    return {};
}

std::string ItemManager::GetRecoverDiamond(bool isEnergy) {
    // Can be negative when energy is above the initial maximum; the price is then 0.
    const int missing =
        isEnergy ? ConfConst::INIT_MAX_HP - Role().GetEnergy() : ConfConst::MAX_STATUS - FastLink::RoleData().status;
    const int pointsPerDiamond = isEnergy ? ConfConst::HP_PER_DIAMOND : ConfConst::STATUS_PER_DIAMOND;
    // Rounds up so that a started diamond is paid in full: 7 missing points at 5 per diamond give
    // (7 + 5 - 1) / 5 = 2. The result is encoded, the form that ReduceDiamond and
    // CheckDiamondEnough accept.
    return DecodeUtilExtension::Encode(missing <= 0 ? 0 : (missing + pointsPerDiamond - 1) / pointsPerDiamond);
}

namespace {
// What the remaining rounds of the running boost are worth in diamonds, at the offer's price per round.
int RemainingBoostValue(const ConfExchange& offer, const ItemData& boost) {
    // Whole-number division rounds the price per round down. An offer of 100 diamonds for 30
    // rounds gives 3 per round, so 12 remaining rounds are worth 36. An offer with no rounds is
    // worth 0 instead of dividing by zero.
    const int diamondsPerRound =
        boost.count == 0 ? 0 : DecodeUtilExtension::Decode(offer.Diamond) / ClampToInt(boost.count);
    return TruncateToInt(static_cast<float>(FastLink::RoleData().luckyBallData.LeftCount) *
                         static_cast<float>(diamondsPerRound));
}
}  // namespace

void ItemManager::EndAndRefundExpBuff() {
    ::RoleData& role = FastLink::RoleData();
    LuckyBallData& activeBoost = role.luckyBallData;
    if (activeBoost.LeftCount <= 0) return;
    ScopedSave scopedSave;
    for (const int id : ConfConst::LUCKYBALL_EXCHANGE_IDS) {
        const ConfExchange* const offer = ConfTable<ConfExchange>().GetByID(id);
        const auto boost = offer ? RewardUtil::StrToReward(offer->Reward) : std::nullopt;
        // The running boost stores no offer id, so its offer is recognised by the rate. A boost
        // whose rate matches no offer ends without a refund.
        const int refund = boost && boost->id == activeBoost.AddRate ? RemainingBoostValue(*offer, *boost) : 0;
        if (refund > 0) AddDiamond(refund, ItemChangeReason::BuyLuckyBall, true);
    }
    // Must stay after the loop: RemainingBoostValue reads LeftCount, and clearing it earlier would
    // make every refund 0.
    activeBoost.LeftCount = 0;
    SaveData(role);
}

// Finds the offer that matches the running boost's rate and prices the step to the next one.
// resCode is 0 if an upgrade exists, 1 if the boost is already the strongest and -1 if no offer
// matches; exchangeId is set only for 0.
int ItemManager::GetUpgardeLuckyBallDiamond(int& resCode, int& exchangeId) {
    resCode = exchangeId = -1;
    const auto& offers = ConfConst::LUCKYBALL_EXCHANGE_IDS;  // from the weakest to the strongest
    const LuckyBallData& activeBoost = FastLink::RoleData().luckyBallData;
    for (std::size_t i = 0; i < std::size(offers); ++i) {
        const ConfExchange* offer = ConfTable<ConfExchange>().GetByID(offers[i]);
        const auto boost = offer ? RewardUtil::StrToReward(offer->Reward) : std::nullopt;
        if (!boost || boost->id != activeBoost.AddRate) continue;
        // Must come before offers[i + 1] is read below, which would lie past the end for the last
        // offer.
        if (i + 1 == std::size(offers)) {
            resCode = 1;
            return 0;
        }
        const ConfExchange& next = ConfTable<ConfExchange>().GetOrThrow(offers[i + 1]);
        const int price = DecodeUtilExtension::Decode(next.Diamond);
        resCode = 0;
        exchangeId = next.Id;
        // Remaining rounds count towards the price: a next offer of 200 with 36 diamonds of value
        // left costs 164. If the rest is worth more than the next offer, the upgrade is free and
        // the difference is not paid out.
        return std::max(0, price - RemainingBoostValue(*offer, *boost));
    }
    return 0;
}
// Uses the same offers and result codes as the method above, so buyShopId receives the id of a
// ConfExchange row.
int ItemManager::GetUpgardeCheering_Diamond(int& resCode, int& buyShopId) {
    return GetUpgardeLuckyBallDiamond(resCode, buyShopId);
}
}  // namespace GameLogic
