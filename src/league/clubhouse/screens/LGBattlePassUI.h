// The league pass: the player's progress, and the rewards of each level on the free and the premium side.
#pragma once

#include "league/LGBattlePassProgress.h"
#include "ui/common/PassWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct LGBattlePassItemData final : MyOSAItemDataBase {
    const ConfPvpBattlePassReward* config = nullptr;
    std::shared_ptr<const LGBattlePassProgress> progress;
    bool isUltimate = false;  // the last row, whose reward is granted again and again
};

class LGBattlePassItem final : public MyOSAItemBase<LGBattlePassItemData> {
public:
    Field<Node> levelPanel{this, "levelPanel"}, ultimatePanel{this, "ultimatePanel"};
    Field<Node> reachedImage{this, "reachedImage"}, unreachedImage{this, "unreachedImage"};
    FieldList<Text> levelTexts{this, "levelTexts"};
    Field<Button> buyLevelButton{this, "buyLevelButton"};
    Field<Node> buyLevelHint{this, "buyLevelHint"};
    Field<PassRewardView> freeReward{this, "freeReward"}, premiumReward{this, "premiumReward"};

    Field<PassRewardView> ultimateReward{this, "ultimateReward"};
    Field<Text> quantityText{this, "quantityText"};  // how many of the last row's rewards are due
    Field<Button> helpButton{this, "helpButton"};

    void SetData(int index, LGBattlePassItemData& data) override;
    void OnCreate() override;

private:
    void ClaimAll(bool premium, const char* windowName);
    void OnClickBuyLevelButton();
    int rewardLevel_ = 0;
};

class LGBattlePassOSA final : public MyItemOSABase<LGBattlePassItem, LGBattlePassItemData> {
public:
    Value<float> levelHeight{this, "levelHeight", 143}, ultimateHeight{this, "ultimateHeight", 201};

    // `focus`: scrolls to the next level.
    void SetProgress(const LGBattlePassProgress& progress, bool focus);
    void OnCreate() override;
};

class LGBattlePassUI final : public APanelController<> {
public:
    Field<PassHeader> head{this, "head"};
    Field<LGBattlePassOSA> battlePassOSA{this, "battlePassOSA"};
    Field<Button> returnBtn{this, "returnBtn"}, purchaseButton{this, "purchaseButton"};
    Field<Text> buyText{this, "buyText"};
    Field<Node> purchasedPanel{this, "purchasedPanel"}, expiredPanel{this, "expiredPanel"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override;

private:
    void RefreshUI();
    void RefreshPurchaseUI();
    void OnSecond();
    int displayedRound_ = -1;
};
