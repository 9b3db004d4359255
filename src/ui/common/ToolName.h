// A drive file calls a button by its field's name, so the developers' panels write it on each.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/template/Templates.h"

inline void ShowToolNames(const Node* panel) {
    for (const Button* button : panel->AllBelow<Button>(true)) {
        Node* const tool = button->GetNode();
        if (!tool->Find("Label")) continue;
        Templates::MakeFromText("<Text style='toolName' text='" + tool->Name() + "'/>", tool);
    }
}
