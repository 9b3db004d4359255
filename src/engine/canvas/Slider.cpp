#include "engine/canvas/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Group.h"

void Slider::OnPress(Touch& touch) { Follow(touch); }
void Slider::OnDrag(Touch& touch) { Follow(touch); }

void Slider::Follow(const Touch& touch) {
    if (!interactable || !Group::IsInteractable(GetNode())) return;
    const RectTransform* rect = RectTransform::Of(GetNode());
    const Box box = rect->LocalBox();
    if (box.width <= 0 || rect->ToWorld().IsDegenerate()) return;
    const float part = std::clamp((rect->ToLocal(touch.world).x - box.x) / box.width, 0.0f, 1.0f);
    value = min + (max - min) * part;
}

void Slider::OnValueChanged() {
    const float held = std::clamp(value.Get(), min.Get(), std::max(min.Get(), max.Get()));
    value.SetSilently(whole ? std::round(held) : held);
    Show();
    if (value == told_) return;
    told_ = value;
    onChange.Raise(value);
}

void Slider::SetSilently(float newValue) {
    value.SetSilently(newValue);
    told_ = newValue;
    Show();
}

void Slider::Show() {
    const float range = max - min;
    const float part = range > 0 ? std::clamp((value - min) / range, 0.0f, 1.0f) : 0;
    if (bar) bar->fill = part;
    if (!handle) return;
    handle->SetAnchors({part, 0.5f}, {part, 0.5f});
    handle->SetAnchoredPosition({0, handle->AnchoredPosition().y});
}

void Slider::CopyFrom(const Component& original, const CopyMap& copies) {
    Component::CopyFrom(original, copies);
    told_ = value;
}
