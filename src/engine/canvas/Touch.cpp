/*
 * Turns the presses, moves and releases of fingers into calls of handlers on nodes. Press finds
 * the nodes that will handle the press, the click and the drag and keeps them in an ActiveTouch;
 * Move decides by distance when it becomes a drag; Release and Cancel finish in EndTouch. The list
 * of active touches is shared by all of these. Handlers run in the middle of this and may destroy
 * nodes or end touches, so references and shared pointers are held across the calls.
 */
#include "engine/canvas/Touch.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <optional>

#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/InputField.h"

namespace {
struct ActiveTouch {
    Touch touch;
    Ref<Node> pressNode, clickNode, dragNode;  // the nodes that handle these events, found at the press
    bool mayClick = true;
    bool isOnPressedNode = true;  // the finger is still on the pressed node
};
using ActiveTouchPtr = std::shared_ptr<ActiveTouch>;  // shared, as a handler may end any touch, even its own
std::vector<ActiveTouchPtr>& ActiveTouches() {
    static std::vector<ActiveTouchPtr> all;
    return all;
}

// What the last touch clicked; no value if it clicked nothing. The node may have been destroyed since.
std::optional<Ref<Node>>& LastClicked() {
    static std::optional<Ref<Node>> node;
    return node;
}

// Only components that are active and enabled count. A drag or wheel handler that passes its
// events to the parent counts as absent, so FindNodeWithHandler climbs on past it.
template <class Handler>
bool HasHandler(const Node* node) {
    const auto& components = node->Components();
    return std::any_of(components.begin(), components.end(), [](Component* component) {
        const auto* handler = component->IsActiveAndEnabled() ? dynamic_cast<Handler*>(component) : nullptr;
        if constexpr (requires { handler->ShouldPassDragToParent(); }) {
            return handler && !handler->ShouldPassDragToParent();
        } else {
            return handler != nullptr;
        }
    });
}

template <class Handler>
Node* FindNodeWithHandler(Node* node) {
    while (node && !HasHandler<Handler>(node)) node = node->Parent();
    return node;
}

// Calls all components of the node that handle the event. An exception in one of them does not stop the others.
template <class Handler, class Call>
void CallHandlers(const Ref<Node>& node, Call call) {
    if (!node) return;
    // A copy, as a handler may change the node's components or destroy the node while the loop
    // runs.
    std::vector<Ref<Component>> components(node->Components().begin(), node->Components().end());
    for (const auto& component : components) {
        if (!component || !component->IsActiveAndEnabled()) continue;
        if (auto* handler = dynamic_cast<Handler*>(component.Get())) {
            RunAndLogErrors(component->ClassName(), [&] { call(*handler); });
        }
    }
}

void UpdatePosition(Touch& touch, Vec2 window) {
    const Vec2 world = Canvas::Camera().WindowToWorld(window);
    // Needs the former worldPosition, so it comes before the assignment. A new Touch has no former
    // position, which is why Press and TurnWheel reset the movement afterwards.
    touch.movement = world - touch.worldPosition;
    touch.windowPosition = window;
    touch.worldPosition = world;
    touch.time = Clock::UnscaledTime();
}

ActiveTouchPtr FindActiveTouch(int pointer) {
    for (const ActiveTouchPtr& active : ActiveTouches()) {
        if (active->touch.pointer == pointer) return active;
    }
    return nullptr;
}

void ReleasePress(ActiveTouch& active) {
    // Cleared before the call, so OnRelease comes once for a press even if its handler ends the
    // touch.
    const Ref<Node> press = std::exchange(active.pressNode, nullptr);
    CallHandlers<PressHandler>(press, [&](PressHandler& handler) { handler.OnRelease(active.touch); });
}

void EndTouch(const ActiveTouchPtr& ending, bool clicks) {
    // The argument may refer to the list's own element, as in Cancel, and the erase would then
    // empty it. This copy also keeps the touch alive for the handlers.
    const ActiveTouchPtr ended = ending;
    ActiveTouch& active = *ended;
    std::erase(ActiveTouches(), ended);
    Touch& touch = active.touch;
    // The click is decided before ReleasePress, because OnRelease may hide or destroy what was
    // hit.
    const Graphic* hit = clicks ? Touches::HitTest(touch.windowPosition) : nullptr;
    const Ref<Node> click = active.clickNode;
    clicks =
        clicks && active.mayClick && click && hit && FindNodeWithHandler<ClickHandler>(hit->GetNode()) == click.Get();
    ReleasePress(active);
    LastClicked() = clicks ? std::optional(click) : std::nullopt;
    if (clicks) CallHandlers<ClickHandler>(click, [&](ClickHandler& handler) { handler.OnClick(touch); });
    if (touch.dragging && touch.dragged) {
        const Ref<Node> dragged = touch.dragged;
        touch.dragging = false;
        CallHandlers<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDragEnd(touch); });
    }
}
}  // namespace

