// Shows part of a larger content, which the player scrolls. Everything outside of its rectangle is hidden.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"

// Keeps content scrolling after the finger has left it, slower and slower. Used by scroll views and lists.
class ScrollInertia {
public:
    void Drag(float distance);  // units
    void Release(bool runsOn);  // the finger was lifted; false: stops immediately
    void Stop() { speed_ = draggedInFrame_ = 0; }
    float Advance();  // call once per frame; returns the units to move by

private:
    float speed_ = 0;           // units per second
    float draggedInFrame_ = 0;  // units dragged in this frame
    bool isDragging_ = false;
};

// Adds what is missing: a mask, which hides what lies outside of the node, and a graphic, which takes touches between
// the children.
void AddViewportComponents(Node* node);

class ScrollView final : public Component, public DragHandler, public WheelHandler {
public:
    Value<bool> vertical{this, "vertical", true};
    Value<bool> horizontal{this, "horizontal", false};
    Value<bool> draggable{this, "draggable", true};
    Value<bool> runsOn{this, "runsOn", true};                  // keeps scrolling after the release
    Field<RectTransform> content{this, "content", kOptional};  // not set: the first child

    Signal<void()> onScroll;

    RectTransform* Content() const;
    // Vertical: 1 is the top, 0 the bottom. Horizontal: 0 is left, 1 right. Content that fits is at the top left.
    // Setting a position ends all scrolling, and so does hiding the view.
    float VerticalNormalizedPosition() const;
    void SetVerticalNormalizedPosition(float position);
    float HorizontalNormalizedPosition() const;
    void SetHorizontalNormalizedPosition(float position);

    void OnCreate() override;
    void OnDisable() override { Stop(); }
    void OnPotentialDrag(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnDragEnd(Touch& touch) override;
    void OnWheel(Touch& touch, Vec2 notches) override;
    bool ShouldPassDragToParent() const override { return !draggable; }
    void OnFrame() override;

private:
    Vec2 MaxScrollOffset() const;  // how far the content can move
    Vec2 ScrollOffset() const;     // distance from the top-left end; x and y are positive
    void ScrollTo(Vec2 offset);
    void Stop();
    ScrollInertia x_, y_;
};
