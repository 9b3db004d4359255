// Explains the seasonal tree.
#pragma once

#include "ui/framework/Screen.h"

// A window without state, wired only to close itself.
class ChristmasHelpUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    void AddListeners() override;
};
