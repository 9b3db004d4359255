/*
 * Turns a type, an id and a count into a league item that can be shown. The type selects the table
 * for the texts, icon and tier, and later the place of the sprite and the player record that is
 * counted. Items from the server and from reward strings go through the same constructor, so they
 * are filled in alike.
 */
#include "league/LGItemData.h"

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "facade/RewardUtil.h"
#include "net/LGUpdateDataManager.h"

namespace {
constexpr const char *kGoodsAtlas = "SpriteAtlas/LgGoodIcon", *kBallAtlas = "SpriteAtlas/ball",
                     *kClubFolder = "Icons/LgShaftIcon/";

// The row types have different columns, so the choice is made at compile time. A row type without
// Desc must have TipDesc, and one with Icon must also have Tier, or this doesn't compile.
template <class Row>
void FillFromTable(LGItemData& item, const char* tableName) {
    const Row* const row = ConfTable<Row>().GetByID(item.id);
    // The item stays usable as a type, id and count, and keeps the tier that the constructor has
    // set.
    if (!row) return GolfDebug::LogError("LGItemData , LGItemData , ", tableName, " == null, id = ", item.id);
    item.itemName = row->Name;
    if constexpr (requires { row->Desc; }) {
        item.itemDesc = row->Desc;
    } else {
        item.itemDesc = row->TipDesc;
    }
    if constexpr (requires { row->Icon; }) {
        item.icon = row->Icon;
        item.tier = row->Tier;
    } else {
        // Without an icon column the id is the sprite's name, and the constructor's tier stays.
        item.icon = std::to_string(item.id);
    }
}
}  // namespace

LGItemData::LGItemData(ConfPvpItemTypeEnum type, int id, std::int64_t count) : ItemBase(type, id, count) {
    // Set before the switch, because FillFromTable overwrites it where the table has a tier.
    tier = type == ConfPvpItemTypeEnum::SHAFT || type == ConfPvpItemTypeEnum::BALL ? 3 : 1;
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE: FillFromTable<ConfPvpResource>(*this, "confPvpResource"); break;
        case ConfPvpItemTypeEnum::GOODS: FillFromTable<ConfPvpGoods>(*this, "confPvpGoods"); break;
        case ConfPvpItemTypeEnum::SHAFT: FillFromTable<ConfPvpClub>(*this, "confPvpClub"); break;
        case ConfPvpItemTypeEnum::BALL: FillFromTable<ConfPvpBall>(*this, "confPvpBall"); break;
        default: GolfDebug::LogError("LGItemData , LGItemData , type not support type=", type);
    }
}

std::vector<LGItemData> LGItemData::ToLGItemDataList(
    const google::protobuf::RepeatedPtrField<proto::GameItemData>& gameItemDataList) {
    // Builds each item in place from its message, which also allows the explicit constructor.
    return {gameItemDataList.begin(), gameItemDataList.end()};
}

SpriteName LGItemData::GetSprite() const {
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE:
        case ConfPvpItemTypeEnum::GOODS: return {kGoodsAtlas, icon};
        case ConfPvpItemTypeEnum::SHAFT: return {kClubFolder, icon};
        // Balls ignore the icon field: ball 7 uses the sprite "item_7".
        case ConfPvpItemTypeEnum::BALL: return {kBallAtlas, "item_" + std::to_string(id)};
    }
    GolfDebug::LogWarning("LGItemData , GetSprite , switch default , type = ", type, " , id = ", id);
    return {kGoodsAtlas, icon};
}

std::int64_t LGItemData::GetNowCount() const {
    const auto& data = LGUpdateDataManager::Instance();
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE: return data.GetResouceCount(static_cast<ConfPvpResourceEnum>(id));
        case ConfPvpItemTypeEnum::GOODS: return PlayerRecords::GetGoodsCount(data.UpdateListData(), id);
        case ConfPvpItemTypeEnum::SHAFT: return PlayerRecords::GetClubStar(data.UpdateListData(), id);
        case ConfPvpItemTypeEnum::BALL: return PlayerRecords::GetBallCount(data.UpdateListData(), id);
    }
    GolfDebug::LogWarning("LGItemData , GetNowCount , switch default , type = ", type, " , id = ", id);
    return 0;
}

std::optional<LGItemData> LGRewardUtil::StrToReward(const std::string& str) {
    // An empty string just means no reward, so it isn't logged, unlike one that can't be read.
    if (str.empty()) return std::nullopt;
    if (const auto entry = RewardUtil::ReadTypeIdAndCount(str))
        return LGItemData(static_cast<ConfPvpItemTypeEnum>((*entry)[0]), (*entry)[1], (*entry)[2]);
    GolfDebug::LogError("LGStrToReward error, str = ", str);
    return std::nullopt;
}

std::vector<LGItemData> LGRewardUtil::StrToRewardList(const std::string& str) {
    std::vector<LGItemData> items;
    if (IsBlank(str)) return items;
    // A bad entry is skipped and the others stay, so the list can be shorter than the string
    // suggests.
    for (const std::string& entry : Split(str, "|")) {
        if (auto item = StrToReward(entry)) items.push_back(std::move(*item));
    }
    return items;
}
