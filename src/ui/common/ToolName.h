// A drive file calls a button by its field's name, so the developers' panels write it on each.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/template/Templates.h"

inline void ShowToolName(const Field<Button>& button) {
    if (!button->GetNode()->Find("Label")) return;
    Templates::MakeFromText("<Text style='toolName' text='" + std::string(button.Name()) + "'/>", button->GetNode());
}
