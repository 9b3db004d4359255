// Small screens that show one thing to whoever mends it.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Text.h"
#include "ui/common/ToolName.h"
#include "ui/framework/Screen.h"

// The letter of the nations cup, over and over.
class DevelopBonvaUI final : public APanelController<> {
public:
    Field<Button> inviteBtn{this, "inviteBtn"}, closeBtn{this, "closeBtn"};
    Field<Node> inviteLetterBonva{this, "inviteLetterBonva"};  // plays by itself
    void OnCreate() override { ShowToolNames(GetNode()); }
    void AddListeners() override;
};

struct FrameInfoUIProperties : WindowProperties {};

// How long frames take: of this one, and of the last one of each second.
class FrameInfoUI final : public AWindowController<FrameInfoUIProperties> {
public:
    Field<Text> textFrameInfo{this, "textFrameInfo"}, textSecondInfo{this, "textSecondInfo"};
    void AddListeners() override;
};
