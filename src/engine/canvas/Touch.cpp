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
    Ref<Node> press, click, drag;  // the nodes that handle each, found when the finger came down
    bool mayClick = true;
    bool on = true;  // the finger is on what it pressed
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
bool Handles(const Node* node) {
    const auto& components = node->Components();
    return std::any_of(components.begin(), components.end(), [](Component* component) {
        const auto* handler = component->ActiveAndEnabled() ? dynamic_cast<Handler*>(component) : nullptr;
        if constexpr (requires { handler->PassesOn(); }) {
            return handler && !handler->PassesOn();
        } else {
            return handler != nullptr;
        }
    });
}

template <class Handler>
Node* Nearest(Node* node) {
    while (node && !Handles<Handler>(node)) node = node->Parent();
    return node;
}

// Calls all components of the node that handle the event. An exception in one of them does not stop the others.
template <class Handler, class Call>
void Tell(const Ref<Node>& node, Call call) {
    if (!node) return;
    std::vector<Ref<Component>> components(node->Components().begin(), node->Components().end());
    for (const auto& component : components) {
        if (!component || !component->ActiveAndEnabled()) continue;
        if (auto* handler = dynamic_cast<Handler*>(component.Get())) {
            Border(component->ClassName(), [&] { call(*handler); });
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

void LetGo(Running& running) {
    const Ref<Node> press = std::exchange(running.press, nullptr);
    Tell<PressHandler>(press, [&](PressHandler& handler) { handler.OnRelease(running.touch); });
}

void End(const RunningPtr& ending, bool clicks) {
    const RunningPtr held = ending;
    Running& running = *held;
    std::erase(All(), held);
    Touch& touch = running.touch;
    const Graphic* hit = clicks ? Touches::Hit(touch.window) : nullptr;
    const Ref<Node> click = running.click;
    clicks = clicks && running.mayClick && click && hit && Nearest<ClickHandler>(hit->GetNode()) == click.Get();
    LetGo(running);
    LastClicked() = clicks ? std::optional(click) : std::nullopt;
    if (clicks) Tell<ClickHandler>(click, [&](ClickHandler& handler) { handler.OnClick(touch); });
    if (touch.dragging && touch.dragged) {
        const Ref<Node> dragged = touch.dragged;
        touch.dragging = false;
        Tell<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDragEnd(touch); });
    }
}
}  // namespace

void Touches::Press(int pointer, Vec2 window, bool again) {
    Application::NoteInput();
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
    if (typing && (!hit || !hit->GetNode()->IsBelow(typing->GetNode()))) typing->EndEdit();
    if (!hit) return;
    running.press = Nearest<PressHandler>(hit->GetNode());
    running.click = Nearest<ClickHandler>(hit->GetNode());
    running.mayClick = !again || !LastClicked() || running.click == *LastClicked();
    running.drag = Nearest<DragHandler>(hit->GetNode());
    touch.dragged = running.drag;
    Tell<DragHandler>(running.drag, [&](DragHandler& handler) { handler.OnTouched(touch); });
    Tell<PressHandler>(running.press, [&](PressHandler& handler) { handler.OnPress(touch); });
}

void Touches::Move(int pointer, Vec2 window) {
    Application::NoteInput();
    const RunningPtr running = Of(pointer);
    if (!running || running->touch.window == window) return;
    Touch& touch = running->touch;
    Place(touch, window);
    const Vec2 way = touch.world - touch.pressedAt;
    if (!touch.dragging && running->drag && touch.dragged && std::hypot(way.x, way.y) >= touch.dragDistance) {
        running->drag = nullptr;  // it begins once
        running->mayClick = false;
        touch.dragging = true;
        if (running->press != touch.dragged) LetGo(*running);
        touch.moved = way;
        Tell<DragHandler>(touch.dragged, [&](DragHandler& handler) { handler.OnDragBegin(touch); });
    }
    if (touch.dragging && touch.dragged) {
        const Ref<Node> dragged = touch.dragged;
        Tell<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDrag(touch); });
        return;
    }
    if (!running->press) return;
    const Graphic* hit = Hit(window);
    const bool on = hit && hit->GetNode()->IsBelow(running->press.Get());
    if (on != running->on) {
        running->on = on;
        if (!on) Tell<PressHandler>(running->press, [&](PressHandler& handler) { handler.OnExit(touch); });
    }
}

void Touches::Release(int pointer, Vec2 window) {
    Application::NoteInput();
    Move(pointer, window);
    if (const RunningPtr running = Of(pointer)) End(running, true);
}

void Touches::Wheel(Vec2 window, Vec2 notches) {
    Application::NoteInput();
    Graphic* hit = Hit(window);
    if (!hit) return;
    Touch touch;
    Place(touch, window);
    touch.moved = {};
    Tell<WheelHandler>(Nearest<WheelHandler>(hit->GetNode()),
                       [&](WheelHandler& handler) { handler.OnWheel(touch, notches); });
}

void Touches::Cancel() {
    while (!All().empty()) {
        All().front()->touch.lost = true;
        End(All().front(), false);
    }
}

void Touches::ForbidClicks() {
    for (const RunningPtr& running : All()) running->mayClick = false;
}

Graphic* Touches::Hit(Vec2 window) { return Canvas::Hit(Canvas::Camera().WindowToWorld(window)); }

std::shared_ptr<Touch> Touches::Find(int pointer) {
    const RunningPtr running = Of(pointer);
    return running ? std::shared_ptr<Touch>(running, &running->touch) : nullptr;
}

int Touches::Count() { return static_cast<int>(All().size()); }
