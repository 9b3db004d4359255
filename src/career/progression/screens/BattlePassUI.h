// The battle pass: how far it was climbed, and what each level brings.
#pragma once

#include "ui/common/PassWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// The title row, or a level.
struct BattlePassItemData : MyOSAItemDataBase {
    int level = 0;     // 0: the title
    int nowLevel = 0;  // that the player had reached when the list was made
    bool isTitle() const { return level == 0; }
};

class BattlePassItem final : public MyOSAItemBase<BattlePassItemData> {
public:
    Field<Node> titlePanel{this, "titlePanel"};
    Field<Button> titleSpecialItem{this, "titleSpecialItem"}, purchaseButton{this, "purchaseButton"};
    Field<Text> purchaseCostText{this, "purchaseCostText"};
    Field<Node> activedImage{this, "activedImage"};  // once the premium track is bought

    Field<Node> normalPanel{this, "normalPanel"};  // of a level
    Field<PassRewardView> normalItem{this, "normalItem"}, specialItem{this, "specialItem"};
    Field<Node> darkLevelPanel{this, "darkLevelPanel"}, lightLevelPanel{this, "lightLevelPanel"};
    FieldList<Text> levelTexts{this, "levelTexts"};
    Field<Node> topProgressPanel{this, "topProgressPanel"},
        midProgressPanel{this, "midProgressPanel"};    // the first, others
    FieldList<Node> lightImages{this, "lightImages"};  // a reached level's part of the line
    Field<Button> darkLevelPanelButton{this, "darkLevelPanelButton"};
    Field<Node> buyNextLevelImage{this, "buyNextLevelImage"};

    void SetData(int index, BattlePassItemData& data) override;
    void OnCreate() override;

private:
    void RefreshTitle();
    void RefreshLevel();
    void OnClickPurchase(const char* trail);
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
    Field<PassHead> head{this, "head"};
    Field<Button> returnBtn{this, "returnBtn"}, getAllButton{this, "getAllButton"};
    Field<BattlePassOSA> battlePassOSA{this, "battlePassOSA"};
    Field<RectTransform> contentPanel{this, "contentPanel"};  // the list's; it makes room for the next one
    Field<Node> overPanel{this, "overPanel"};                 // when the pass is over and something is left to take
    Value<float> contentPanelNormalBottom{this, "contentPanelNormalBottom", 66},
        contentPanelOverBottom{this, "contentPanelOverBottom", 250};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override;

private:
    void RefreshHead();
    void RefreshList(bool scrolls);
    void RefreshTime();
    void OnClickGetAll();
    bool known_ = false;   // the pass has been read for this showing
    bool isFull_ = false;  // the golfer's energy
    int nowLevel_ = 0;
};
