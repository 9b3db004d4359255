/*
 * Describes an item by type, id and count, and answers questions about it by its type. The
 * constructor looks up texts, icon and tier once, from the configuration tables or, for balls,
 * through the ball manager. Later calls use these copies for display, while owned amounts are
 * asked from the managers each time. Building a ball therefore needs the ball manager to be
 * installed already. The functions at the end apply the same checks to whole lists, such as the
 * costs of a purchase.
 */
#include "facade/Items.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"

namespace {
// Picture atlases for each kind of item. The picture of a ball has the ball's number as its name.
constexpr const char* kGoodsAtlas = "SpriteAtlas/goodIcon";
constexpr const char* kBallAtlas = "SpriteAtlas/ball";
constexpr const char* kAbilityAtlas = "SpriteAtlas/trainSpecialIcon";

// Works for tables with and without an Icon column. When the row is missing, it logs the id and
// leaves the item as the caller prepared it.
template <class Row>
void FillFromRow(ItemData& item, const char* errorText) {
    const Row* row = ConfTable<Row>().GetByID(item.id);
    if (!row) return GolfDebug::LogError(errorText, item.id);
    item.itemName = row->Name;
    item.itemDesc = row->Desc;
    // Decided at compile time for each row type. A row type with an Icon member must also have a
    // Tier, which replaces the tier set before the call.
    if constexpr (requires { row->Icon; }) {
        item.icon = row->Icon;
        item.tier = row->Tier;
    } else {
        // Without an Icon column the id serves as the picture name, and the tier chosen by the
        // caller stays.
        item.icon = std::to_string(item.id);
    }
}

// Fills in texts, icon and tier. If the table row is missing, the texts stay empty.
void FillFromTable(ItemData& item) {
    // A default for types whose row brings no tier, and for rows that are not found.
    item.tier = 1;
    switch (item.type) {
        case ConfItemTypeEnum::RESOUCE: return FillFromRow<ConfResource>(item, "ItemTypeData not found, itemId = ");
        case ConfItemTypeEnum::ABILITY:
            item.tier = 3;
            return FillFromRow<ConfAbility>(item, "AbilityData not found, abilityId = ");
        case ConfItemTypeEnum::GOODS: return FillFromRow<ConfGoods>(item, "GoodsData not found, goodsId = ");
        case ConfItemTypeEnum::GOLF_SHAFT:
            return FillFromRow<ConfGolfShaftInfo>(item, "GolfShaftData not found, shaftId = ");
        case ConfItemTypeEnum::SHAFT_CHIP:
            return FillFromRow<ConfShaftChip>(item, "ShaftChipData not found, shaftChipId = ");
        // An experience buff has no table row: its id and count are themselves the numbers that
        // ItemDesc puts into the text.
        case ConfItemTypeEnum::EXP_BUFF:
            item.tier = 2;
            item.icon = std::to_string(item.id);
            item.itemName = TextKey("cs_exp_add");
            item.itemDesc = TextKey("cs_exp_add_days");
            return;
        case ConfItemTypeEnum::BALL: {
            item.tier = 3;
            item.icon = std::to_string(item.id);
            const ConfGolfBall* ball = GameLogic::Ball().GetBallConfig(static_cast<ConfGolfBallEnum>(item.id));
            if (!ball) return GolfDebug::LogError("BallData not found, ballId = ", item.id);
            item.itemName = ball->Name;
            item.itemDesc = ball->TipDesc;
            return;
        }
    }
    // Reached only by a type without a case above, since each case returns.
    GolfDebug::LogError("type not support type=", item.type);
}
}  // namespace

ItemData::ItemData(ConfItemTypeEnum type, int id, std::int64_t count) : ItemBase(type, id, count) {
    FillFromTable(*this);
}

std::string ItemData::ItemDesc() const {
    // The buff's text is formatted on each call, with the id as {0} and the count as {1}, so a
    // count changed after construction is shown correctly.
    return type == ConfItemTypeEnum::EXP_BUFF ? Utility::SafeFormat(itemDesc.Text(), id, count) : itemDesc.Text();
}

