// An item of the league. Only the server grants and takes items; creating an object of this class changes nothing.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "facade/Items.h"
#include "protocol/Messages.h"

class LGItemData : public ItemBase<ConfPvpItemTypeEnum> {
public:
    LGItemData() = default;
    LGItemData(ConfPvpItemTypeEnum type, int id, std::int64_t count);  // looks up texts, icon and tier
    explicit LGItemData(const proto::GameItemData& item)
        : LGItemData(static_cast<ConfPvpItemTypeEnum>(item.type()), item.id(), item.count()) {}
    static std::vector<LGItemData> ToLGItemDataList(
        const google::protobuf::RepeatedPtrField<proto::GameItemData>& gameItemDataList);

    std::unique_ptr<IItemData> Copy() const override { return std::make_unique<LGItemData>(*this); }
    SpriteName GetSprite() const override;
    std::int64_t GetNowCount() const override;  // how many the player has; for a club, its number of stars
};

// Reward strings of the league: "1:1:500|2:300002:1". Malformed entries are logged and left out.
namespace LGRewardUtil {
std::optional<LGItemData> StrToReward(const std::string& str);
std::vector<LGItemData> StrToRewardList(const std::string& str);
}  // namespace LGRewardUtil
