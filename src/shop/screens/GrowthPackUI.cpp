/*
 * Shows the first trigger-shop row of type Growth whose IsPurchase is 1, and starts its purchase.
 * OnPropertiesSet picks the row into confShop_, which the buy button and AfterActive read later,
 * so it has to run before them. Without such a row the panel still opens, but with an empty price,
 * no items and a buy button that only clicks.
 */
#include "shop/screens/GrowthPackUI.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "facade/RewardUtil.h"
#include "shop/PurchaseManager.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

void GrowthPackUI::OnPropertiesSet() {
    const auto& rows = ConfTable<ConfTriggerShop>().GetList();
    const auto row = std::ranges::find_if(rows, [](const ConfTriggerShop& row) {
        return row.Type == ConfTriggerShopTypeEnum::Growth && row.IsPurchase == 1;
    });
    // This is a pointer to the element in the list and not a copy, so it holds only while the
    // table's list stays in place.
    confShop_ = row == rows.end() ? nullptr : &*row;
    if (!confShop_) GolfDebug::LogError("GrowthPackUI , OnPropertiesSet , there is no growth pack");
    priceText->text = confShop_ ? PurchaseManager::GetPriceStr(PurchaseConfigEnum::TriggerShop, confShop_->Id) : "";
}

void GrowthPackUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<GrowthPackUI>);
    On(buyBtn, [this] {
        UIUtil::PlayClick();
        if (confShop_) PurchaseManager::Purchase(PurchaseConfigEnum::TriggerShop, confShop_->Id);
    });
}

void GrowthPackUI::AfterActive() {
    ShowItems(confShop_ ? RewardUtil::StrToRewardList(confShop_->Reward) : std::vector<ItemData>());
}

void GrowthPackUI::ShowItems(const std::vector<ItemData>& items) {
    // The texts start to fade in at 0.3 s and 0.6 s, and the first item starts at 0.9 s, just as
    // the second text is done.
    constexpr float kTextFadeSeconds = 0.3f, kItemAppearSeconds = 0.3f, kItemIntervalSeconds = 0.05f,
                    kFirstItemDelaySeconds = 3 * kTextFadeSeconds;
    RewardUtil::SetItemDataListToFixRewardItemList(items, rewardItemList, false);
    const auto rectOf = [](Component& component) { return RectTransform::Of(component.GetNode()); };
    std::vector<AnimationStep> steps = {
        {rectOf(*text1Group), AnimatedProperty::Alpha, 0, 1, kTextFadeSeconds, kTextFadeSeconds, Ease::InOutSine},
        {rectOf(*text2Group), AnimatedProperty::Alpha, 0, 1, 2 * kTextFadeSeconds, kTextFadeSeconds, Ease::InOutSine},
    };
    const int count = static_cast<int>(items.size());
    // Items beyond the number of cells get no step, and cells beyond the number of items are not
    // animated.
    for (int i = 0; i < std::min(count, rewardItemList.Count()); ++i) {
        const float start = kFirstItemDelaySeconds + static_cast<float>(i) * kItemIntervalSeconds;
        steps.push_back(
            {rectOf(*rewardItemList[i]), AnimatedProperty::Scale, 0, 1, start, kItemAppearSeconds, Ease::OutBack});
        steps.push_back({rectOf(*rewardItemList[i]), AnimatedProperty::Alpha, 0, 1, start, kItemAppearSeconds});
    }
    // The last item starts count - 1 intervals after the first. Three items take 2 * 0.05 + 0.3 =
    // 0.4 s, so the buy button pops up at 1.3 s; without items it comes at 0.9 s.
    const float itemsSeconds =
        count == 0 ? 0 : static_cast<float>(count - 1) * kItemIntervalSeconds + kItemAppearSeconds;
    steps.push_back(
        {rectOf(*buyBtn), AnimatedProperty::Scale, 0, 1, kFirstItemDelaySeconds + itemsSeconds, 0.1f, Ease::OutBack});
    PlayAnimationSteps(itemsAnimation_, this, steps);
}