void Touches::Press(int pointer, Vec2 window, bool isDoubleClick) {
    Application::UpdateLastInputTime();
    // A press of a pointer that is still down ends its former touch without a click, so a pointer
    // has one active touch at a time.
    if (const ActiveTouchPtr unfinished = FindActiveTouch(pointer)) EndTouch(unfinished, false);
    const ActiveTouchPtr added = std::make_shared<ActiveTouch>();
    ActiveTouches().push_back(added);
    ActiveTouch& active = *added;
    Touch& touch = active.touch;
    touch.pointer = pointer;
    UpdatePosition(touch, window);
    touch.pressedAt = touch.worldPosition;
    touch.movement = {};
    Graphic* hit = HitTest(window);
    InputField* focusedField = InputField::Current();
    // Stands before the return below, so a press on empty space ends the edit as well.
    if (focusedField && (!hit || !hit->GetNode()->IsChildOf(focusedField->GetNode()))) focusedField->EndEdit();
    if (!hit) return;
    active.pressNode = FindNodeWithHandler<PressHandler>(hit->GetNode());
    active.clickNode = FindNodeWithHandler<ClickHandler>(hit->GetNode());
    // If the first press clicked a button that closed a dialog, the second may land on a button
    // behind it; the nodes differ, so that one is not clicked.
    active.mayClick = !isDoubleClick || !LastClicked() || active.clickNode == *LastClicked();
    active.dragNode = FindNodeWithHandler<DragHandler>(hit->GetNode());
    // Set before OnPotentialDrag, so that a handler can clear it there to refuse the drag.
    touch.dragged = active.dragNode;
    CallHandlers<DragHandler>(active.dragNode, [&](DragHandler& handler) { handler.OnPotentialDrag(touch); });
    CallHandlers<PressHandler>(active.pressNode, [&](PressHandler& handler) { handler.OnPress(touch); });
}

void Touches::Move(int pointer, Vec2 window) {
    Application::UpdateLastInputTime();
    const ActiveTouchPtr active = FindActiveTouch(pointer);
    if (!active || active->touch.windowPosition == window) return;
    Touch& touch = active->touch;
    UpdatePosition(touch, window);
    const Vec2 distance = touch.worldPosition - touch.pressedAt;
    // With a minDragDistance of 10, a way of 6 across and 8 up is just enough, as its length is
    // 10.
    if (!touch.dragging && active->dragNode && touch.dragged &&
        std::hypot(distance.x, distance.y) >= touch.minDragDistance) {
        active->dragNode = nullptr;  // a drag begins only once
        active->mayClick = false;
        touch.dragging = true;
        // The pressed node gets its release now, unless it is the one that takes the drag.
        if (active->pressNode != touch.dragged) ReleasePress(*active);
        // The first drag event covers the whole way since the press, not just the last move, so
        // the dragged thing does not lag behind the finger.
        touch.movement = distance;
        CallHandlers<DragHandler>(touch.dragged, [&](DragHandler& handler) { handler.OnDragBegin(touch); });
    }
    if (touch.dragging && touch.dragged) {
        // Kept apart, as a handler may clear touch.dragged to end the drag.
        const Ref<Node> dragged = touch.dragged;
        CallHandlers<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDrag(touch); });
        return;
    }
    if (!active->pressNode) return;
    const Graphic* hit = HitTest(window);
    const bool on = hit && hit->GetNode()->IsChildOf(active->pressNode.Get());
    // Coming back to the node raises no event but resets the flag, so leaving again calls OnExit
    // again.
    if (on != active->isOnPressedNode) {
        active->isOnPressedNode = on;
        if (!on) CallHandlers<PressHandler>(active->pressNode, [&](PressHandler& handler) { handler.OnExit(touch); });
    }
}

void Touches::Release(int pointer, Vec2 window) {
    Application::UpdateLastInputTime();
    // The last stretch may still begin a drag, which rules out the click. A handler may also end
    // the touch here, so it is looked up afterwards.
    Move(pointer, window);
    if (const ActiveTouchPtr active = FindActiveTouch(pointer)) EndTouch(active, true);
}

void Touches::TurnWheel(Vec2 window, Vec2 notches) {
    Application::UpdateLastInputTime();
    Graphic* hit = HitTest(window);
    if (!hit) return;
    Touch touch;
    UpdatePosition(touch, window);
    touch.movement = {};
    CallHandlers<WheelHandler>(FindNodeWithHandler<WheelHandler>(hit->GetNode()),
                               [&](WheelHandler& handler) { handler.OnWheel(touch, notches); });
}

void Touches::Cancel() {
    // Starts from the front each time, as a handler may end other touches too and so change the
    // list.
    while (!ActiveTouches().empty()) {
        ActiveTouches().front()->touch.isCancelled = true;
        EndTouch(ActiveTouches().front(), false);
    }
}

void Touches::CancelClicks() {
    for (const ActiveTouchPtr& active : ActiveTouches()) active->mayClick = false;
}

Graphic* Touches::HitTest(Vec2 window) { return Canvas::HitTest(Canvas::Camera().WindowToWorld(window)); }

std::shared_ptr<Touch> Touches::Find(int pointer) {
    const ActiveTouchPtr active = FindActiveTouch(pointer);
    // Points to the inner Touch but shares ownership of the whole ActiveTouch.
    return active ? std::shared_ptr<Touch>(active, &active->touch) : nullptr;
}

int Touches::Count() { return static_cast<int>(ActiveTouches().size()); }
