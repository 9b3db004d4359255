// Gold and diamonds of the league, at the top of its screens. They count to a new amount while the player looks.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class LGAllResourceItem final : public Component {
public:
    Field<Text> moneyText{this, "moneyText"}, diamondText{this, "diamondText"};
    Field<Button> addMoneyBtn{this, "addMoneyBtn"}, addDiamondBtn{this, "addDiamondBtn"};

    void SetMoney(std::int64_t value) { Set(money_, value); }
    void SetDiamond(std::int64_t value) { Set(diamond_, value); }
    void UpdateResource();  // counts
    void UpdateResourceNoAnim();
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Counter {
        Text* text;
        std::int64_t shown = 0;
        Tween counting;
    };
    static void Set(Counter& counter, std::int64_t value);
    void Count(Counter& counter, std::int64_t value);

    Counter money_{nullptr}, diamond_{nullptr};
    Listening listening_;
};
