// The battle pass page: the level reached, and the rewards of each level.
#pragma once

#include "ui/common/PassWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// A row of the list: the title or a level.
struct BattlePassItemData : MyOSAItemDataBase {
    int level = 0;     // 0: the title
    int nowLevel = 0;  // the level reached when the list was built
    bool isTitle() const { return level == 0; }
};

class BattlePassItem final : public MyOSAItemBase<BattlePassItemData> {
public:
    Field<Node> titlePanel{this, "titlePanel"};
    Field<Button> titleSpecialItem{this, "titleSpecialItem"}, purchaseButton{this, "purchaseButton"};
    Field<Text> purchaseCostText{this, "purchaseCostText"};
    Field<Node> activedImage{this, "activedImage"};  // shown once the premium side is bought

    Field<Node> normalPanel{this, "normalPanel"};  // content of a level's row
    Field<PassRewardView> normalItem{this, "normalItem"}, specialItem{this, "specialItem"};
    Field<Node> darkLevelPanel{this, "darkLevelPanel"}, lightLevelPanel{this, "lightLevelPanel"};
    FieldList<Text> levelTexts{this, "levelTexts"};
    // topProgressPanel is for level 1, midProgressPanel for all others.
    Field<Node> topProgressPanel{this, "topProgressPanel"}, midProgressPanel{this, "midProgressPanel"};
    FieldList<Node> lightImages{this, "lightImages"};  // shown when the level is reached
    Field<Button> darkLevelPanelButton{this, "darkLevelPanelButton"};
    Field<Node> buyNextLevelImage{this, "buyNextLevelImage"};

    void SetData(int index, BattlePassItemData& data) override;
    void OnCreate() override;

private:
    void RefreshTitle();
    void RefreshLevel();
    void OnClickPurchase(const char* logEntry);
    void OnClickReward(int position);
    BattlePassItemData data_;
};

class BattlePassOSA final : public MyItemOSABase<BattlePassItem, BattlePassItemData> {
public:
    Value<float> titleHeight{this, "titleHeight", 122}, levelHeight{this, "levelHeight", 144};
    void OnCreate() override;
};

class BattlePassUI final : public APanelController<> {
public:
    Field<PassHeader> head{this, "head"};
    Field<Button> returnBtn{this, "returnBtn"}, getAllButton{this, "getAllButton"};
    Field<BattlePassOSA> battlePassOSA{this, "battlePassOSA"};
    Field<RectTransform> contentPanel{this, "contentPanel"};  // holds the list; makes room for overPanel
    Field<Node> overPanel{this, "overPanel"};                 // shown when the pass is over but rewards can be claimed
    Value<float> contentPanelNormalBottom{this, "contentPanelNormalBottom", 66},
        contentPanelOverBottom{this, "contentPanelOverBottom", 250};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override;

private:
    void RefreshHeader();
    void RefreshList(bool scrollToLevel);
    void RefreshTime();
    void OnClickGetAll();
    bool isPassLoaded_ = false;  // the pass has been read since the page was opened
    bool isEnergyFull_ = false;  // at the last call of RefreshTime
    int nowLevel_ = 0;
};
