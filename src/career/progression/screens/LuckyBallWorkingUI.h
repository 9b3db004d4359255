// The running boost, and the upgrade to a stronger one.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

// One boost: its picture, effect, duration and name.
class LuckyBallBoostItem final : public Component {
public:
    Field<Image> icon{this, "icon"};
    Field<Text> effectText{this, "effectText"}, nameText{this, "nameText"};
    void SetData(const ItemData& boost, const std::string& name);
};

class LuckyBallWorkingUI final : public APanelController<> {
public:
    Field<Text> lastRoundText{this, "lastRoundText"}, upgradeCostText{this, "upgradeCostText"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"}, upgradeBtn{this, "upgradeBtn"};
    Field<LuckyBallBoostItem> nowCheerItem{this, "nowCheerItem"}, nextCheerItem{this, "nextCheerItem"};
    Field<Image> arrow{this, "arrow"};  // between the two boosts; hidden when no upgrade is offered
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void OnClickUpgrade();
};
