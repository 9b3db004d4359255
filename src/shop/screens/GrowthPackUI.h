// Sells the growth pack, meant for a career that has just begun. It is offered until the account has bought it. Its
// items appear one after another.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/scene/Tween.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct ConfTriggerShop;

class GrowthPackUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, buyBtn{this, "buyBtn"};
    Field<Text> priceText{this, "priceText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};
    Field<Group> text1Group{this, "text1Group"}, text2Group{this, "text2Group"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void ShowItems(const std::vector<ItemData>& items);
    const ConfTriggerShop* confShop_ = nullptr;
    Sequence itemsAnimation_;
};
