// Touches by finger or mouse. A component that handles them also derives from one or more of the handlers below:
//     class Card : public Component, public ClickHandler { void OnClick(Touch&) override { ... } };
// An event goes to the topmost graphic that takes touches, and from there up to the nearest ancestor that handles it.
#pragma once

#include "engine/base/Types.h"
#include "engine/scene/Node.h"

class Graphic;

// Units after which a press becomes a drag and no longer clicks, if a DragHandler takes it.
constexpr float kMinDragDistance = 10;

struct Touch {
    int pointer = 0;      // 0 is the mouse or the first finger
    Vec2 windowPosition;  // pixels, y up from the window's bottom-left corner
    Vec2 worldPosition;   // units
    Vec2 movement;        // units since the last event
    double time = 0;      // unscaled frame time of this event
    Vec2 pressedAt;       // units, in the world
    // The node that gets the drag. Clearing this or `dragging` ends the drag without a further event.
    Ref<Node> dragged;
    bool dragging = false;
    float minDragDistance = kMinDragDistance;  // a handler may change it in OnPotentialDrag
    bool isCancelled = false;                  // the window lost the finger: the touch ended without a release
};

class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void OnPress(Touch& touch) = 0;
    virtual void OnRelease(Touch&) {}  // called wherever the finger is then; also when another node takes the drag
    virtual void OnExit(Touch&) {}     // the finger left the node
};

class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void OnClick(Touch& touch) = 0;
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void OnPotentialDrag(Touch&) {}  // a press that may become a drag; lists stop scrolling
    virtual void OnDragBegin(Touch&) {}
    virtual void OnDrag(Touch& touch) = 0;
    virtual void OnDragEnd(Touch&) {}
    virtual bool ShouldPassDragToParent() const { return false; }  // true: drags go to the next handler above
};

class WheelHandler {
public:
    static constexpr float kUnitsPerWheelNotch = 100;

    virtual ~WheelHandler() = default;
    virtual void OnWheel(Touch& touch, Vec2 notches) = 0;
    virtual bool ShouldPassDragToParent() const { return false; }
};

// For the window layer and for code that simulates a finger. Positions are in pixels, y up from the window's
// bottom-left corner.
namespace Touches {
// `isDoubleClick`: this is the second press of a double click. If the first one clicked something, this one can't click
// anything else, such as a button that has just appeared there.
void Press(int pointer, Vec2 window, bool isDoubleClick = false);
void Move(int pointer, Vec2 window);
void Release(int pointer, Vec2 window);
void TurnWheel(Vec2 window, Vec2 notches);
void Cancel();        // ends all touches without a click, when the window loses the focus
void CancelClicks();  // touches that are down now will end without a click

// The topmost graphic that takes touches there; null when none does.
Graphic* HitTest(Vec2 window);
std::shared_ptr<Touch> Find(int pointer);  // null when that finger is up; stays valid after the touch has ended
int Count();                               // fingers that are down
}  // namespace Touches
