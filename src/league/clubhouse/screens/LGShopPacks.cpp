/*
 * Shows a row of the shop table in a pack and starts the purchase on a click. SetData stores the
 * row that PriceText, Cost and Buy later dereference, and OnEnable connects the buttons to the Buy
 * of the concrete pack. Diamonds are priced and sold by PurchaseManager, while gold costs diamonds
 * from the player's bag.
 */
#include "league/clubhouse/screens/LGShopPacks.h"

#include <proto/proto_shop.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "league/LGItemData.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"
#include "shop/PurchaseManager.h"
#include "ui/common/IconUtil.h"

namespace {
std::int64_t RewardCount(const std::string& reward) {
    const auto item = LGRewardUtil::StrToReward(reward);
    return item ? item->count : 0;
}
}  // namespace

// The row is stored first because PriceText reads it. Only its address is kept, so it has to stay
// alive.
void LGShopPack::SetData(const ConfPvpShop& row) {
    confPvpShop_ = &row;
    count->text = "+" + Utility::ChangeThousandsSeparator(RewardCount(row.Reward));
    price->text = PriceText();
    icon->sprite = IconUtil::GetShopDiamondIcon(row.Icon);
}

void LGShopPack::OnEnable() {
    for (Button* const button : GetNode()->GetAllInChildren<Button>(true)) {
        listeners_.Add(button->onClick, [this] {
            if (confPvpShop_) Buy();
        });
    }
}

std::string LGShopDiamondItem::PriceText() const {
    return PurchaseManager::GetPriceStr(PurchaseConfigEnum::LGShop, confPvpShop_->Id);
}

void LGShopDiamondItem::Buy() {
    PlayClickAndLog("LGShopDiamondItem", ("OnClickBuyBtn" + count->text.Get()).c_str());
    PurchaseManager::Purchase(PurchaseConfigEnum::LGShop, confPvpShop_->Id);
}

// The price is written like a reward, so the same parser reads it; an unreadable one becomes 0.
int LGShopGoldItem::Cost() const { return static_cast<int>(RewardCount(confPvpShop_->Price)); }

std::string LGShopGoldItem::PriceText() const { return Utility::ChangeThousandsSeparator(Cost()); }

void LGShopGoldItem::Buy() {
    PlayClickAndLog("LGShopGoldItem", ("OnClickBuyBtn" + count->text.Get()).c_str());
    if (!LG::Bag().IsResourcesEnough(ConfPvpResourceEnum::DIAMOND, Cost(), true)) return;
    LG::Network().SendBuyShopGoods(confPvpShop_->Id, [](proto::RetCode code, const auto& reply) {
        // Any other code shows no rewards.
        if (code == proto::SUCCESS) UIUtil::ShowRewards(reply->rewards());
    });
}
