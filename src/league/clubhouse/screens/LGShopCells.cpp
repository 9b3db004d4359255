/*
 * Fills a shop pack from its config row and buys that row when a button in the pack is clicked.
 * The price and purchase methods read the stored row, so SetData has to run before them. Diamond
 * packs go through PurchaseManager, gold packs through a request to the league's server.
 */
#include "league/clubhouse/screens/LGShopCells.h"

#include "league/LG.h"
#include "league/LGItemData.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/Press.h"
#include "shop/PurchaseManager.h"
#include "ui/common/IconUtil.h"

namespace {
// Text that gives no item counts as 0.
std::int64_t Count(const std::string& reward) {
    const auto item = LGRewardUtil::StrToReward(reward);
    return item ? item->count : 0;
}
}  // namespace

// Keeps only the address of the row, so the row must outlive the pack's use of it.
void LGShopPack::SetData(const ConfPvpShop& row) {
    confPvpShop_ = &row;
    count->text = "+" + Utility::ChangeThousandsSeparator(Count(row.Reward));
    price->text = PriceText();
    icon->sprite = IconUtil::GetShopDiamondIcon(row.Icon);
}

void LGShopPack::OnEnable() {
    for (Button* const button : GetNode()->GetAllInChildren<Button>(true)) {
        // Clicks before the first SetData do nothing.
        listening_.Add(button->onClick, [this] {
            if (confPvpShop_) Buy();
        });
    }
}

std::string LGShopDiamondItem::PriceText() const {
    return PurchaseManager::GetPriceStr(PurchaseConfigEnum::LGShop, confPvpShop_->Id);
}

void LGShopDiamondItem::Buy() {
    Press("LGShopDiamondItem", ("OnClickBuyBtn" + count->text.Get()).c_str());
    PurchaseManager::Purchase(PurchaseConfigEnum::LGShop, confPvpShop_->Id);
}

int LGShopGoldItem::Cost() const { return static_cast<int>(Count(confPvpShop_->Price)); }

std::string LGShopGoldItem::PriceText() const { return Utility::ChangeThousandsSeparator(Cost()); }

void LGShopGoldItem::Buy() {
    Press("LGShopGoldItem", ("OnClickBuyBtn" + count->text.Get()).c_str());
    // Without enough diamonds, no request is sent.
    if (!LG::Bag().IsResourcesEnough(ConfPvpResourceEnum::DIAMOND, Cost(), true)) return;
    LG::Network().SendBuyShopGoods(confPvpShop_->Id, [](proto::RetCode code, const auto& reply) {
        if (code == proto::SUCCESS) UIUtil::ShowRewards(reply->rewards());
    });
}
