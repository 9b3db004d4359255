// The seasonal tree: thirteen lamps a day, daily tasks for candy, socks that are swapped for better things.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/List.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct ConfXmasRewardPool;

// A lamp in one of its two sizes.
class ChristmasTreeItemTypeItem final : public Component {
public:
    Field<Button> itemIconImage{this, "itemIconImage"};
    Field<Node> bgImage{this, "bgImage"};            // dark
    Field<ClipPlayer> lightClip{this, "lightClip"};  // lit
};

class ChristmasTreeItem final : public Component {
public:
    Field<ChristmasTreeItemTypeItem> normalItem{this, "normalItem"}, bigItem{this, "bigItem"};

    void SetData(const ConfXmasRewardPool& lamp);
    void OnCreate() override;

private:
    void Sway(bool sways);
    bool lit_ = false;
    Sequence seq_;
};

// What there is for something: candy for a task, a better thing for socks.
struct ChristmasItemData {
    enum class State { Open, Ready, Taken };
    ItemData reward;
    std::string text;
    std::vector<ItemData> cost;  // may be empty
    State state = State::Open;
    std::string openText;      // on the button while it is open
    const char* openTip = "";  // and what a press on it says
    std::function<void()> onGet;
};

class ChristmasItem final : public Component {
public:
    Field<RewardItem> inventoryItem{this, "inventoryItem"};
    Field<Text> taskTipText{this, "taskTipText"}, canNotGetText{this, "canNotGetText"};
    Field<CostPanel> costPanel{this, "costPanel"};
    Field<Node> hasGetImage{this, "hasGetImage"};  // one of the three shows
    Field<Button> getBtn{this, "getBtn"}, canNotGetBtn{this, "canNotGetBtn"};

    void SetData(ChristmasItemData data);
    void OnCreate() override;

private:
    ChristmasItemData data_;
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
    Field<Node> chargeOnceDarkImage{this, "chargeOnceDarkImage"};  // over the button when all lamps are lit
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
    std::int64_t day_ = 0;       // that the lamps belong to
    bool changesMusic_ = false;  // the tune did not play before
};

class ChristmasTaskUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, puechaseBtn{this, "puechaseBtn"};
    Field<OwnPanel> ownPanel{this, "ownPanel"};
    FieldList<ChristmasItem> christmasTaskItemList{this, "christmasTaskItemList"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};  // of the gift pack
    Field<Node> darkImage{this, "darkImage"};                      // over it, once it was bought today
    Field<Text> priceText{this, "priceText"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Claim(int task);
    void OnClickPurchase();
};

class ChristmasExchangeUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<OwnPanel> ownPanel{this, "ownPanel"};
    Field<List> christmasExchangeItemList{this, "christmasExchangeItemList"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Exchange(int id);
};

class ChristmasHelpUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    void AddListeners() override;
};
