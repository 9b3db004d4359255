// The letter of the nations cup, over and over.
#pragma once

#include "ui/common/ToolName.h"
#include "ui/framework/Screen.h"

class DevelopBonvaUI final : public APanelController<> {
public:
    Field<Button> inviteBtn{this, "inviteBtn"}, closeBtn{this, "closeBtn"};
    Field<Node> inviteLetterBonva{this, "inviteLetterBonva"};  // plays by itself
    void OnCreate() override { ShowToolNames(GetNode()); }
    void AddListeners() override;
};
