// Sells the game without ads: players then get the rewards for videos without watching them.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

class AdFreeUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, buyBtn{this, "buyBtn"};
    Field<Text> priceText{this, "priceText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
