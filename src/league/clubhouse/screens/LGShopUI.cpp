/*
 * Runs the shop screen: it fills the packs and the box prices from the config tables and sells the
 * box. BuyFragment checks the diamonds and sends the request, OpenBox keeps the rewards from the
 * reply while the animation runs, and ShowBoxContent hands them out. The flag
 * isPlayingFragmentAmin_ links these steps, as it tells whether boxContent_ still has to be shown.
 */
#include "league/clubhouse/screens/LGShopUI.h"

#include <proto/proto_shop.pb.h>

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"

namespace {
constexpr const char* kShopScreen = "LGShopUI";
constexpr int kBoxId = 1;
constexpr float kOpeningSeconds = 0.6666667f;

template <class Pack>
void FillPacks(const FieldList<Pack>& packs, std::span<const int> ids) {
    // The index moves on only when a row is found, so an unknown id leaves no gap between packs.
    // Ids beyond the number of packs are ignored, and packs beyond the number of ids are left as
    // they are.
    int index = 0;
    for (const int id : ids) {
        const auto* const row = ConfTable<ConfPvpShop>().GetByID(id);
        if (row && index < packs.Count()) packs[index++]->SetData(*row);
    }
}
}  // namespace

void LGShopUI::OnPropertiesSet() {
    scrollView->SetVerticalNormalizedPosition(1);
    SetBoxInfo();
    FillPacks(shopGoldItemList, ConfPvpConst::SHOP_GOLD_ITEM_IDS);
    FillPacks(shopDiamondItemList, ConfPvpConst::SHOP_DIAMOND_ITEM_IDS);
    ShowBoxContent();
    bagSpine->Play("ShopUI/std", true);
}

void LGShopUI::AddListeners() {
    On(returnBtn, [] {
        PlayClickAndLog(kShopScreen, "OnClickReturnBtn");
        UIController::Instance().HidePanel<LGShopUI>();
    });
    On(buyOneBtn, [this] {
        PlayClickAndLog(kShopScreen, "OnClickBuyOneBtn");
        BuyFragment(false);
    });
    On(buyTenBtn, [this] {
        PlayClickAndLog(kShopScreen, "OnClickBuyTenBtn");
        BuyFragment(true);
    });
}

// Rewards of a box that is still opening are shown now, because ending the animation also drops
// its callback.
void LGShopUI::RemoveListeners() { ShowBoxContent(); }

void LGShopUI::SetBoxInfo() {
    const auto& box = ConfTable<ConfPvpBox>().GetOrThrow(kBoxId);
    onePrice->text = Utility::SafeFormat("x{0:N0}", box.Diamond);
    tenPrice->text = Utility::SafeFormat("x{0:N0}", box.TenDiamond);
    // Compares the price of ten with ten times the price of one. With prices of 100 and 900, this
    // is 100 - 90000 / 1000 = 10. A price of 0 gives no discount and avoids a division by zero.
    const int discount = box.Diamond > 0 ? 100 - box.TenDiamond * 100 / (box.Diamond * 10) : 0;
    buyTenDiscount->SetActive(discount > 0);
    tenDicsountPec->text = std::to_string(discount) + "%OFF";
}

void LGShopUI::BuyFragment(bool isTen) {
    if (isPlayingFragmentAmin_) return;
    const auto& box = ConfTable<ConfPvpBox>().GetOrThrow(kBoxId);
    if (!LG::Bag().IsResourcesEnough(ConfPvpResourceEnum::DIAMOND, isTen ? box.TenDiamond : box.Diamond, true)) return;
    LG::Network().SendOpenBox(box.Id, isTen, {this, [this](proto::RetCode code, const auto& reply) {
                                                  if (code == proto::SUCCESS) OpenBox(reply->rewards());
                                              }});
}

void LGShopUI::OpenBox(Rewards rewards) {
    if (!GetNode()->IsActive()) return UIUtil::ShowRewards(rewards);  // the player has left the shop
    // The flag is set only when a reply arrives, so two requests can be under way at once. This
    // shows the first box's rewards before the second one overwrites them.
    ShowBoxContent();
    boxContent_ = std::move(rewards);
    isPlayingFragmentAmin_ = true;
    bagSpine->Play("ShopUI/play");
    bagSpine->Queue("ShopUI/std", true);
    fragmentAmin_ = Tweens::NewSequence();
    fragmentAmin_.SetLookupKey(this);
    fragmentAmin_.AppendInterval(kOpeningSeconds).AppendCallback([this] { ShowBoxContent(); });
}

// Ends the animation of the box and shows its content, also when the player closes the shop meanwhile.
void LGShopUI::ShowBoxContent() {
    fragmentAmin_.Kill();
    // Resetting the flag and the content in the same step makes a repeated call harmless: each box
    // is shown once.
    if (std::exchange(isPlayingFragmentAmin_, false)) UIUtil::ShowRewards(std::exchange(boxContent_, {}));
}
