// Tells the player that their account or region is blocked. Both buttons end the program.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/common/PopUpData.h"

class ForbidAccountUI final : public AWindowController<ForbidAccountUIProperties> {
public:
    Field<Text> txtTip{this, "txtTip"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
