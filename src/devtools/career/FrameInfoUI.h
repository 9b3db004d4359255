// Shows how long frames take: the current one, and the last one of each second.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

struct FrameInfoUIProperties : WindowProperties {};

class FrameInfoUI final : public AWindowController<FrameInfoUIProperties> {
public:
    Field<Text> textFrameInfo{this, "textFrameInfo"}, textSecondInfo{this, "textSecondInfo"};
    void AddListeners() override;
};