SpriteName ItemData::GetSprite() const {
    switch (type) {
        case ConfItemTypeEnum::RESOUCE:
        case ConfItemTypeEnum::GOODS:
        case ConfItemTypeEnum::SHAFT_CHIP: return {kGoodsAtlas, icon};
        case ConfItemTypeEnum::BALL: return {kBallAtlas, std::to_string(id)};
        // the goods' atlas would be wrong: its picture "1" is money, not ability 1
        case ConfItemTypeEnum::ABILITY: return {kAbilityAtlas, "train_" + std::to_string(id)};
        case ConfItemTypeEnum::EXP_BUFF: return {kGoodsAtlas, icon};
        // Golf shafts have no case here, so they also log the warning and use the goods' atlas.
        default:
            GolfDebug::LogWarning("ItemData , GetSprite , switch default , type = ", type, " , id = ", id);
            return {kGoodsAtlas, icon};
    }
}

bool ItemData::CanBeOwned() const {
    switch (type) {
        // Experience is the one resource that does not count as owned. Abilities, golf shafts and
        // experience buffs fall to the default and are refused too.
        case ConfItemTypeEnum::RESOUCE: return static_cast<ConfResourceEnum>(id) != ConfResourceEnum::EXP;
        case ConfItemTypeEnum::GOODS:
        case ConfItemTypeEnum::SHAFT_CHIP:
        case ConfItemTypeEnum::BALL: return true;
        default: return false;
    }
}

std::int64_t ItemData::GetNowCount() const {
    switch (type) {
        case ConfItemTypeEnum::RESOUCE: return GameLogic::Item().GetResourceCount(static_cast<ConfResourceEnum>(id));
        case ConfItemTypeEnum::GOODS: return GameLogic::Item().GetGoodCount(id);
        case ConfItemTypeEnum::SHAFT_CHIP: return GameLogic::Item().GetShaftChipCount(id);
        case ConfItemTypeEnum::BALL: return GameLogic::Ball().GetBallCount(static_cast<ConfGolfBallEnum>(id));
        // Types without a stored amount log a warning and count as 0.
        default:
            GolfDebug::LogWarning("ItemData , GetNowCount , switch default , type = ", type, " , id = ", id);
            return 0;
    }
}

void IItemData::SetDiscount(int offPercent) {
    if (offPercent == 0) return;
    // Rounds down in the buyer's favour: 15 percent off 99 gives 85 * 99 / 100 = 84.15, so 84. A
    // discount above 100 percent would make the product negative, hence the lower limit of 0.
    SetCount(std::max(0, FloorToInt(static_cast<float>(100 - offPercent) * static_cast<float>(Count()) / 100.0f)));
}

std::string ItemData::GetLackOfStr() const {
    return Utility::SafeFormat(i18nManager::i18n("cs_lack_item"), ItemName());
}

namespace ItemDataExtensions {
// Texts, icon and tier are not compared, because the constructor derives them from type and id.
bool Equals(const ItemData& a, const ItemData& b, bool needCountSame) {
    return a.type == b.type && a.id == b.id && (!needCountSame || a.count == b.count);
}

std::vector<ItemData> ToItemDataList(const std::string& rewardsStr) { return RewardUtil::StrToRewardList(rewardsStr); }

// Only the first reward of the string is used; further ones are dropped. The result is empty if
// the string yields no reward.
std::optional<ItemData> ToSingleItemData(const std::string& rewardStr) {
    const auto items = ToItemDataList(rewardStr);
    if (items.empty()) return std::nullopt;
    return items.front();
}

// An empty list is enough, so something without a cost can always be paid.
bool IsEnough(const std::vector<ItemData>& list) {
    return std::all_of(list.begin(), list.end(), [](const ItemData& item) { return item.IsEnough(); });
}

// Names only the first item that is lacking, in list order. An empty string means that nothing is
// lacking, which matches IsEnough returning true for the same list.
std::string GetLackOfStr(const std::vector<ItemData>& list) {
    for (const ItemData& item : list) {
        if (!item.IsEnough()) return item.GetLackOfStr();
    }
    return {};
}
}  // namespace ItemDataExtensions
