// Daily tasks that bring candy for the seasonal tree, and its gift pack.
#pragma once

#include "career/progression/screens/ChristmasItem.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

class ChristmasTaskUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, puechaseBtn{this, "puechaseBtn"};
    Field<OwnPanel> ownPanel{this, "ownPanel"};
    FieldList<ChristmasItem> christmasTaskItemList{this, "christmasTaskItemList"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};  // contents of the gift pack
    Field<Node> darkImage{this, "darkImage"};                      // covers the gift pack once it has been bought today
    Field<Text> priceText{this, "priceText"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Claim(int taskId);
    void OnClickPurchase();
};
