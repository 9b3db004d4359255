// Plays the animation of the nations cup's invitation letter in a loop. `inviteBtn` does nothing.
#pragma once

#include "ui/common/ButtonNames.h"
#include "ui/framework/Screen.h"

class DevelopBonvaUI final : public APanelController<> {
public:
    Field<Button> inviteBtn{this, "inviteBtn"}, closeBtn{this, "closeBtn"};
    Field<Node> inviteLetterBonva{this, "inviteLetterBonva"};  // its ClipPlayer starts by itself
    void OnCreate() override { WriteNodeNamesOnButtons(GetNode()); }
    void AddListeners() override;
};
