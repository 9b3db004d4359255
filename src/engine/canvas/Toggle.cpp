#include "engine/canvas/Toggle.h"

#include "engine/canvas/Group.h"

ToggleGroup* Toggle::Owner() const { return GetNode()->GetAbove<ToggleGroup>(); }

bool Toggle::Works() const { return interactable && ActiveAndEnabled() && Group::Interactable(GetNode()); }

void Toggle::ShowMarks() {
    shown_ = on;
    if (mark) mark->SetActive(on);
    if (offMark) offMark->SetActive(!on);
}

void Toggle::OnValue() {
    if (on == shown_) return;
    const bool value = on;
    ShowMarks();
    if (ToggleGroup* owner = value ? Owner() : nullptr) {
        for (Toggle* other : owner->Toggles()) {
            if (other != this) other->on = false;
        }
    }
    onChange.Raise(value);
}

void Toggle::SetSilently(bool value) {
    on.SetSilently(value);
    ShowMarks();
    if (ToggleGroup* owner = value ? Owner() : nullptr) {
        for (Toggle* other : owner->Toggles()) {
            if (other != this) other->SetSilently(false);
        }
    }
}

void Toggle::OnClick(Touch&) {
    if (Works() && !(on && Owner())) on = !on;
}

void Toggle::CopyFrom(const Component& original, const CopyMap& twins) {
    Component::CopyFrom(original, twins);
    shown_ = on;
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
    auto toggles = GetNode()->AllBelow<Toggle>(true);
    std::erase_if(toggles, [this](const Toggle* toggle) { return toggle->Owner() != this; });
    return toggles;
}

Toggle* ToggleGroup::Lit() const {
    for (Toggle* toggle : Toggles()) {
        if (toggle->on) return toggle;
    }
    return nullptr;
}
