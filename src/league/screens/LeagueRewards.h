// What the league's server gave, in the pop-up that shows all rewards. Granted it has already.
#pragma once

#include "protocol/Messages.h"

namespace UIUtil {
// An item that this version's tables lack is logged and left out.
void ShowRewards(const google::protobuf::RepeatedPtrField<proto::GameItemData>& gameItemDataList);
void ShowRewards(const google::protobuf::RepeatedPtrField<proto::GiftRewardData>& itemDatas);  // a pop-up for each
}  // namespace UIUtil
