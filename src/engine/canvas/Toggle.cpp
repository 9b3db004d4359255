/*
 * Keeps a switch, its two marks and the other switches of its group in step. Both ways of setting
 * the value end in RefreshMarks, which records it in shownValue_; OnValueChanged compares with
 * that to tell a real change from a repeated one.
 */
#include "engine/canvas/Toggle.h"

#include "engine/canvas/Group.h"

ToggleGroup* Toggle::ParentGroup() const { return GetNode()->GetInParent<ToggleGroup>(); }

bool Toggle::IsInteractable() const { return interactable && IsActiveAndEnabled() && Group::IsInteractable(GetNode()); }

void Toggle::RefreshMarks() {
    shownValue_ = on;
    if (mark) mark->SetActive(on);
    if (offMark) offMark->SetActive(!on);
}

void Toggle::OnValueChanged() {
    if (on == shownValue_) return;
    // A copy, as a listener of another toggle may change `on` before this one raises its event.
    const bool value = on;
    RefreshMarks();
    if (ToggleGroup* group = value ? ParentGroup() : nullptr) {
        for (Toggle* other : group->Toggles()) {
            if (other != this) other->on = false;
        }
    }
    onChange.Raise(value);
}

void Toggle::SetSilently(bool value) {
    on.SetSilently(value);
    RefreshMarks();
    if (ToggleGroup* group = value ? ParentGroup() : nullptr) {
        for (Toggle* other : group->Toggles()) {
            // The recursion ends there, since a toggle that is set to false looks up no group.
            if (other != this) other->SetSilently(false);
        }
    }
}

void Toggle::OnClick(Touch&) {
    if (IsInteractable() && !(on && ParentGroup())) on = !on;
}

void Toggle::CopyFrom(const Component& original, const CopyMap& copies) {
    Component::CopyFrom(original, copies);
    shownValue_ = on;
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
    auto toggles = GetNode()->GetAllInChildren<Toggle>(true);
    // Toggles of a group nested in this one belong to that group and are dropped.
    std::erase_if(toggles, [this](const Toggle* toggle) { return toggle->ParentGroup() != this; });
    return toggles;
}

Toggle* ToggleGroup::SelectedToggle() const {
    for (Toggle* toggle : Toggles()) {
        if (toggle->on) return toggle;
    }
    return nullptr;
}
