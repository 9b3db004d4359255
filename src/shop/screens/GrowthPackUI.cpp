#include "shop/screens/GrowthPackUI.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "facade/RewardUtil.h"
#include "shop/PurchaseManager.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/Show.h"

void GrowthPackUI::OnPropertiesSet() {
    const auto& rows = ConfTable<ConfTriggerShop>().GetList();
    const auto row = std::ranges::find_if(rows, [](const ConfTriggerShop& row) {
        return row.Type == static_cast<int>(ConfTriggerShopTypeEnum::Growth) && row.IsPurchase == 1;
    });
    confShop_ = row == rows.end() ? nullptr : &*row;
    if (!confShop_) GolfDebug::LogError("GrowthPackUI , OnPropertiesSet , there is no growth pack");
    priceText->text = confShop_ ? PurchaseManager::GetPriceStr(PurchaseConfigEnum::TriggerShop, confShop_->Id) : "";
}

void GrowthPackUI::AddListeners() {
    On(closeBtn, UIUtil::ClickToHide<GrowthPackUI>);
    On(buyBtn, [this] {
        UIUtil::PlayClick();
        if (confShop_) PurchaseManager::Purchase(PurchaseConfigEnum::TriggerShop, confShop_->Id);
    });
}

void GrowthPackUI::AfterActive() {
    ShowItems(confShop_ ? RewardUtil::StrToRewardList(confShop_->Reward) : std::vector<ItemData>());
}

void GrowthPackUI::ShowItems(const std::vector<ItemData>& items) {
    constexpr float kText = 0.3f, kItem = 0.3f, kItemGap = 0.05f, kItems = 3 * kText;
    RewardUtil::SetItemDataListToFixRewardItemList(items, rewardItemList, false);
    const auto rect = [](Component& part) { return RectTransform::Of(part.GetNode()); };
    std::vector<ShowStep> steps = {
        {rect(*text1Group), ShowProperty::Alpha, 0, 1, kText, kText, Ease::InOutSine},
        {rect(*text2Group), ShowProperty::Alpha, 0, 1, 2 * kText, kText, Ease::InOutSine},
    };
    const int count = static_cast<int>(items.size());
    for (int i = 0; i < std::min(count, rewardItemList.Count()); ++i) {
        const float start = kItems + static_cast<float>(i) * kItemGap;
        steps.push_back({rect(*rewardItemList[i]), ShowProperty::Scale, 0, 1, start, kItem, Ease::OutBack});
        steps.push_back({rect(*rewardItemList[i]), ShowProperty::Alpha, 0, 1, start, kItem});
    }
    const float last = count == 0 ? 0 : static_cast<float>(count - 1) * kItemGap + kItem;
    steps.push_back({rect(*buyBtn), ShowProperty::Scale, 0, 1, kItems + last, 0.1f, Ease::OutBack});
    PlayShow(show_, this, steps);
}
