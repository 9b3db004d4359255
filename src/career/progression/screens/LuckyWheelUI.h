// The lucky wheel: eight prizes that turn under a pointer.
#pragma once

#include "engine/scene/Tween.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

class RewardItemLuckyWheel final : public Component {
public:
    Field<Button> rewardItem{this, "rewardItem"};
    Field<Image> iconImage{this, "iconImage"};
    Field<Text> countText{this, "countText"};
    Field<RectTransform> lightImage{this, "lightImage"};  // grows when this prize is won

    void SetData(int cfgId, const std::optional<ItemData>& item);  // without an item, the prize is hidden
    int CfgId() const { return cfgId_; }
    const std::optional<ItemData>& Item() const { return itemData_; }
    void OnCreate() override;

private:
    int cfgId_ = 0;
    std::optional<ItemData> itemData_;
};

class LuckyWheelUI final : public APanelController<> {
public:
    Field<RectTransform> itemPanel{this, "itemPanel"};                       // rotates
    FieldList<RewardItemLuckyWheel> rewardItemList{this, "rewardItemList"};  // 45 degrees apart, counter-clockwise
    Field<RectTransform> pointerImage{this, "pointerImage"};
    Field<Button> pointerBgImage{this, "pointerBgImage"};  // presses freeButton, costButton or cdButton
    Field<Node> clickMaskImage{this, "clickMaskImage"};    // blocks all touches during a spin
    Field<Text> nextTimeText{this, "nextTimeText"}, progressNumText{this, "progressNumText"}, cdText{this, "cdText"};
    Field<Image> progressFgImage{this, "progressFgImage"};
    Field<Node> giftButtonRedDot{this, "giftButtonRedDot"};
    Field<CostPanel> costPanel{this, "costPanel"};
    Field<Button> giftButton{this, "giftButton"}, freeButton{this, "freeButton"}, costButton{this, "costButton"},
        cdButton{this, "cdButton"}, closeButton{this, "closeButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override;
    void OnLanguageChange() override {
        RefreshItemList();
        RefreshCooldown();
    }

private:
    void RefreshAll();
    void RefreshItemList();
    void RefreshMilestone();
    void RefreshButtons();
    void RefreshCooldown();
    void StopAnimations();            // also stops the sound, hides the prizes' lights and accepts touches again
    void SetTouchesEnabled(bool on);  // off while the wheel turns
    void OnClickFree();
    void OnClickGift();
    void Play();
    void PlayRotateAnim(int rewardCfgId);
    void FinishSpin(const ItemData& prize);

    Sequence wheelSeq_, pointerSeq_;
};
