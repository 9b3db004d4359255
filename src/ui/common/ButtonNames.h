// Writes on each labelled button the name by which drive files call it. For the developers' panels.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/template/Templates.h"

inline void WriteNodeNamesOnButtons(const Node* panel) {
    for (const Button* button : panel->GetAllInChildren<Button>(true)) {
        Node* const buttonNode = button->GetNode();
        if (!buttonNode->Find("Label")) continue;
        Templates::MakeFromText("<Text style='toolName' text='" + buttonNode->Name() + "'/>", buttonNode);
    }
}
