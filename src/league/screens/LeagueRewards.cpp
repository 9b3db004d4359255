/*
 * Turns reward messages into items for the pop-up: the gift overload calls the message overload
 * once per gift, and that one ends in the overload that takes a list of items.
 */
#include "league/screens/LeagueRewards.h"

#include "core/GolfDebug.h"
#include "league/LGItemData.h"
#include "ui/common/UIUtil.h"

void UIUtil::ShowRewards(const google::protobuf::RepeatedPtrField<proto::GameItemData>& gameItemDataList) {
    std::vector<std::shared_ptr<const IItemData>> items;
    for (const LGItemData& item : LGItemData::ToLGItemDataList(gameItemDataList)) {
        if (!item.ItemName().empty()) {
            // The converted list ends with the loop, so the pop-up gets copies.
            items.push_back(item.Copy());
        } else {
            GolfDebug::LogWarning("UIUtil , ShowRewards , gameItemData.Type = ", static_cast<int>(item.type),
                                  " , gameItemData.Id = ", item.id);
        }
    }
    ShowRewards(std::move(items));
}

void UIUtil::ShowRewards(const google::protobuf::RepeatedPtrField<proto::GiftRewardData>& itemDatas) {
    for (const auto& gift : itemDatas) ShowRewards(gift.gameitems());
}
