// A bar whose value is set by dragging.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Touch.h"

class Slider final : public Component, public PressHandler, public DragHandler {
public:
    Value<float> value{this, "value", 0};  // raises onChange when it has really changed
    Value<float> min{this, "min", 0};
    Value<float> max{this, "max", 1};
    Value<bool> whole{this, "whole", false};  // whole numbers only
    Value<bool> interactable{this, "interactable", true};
    Field<Image> bar{this, "bar", kOptional};                // filled from the left up to the value
    Field<RectTransform> handle{this, "handle", kOptional};  // its middle stands at the value

    Signal<void(float)> onChange;

    void SetSilently(float value);

    void OnPress(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnValueChanged() override;
    void OnCreate() override { UpdateBarAndHandle(); }
    void CopyFrom(const Component& original, const CopyMap& copies) override;

private:
    void SetValueFromTouch(const Touch& touch);
    void UpdateBarAndHandle();
    float lastReportedValue_ = 0;
};
