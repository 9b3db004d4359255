// The page of the seasonal tree: its lamps, and buttons that open the daily tasks and the exchange of socks.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct ConfXmasRewardPool;

// A lamp in one of its two sizes.
class ChristmasTreeItemTypeItem final : public Component {
public:
    Field<Button> itemIconImage{this, "itemIconImage"};
    Field<Node> bgImage{this, "bgImage"};            // shown while the lamp is dark
    Field<ClipPlayer> lightClip{this, "lightClip"};  // shown while the lamp is lit
};

class ChristmasTreeItem final : public Component {
public:
    Field<ChristmasTreeItemTypeItem> normalItem{this, "normalItem"}, bigItem{this, "bigItem"};

    void SetData(const ConfXmasRewardPool& lamp);
    void OnCreate() override;

private:
    bool isLit_ = false;
    Sequence swingSeq_;
};

class ChristmasTreeUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, taskButton{this, "taskButton"}, helpButton{this, "helpButton"},
        sockExchangeButton{this, "sockExchangeButton"}, chargeOnceButton{this, "chargeOnceButton"};
    Field<RectTransform> stickImage{this, "stickImage"};  // sways
    Value<float> stickMidRotZ{this, "stickMidRotZ", 7.9f};
    FieldList<ChristmasTreeItem> itemList{this, "itemList"};  // from the top of the tree down
    Field<OwnPanel> ownPanel{this, "ownPanel"};               // candy and socks
    Field<Text> leftTimeNumTextTotal{this, "leftTimeNumTextTotal"},
        refreshTimeNumTextTree{this, "refreshTimeNumTextTree"};
    Field<Node> chargeOnceDarkImage{this, "chargeOnceDarkImage"};  // covers the button when all lamps are lit
    Field<Node> sockExchangeButtonRedDot{this, "sockExchangeButtonRedDot"}, taskButtonRedDot{this, "taskButtonRedDot"},
        chargeOnceButtonRedDot{this, "chargeOnceButtonRedDot"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override;

private:
    void RefreshTree();
    void RefreshTime();
    void RefreshRedDot();
    void OnClickChargeOnceButton();
    std::int64_t day_ = 0;  // UTC day that the lamps belong to, in ticks
    bool hasStartedMusic_ = false;
};
