// A small card that shows the number of tour tickets.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

class CircuitUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> numText{this, "numText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
