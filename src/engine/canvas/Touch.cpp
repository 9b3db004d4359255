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
struct Running {
    Touch touch;
    Ref<Node> press, click, drag;  // the nodes that handle these events, found at the press
    bool mayClick = true;
    bool on = true;  // the finger is still on the pressed node
};
using RunningPtr = std::shared_ptr<Running>;  // shared, as a handler may end any touch, even its own
std::vector<RunningPtr>& All() {
    static std::vector<RunningPtr> all;
    return all;
}

// What the last touch clicked; no value if it clicked nothing. The node may have been destroyed since.
std::optional<Ref<Node>>& LastClicked() {
    static std::optional<Ref<Node>> node;
    return node;
}

template <class Handler>
bool HasHandler(const Node* node) {
    const auto& components = node->Components();
    return std::any_of(components.begin(), components.end(), [](Component* component) {
        const auto* handler = component->ActiveAndEnabled() ? dynamic_cast<Handler*>(component) : nullptr;
        if constexpr (requires { handler->ShouldPassToParent(); }) {
            return handler && !handler->ShouldPassToParent();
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
    std::vector<Ref<Component>> components(node->Components().begin(), node->Components().end());
    for (const auto& component : components) {
        if (!component || !component->ActiveAndEnabled()) continue;
        if (auto* handler = dynamic_cast<Handler*>(component.Get())) {
            RunAndLogErrors(component->ClassName(), [&] { call(*handler); });
        }
    }
}

void Place(Touch& touch, Vec2 window) {
    const Vec2 world = Canvas::Camera().WindowToWorld(window);
    touch.moved = world - touch.world;
    touch.window = window;
    touch.world = world;
    touch.time = Clock::UnscaledTime();
}

RunningPtr Of(int pointer) {
    for (const RunningPtr& running : All()) {
        if (running->touch.pointer == pointer) return running;
    }
    return nullptr;
}

void ReleasePress(Running& running) {
    const Ref<Node> press = std::exchange(running.press, nullptr);
    CallHandlers<PressHandler>(press, [&](PressHandler& handler) { handler.OnRelease(running.touch); });
}

void End(const RunningPtr& ending, bool clicks) {
    const RunningPtr held = ending;
    Running& running = *held;
    std::erase(All(), held);
    Touch& touch = running.touch;
    const Graphic* hit = clicks ? Touches::Hit(touch.window) : nullptr;
    const Ref<Node> click = running.click;
    clicks =
        clicks && running.mayClick && click && hit && FindNodeWithHandler<ClickHandler>(hit->GetNode()) == click.Get();
    ReleasePress(running);
    LastClicked() = clicks ? std::optional(click) : std::nullopt;
    if (clicks) CallHandlers<ClickHandler>(click, [&](ClickHandler& handler) { handler.OnClick(touch); });
    if (touch.dragging && touch.dragged) {
        const Ref<Node> dragged = touch.dragged;
        touch.dragging = false;
        CallHandlers<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDragEnd(touch); });
    }
}
}  // namespace

void Touches::Press(int pointer, Vec2 window, bool again) {
    Application::UpdateLastInputTime();
    if (const RunningPtr old = Of(pointer)) End(old, false);
    const RunningPtr added = std::make_shared<Running>();
    All().push_back(added);
    Running& running = *added;
    Touch& touch = running.touch;
    touch.pointer = pointer;
    Place(touch, window);
    touch.pressedAt = touch.world;
    touch.moved = {};
    Graphic* hit = Hit(window);
    InputField* typing = InputField::Current();
    if (typing && (!hit || !hit->GetNode()->IsChildOf(typing->GetNode()))) typing->EndEdit();
    if (!hit) return;
    running.press = FindNodeWithHandler<PressHandler>(hit->GetNode());
    running.click = FindNodeWithHandler<ClickHandler>(hit->GetNode());
    running.mayClick = !again || !LastClicked() || running.click == *LastClicked();
    running.drag = FindNodeWithHandler<DragHandler>(hit->GetNode());
    touch.dragged = running.drag;
    CallHandlers<DragHandler>(running.drag, [&](DragHandler& handler) { handler.OnPotentialDrag(touch); });
    CallHandlers<PressHandler>(running.press, [&](PressHandler& handler) { handler.OnPress(touch); });
}

void Touches::Move(int pointer, Vec2 window) {
    Application::UpdateLastInputTime();
    const RunningPtr running = Of(pointer);
    if (!running || running->touch.window == window) return;
    Touch& touch = running->touch;
    Place(touch, window);
    const Vec2 way = touch.world - touch.pressedAt;
    if (!touch.dragging && running->drag && touch.dragged && std::hypot(way.x, way.y) >= touch.minDragDistance) {
        running->drag = nullptr;  // a drag begins only once
        running->mayClick = false;
        touch.dragging = true;
        if (running->press != touch.dragged) ReleasePress(*running);
        touch.moved = way;
        CallHandlers<DragHandler>(touch.dragged, [&](DragHandler& handler) { handler.OnDragBegin(touch); });
    }
    if (touch.dragging && touch.dragged) {
        const Ref<Node> dragged = touch.dragged;
        CallHandlers<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDrag(touch); });
        return;
    }
    if (!running->press) return;
    const Graphic* hit = Hit(window);
    const bool on = hit && hit->GetNode()->IsChildOf(running->press.Get());
    if (on != running->on) {
        running->on = on;
        if (!on) CallHandlers<PressHandler>(running->press, [&](PressHandler& handler) { handler.OnExit(touch); });
    }
}

void Touches::Release(int pointer, Vec2 window) {
    Application::UpdateLastInputTime();
    Move(pointer, window);
    if (const RunningPtr running = Of(pointer)) End(running, true);
}

void Touches::TurnWheel(Vec2 window, Vec2 notches) {
    Application::UpdateLastInputTime();
    Graphic* hit = Hit(window);
    if (!hit) return;
    Touch touch;
    Place(touch, window);
    touch.moved = {};
    CallHandlers<WheelHandler>(FindNodeWithHandler<WheelHandler>(hit->GetNode()),
                               [&](WheelHandler& handler) { handler.OnWheel(touch, notches); });
}

void Touches::Cancel() {
    while (!All().empty()) {
        All().front()->touch.isCancelled = true;
        End(All().front(), false);
    }
}

void Touches::CancelClicks() {
    for (const RunningPtr& running : All()) running->mayClick = false;
}

Graphic* Touches::Hit(Vec2 window) { return Canvas::Hit(Canvas::Camera().WindowToWorld(window)); }

std::shared_ptr<Touch> Touches::Find(int pointer) {
    const RunningPtr running = Of(pointer);
    return running ? std::shared_ptr<Touch>(running, &running->touch) : nullptr;
}

int Touches::Count() { return static_cast<int>(All().size()); }
