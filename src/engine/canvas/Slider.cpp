/*
 * Turns a touch into a value between min and max and shows it with a bar and a handle.
 * OnValueChanged first clamps and rounds, then updates the bar and handle, and raises onChange
 * only when the result differs from lastReportedValue_.
 */
#include "engine/canvas/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Group.h"

void Slider::OnPress(Touch& touch) { SetValueFromTouch(touch); }
void Slider::OnDrag(Touch& touch) { SetValueFromTouch(touch); }

void Slider::SetValueFromTouch(const Touch& touch) {
    if (!interactable || !Group::IsInteractable(GetNode())) return;
    const RectTransform* rect = RectTransform::Of(GetNode());
    const Box box = rect->LocalBox();
    if (box.width <= 0 || rect->ToWorld().IsDegenerate()) return;
    const float fraction = std::clamp((rect->ToLocal(touch.worldPosition).x - box.x) / box.width, 0.0f, 1.0f);
    value = min + (max - min) * fraction;
}

void Slider::OnValueChanged() {
    // std::clamp needs its limits in order, so a max below min counts as min.
    const float clamped = std::clamp(value.Get(), min.Get(), std::max(min.Get(), max.Get()));
    value.SetSilently(whole ? std::round(clamped) : clamped);
    UpdateBarAndHandle();
    if (value == lastReportedValue_) return;
    lastReportedValue_ = value;
    onChange.Raise(value);
}

void Slider::SetSilently(float newValue) {
    value.SetSilently(newValue);
    // Counts as reported, so setting the same value later raises nothing.
    lastReportedValue_ = newValue;
    UpdateBarAndHandle();
}

void Slider::UpdateBarAndHandle() {
    const float range = max - min;
    // An empty range gives 0 instead of a division by zero; 5 between 0 and 20 gives 0.25.
    const float fraction = range > 0 ? std::clamp((value - min) / range, 0.0f, 1.0f) : 0;
    if (bar) bar->fill = fraction;
    if (!handle) return;
    handle->SetAnchors({fraction, 0.5f}, {fraction, 0.5f});
    handle->SetAnchoredPosition({0, handle->AnchoredPosition().y});
}

void Slider::CopyFrom(const Component& original, const CopyMap& copies) {
    Component::CopyFrom(original, copies);
    lastReportedValue_ = value;
}
