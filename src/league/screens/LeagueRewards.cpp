#include "league/screens/LeagueRewards.h"

#include "core/GolfDebug.h"
#include "league/LGItemData.h"
#include "ui/common/UIUtil.h"

void UIUtil::ShowRewards(const google::protobuf::RepeatedPtrField<proto::GameItemData>& gameItemDataList) {
    std::vector<std::shared_ptr<const IItemData>> items;
    for (const auto& given : gameItemDataList) {
        if (auto item = std::make_shared<LGItemData>(given); !item->itemName.empty()) {
            items.push_back(std::move(item));
        } else {
            GolfDebug::LogWarning("UIUtil , ShowRewards , gameItemData.Type = ", given.type(),
                                  " , gameItemData.Id = ", given.id());
        }
    }
    ShowRewards(std::move(items));
}

void UIUtil::ShowRewards(const google::protobuf::RepeatedPtrField<proto::GiftRewardData>& itemDatas) {
    for (const auto& gift : itemDatas) ShowRewards(gift.gameitems());
}
