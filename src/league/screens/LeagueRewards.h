// Shows rewards from the league's server in a pop-up. The server has already granted them.
#pragma once

#include "protocol/Messages.h"

namespace UIUtil {
// Items that are not in this version's tables are logged and left out.
void ShowRewards(const google::protobuf::RepeatedPtrField<proto::GameItemData>& gameItemDataList);
// Opens one pop-up for each gift.
void ShowRewards(const google::protobuf::RepeatedPtrField<proto::GiftRewardData>& itemDatas);
}  // namespace UIUtil
