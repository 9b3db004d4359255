// Shows a tip when its button is pressed, which proves that buttons work.
#pragma once

#include "ui/common/ButtonNames.h"
#include "ui/framework/Screen.h"

class DebugUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, configBtn{this, "configBtn"};
    void OnCreate() override { WriteNodeNamesOnButtons(GetNode()); }
    void AddListeners() override;
};
