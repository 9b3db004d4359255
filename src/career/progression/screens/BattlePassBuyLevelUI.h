// Sells the next level of the battle pass.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

class BattlePassBuyLevelUI final : public AWindowController<> {
public:
    Field<Text> expNeedNumText{this, "expNeedNumText"}, confirmCostText{this, "confirmCostText"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
