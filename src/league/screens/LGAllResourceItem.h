// The player's gold and diamonds at the top of the league's screens. They count up or down to a new amount.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "league/screens/NumberText.h"

class LGAllResourceItem final : public Component {
public:
    Field<Text> moneyText{this, "moneyText"}, diamondText{this, "diamondText"};
    Field<RectTransform> coinIcon{this, "coinIcon"};  // gold that is won flies here
    Field<Button> addMoneyBtn{this, "addMoneyBtn"}, addDiamondBtn{this, "addDiamondBtn"};

    void SetMoney(std::int64_t value) { ShowNumber(moneyText, value); }
    void SetDiamond(std::int64_t value) { ShowNumber(diamondText, value); }
    void UpdateResource();  // counts to the current amounts
    void UpdateResourceNoAnim();
    void OnEnable() override;
    void OnDisable() override;

private:
    ScopedListeners listeners_;
};
