// A window onto content that is larger than it. What lies outside of the rectangle is hidden.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"

// How a scrolled thing follows a finger and runs on after it; shared by scroll views and lists.
class ScrollMotion {
public:
    void Drag(float distance);  // units
    void Let(bool runsOn);      // the finger has left
    void Stop() { speed_ = dragged_ = 0; }
    float Run();  // once a frame: units to move now

private:
    float speed_ = 0;    // units a second
    float dragged_ = 0;  // in this frame
    bool held_ = false;
};

// Adds what a node needs to hide what leaves it and to be touched between its children.
void MakeViewport(Node* node);

class ScrollView final : public Component, public DragHandler, public WheelHandler {
public:
    Value<bool> vertical{this, "vertical", true};
    Value<bool> horizontal{this, "horizontal", false};
    Value<bool> draggable{this, "draggable", true};
    Value<bool> runsOn{this, "runsOn", true};                  // after the release, slower and slower
    Field<RectTransform> content{this, "content", kOptional};  // else the first child

    Signal<void()> onScroll;

    RectTransform* Content() const;
    // Vertical: 1 is the top, 0 the bottom. Horizontal: 0 is the left end. Content that fits reads as 1 and 0.
    float VerticalPosition() const;
    void SetVerticalPosition(float position);
    float HorizontalPosition() const;
    void SetHorizontalPosition(float position);
    void Stop();

    void OnCreate() override;
    void OnTouched(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnDragEnd(Touch& touch) override;
    void OnWheel(Touch& touch, Vec2 notches) override;
    bool PassesOn() const override { return !draggable; }
    void OnFrame() override;

private:
    Vec2 Range() const;     // how far the content can move
    Vec2 Scrolled() const;  // from its left-top end; both positive
    void Scroll(Vec2 scrolled);
    ScrollMotion x_, y_;
};
