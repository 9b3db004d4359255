// Sells the next level of the league pass.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

class LGBattlePassBuyLevelUI final : public AWindowController<> {
public:
    Field<Text> expNeedNumText{this, "expNeedNumText"}, confirmCostText{this, "confirmCostText"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void OnPropertiesSet() override { Refresh(); }
    void AddListeners() override;

private:
    void Refresh();
    void OnClickConfirmButton();
    std::int64_t quotedPoints_ = 0;  // missing points when the price was last shown
};
