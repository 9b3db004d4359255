// Announces the sale of fragments for clubs (ChooseGiftUI).
#pragma once

#include "engine/canvas/Button.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class ChooseGiftEventUI final : public APanelController<>, public ICheckNextPop {
public:
    Field<Button> greenButtonMid21{this, "greenButtonMid21"};  // closes the window ("not now")
    Field<Button> greenButtonMid22{this, "greenButtonMid22"};  // opens the offers

    void AddListeners() override;

private:
    void Close();
};
