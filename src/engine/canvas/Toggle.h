// A switch, and a group of them in which at most one is on.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"

class ToggleGroup;

class Toggle final : public Component, public ClickHandler {
public:
    Value<bool> on{this, "on", false};  // raises onChange when it has really changed
    Value<bool> interactable{this, "interactable", true};
    Field<Node> mark{this, "mark", kOptional};        // shown while on
    Field<Node> offMark{this, "offMark", kOptional};  // shown while off

    Signal<void(bool)> onChange;

    void SetSilently(bool value);  // raises no events, not even those of other toggles in the group
    bool IsInteractable() const;
    ToggleGroup* ParentGroup() const;  // the nearest group above; null when it stands alone

    void OnClick(Touch& touch) override;
    void OnValueChanged() override;
    void OnCreate() override { RefreshMarks(); }
    void CopyFrom(const Component& original, const CopyMap& copies) override;

private:
    void RefreshMarks();
    bool shownValue_ = false;  // the value that the marks show
};

// Turning one toggle on turns off the one that was on; both raise onChange. A click on the one that is on does nothing.
class ToggleGroup final : public Component {
public:
    std::vector<Toggle*> Toggles() const;  // inactive ones too
    Toggle* SelectedToggle() const;        // null when all are off
};
