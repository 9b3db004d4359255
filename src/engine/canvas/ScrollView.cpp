#include "engine/canvas/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"

namespace {
constexpr float kSpeedKeptPerSecond = 0.135f;  // part of the speed that is left after a second
constexpr float kMinScrollSpeed = 10;          // units per second below which it stops
}  // namespace

// ── motion ──
void ScrollInertia::Drag(float distance) {
    held_ = true;
    dragged_ += distance;
}

void ScrollInertia::Release(bool runsOn) {
    held_ = false;
    if (!runsOn) speed_ = 0;
}

float ScrollInertia::Run() {
    const float seconds = Clock::UnscaledDelta();
    if (seconds <= 0) return 0;
    if (held_) {
        // A mean of the last few frames, so that a finger that rests before its release doesn't throw the content.
        speed_ += (dragged_ / seconds - speed_) * std::min(seconds * 10, 1.0f);
        dragged_ = 0;
        return 0;
    }
    if (speed_ == 0) return 0;
    speed_ *= std::pow(kSpeedKeptPerSecond, seconds);
    if (std::abs(speed_) < kMinScrollSpeed) speed_ = 0;
    return speed_ * seconds;
}

void AddViewportComponents(Node* node) {
    node->GetOrAdd<Mask>();
    if (node->Get<Graphic>()) return;
    node->Add<Image>()->drawn = false;
}

// ── view ──
RectTransform* ScrollView::Content() const {
    if (content) return content;
    const auto& children = GetNode()->Children();
    return children.empty() ? nullptr : RectTransform::Of(children.front());
}

void ScrollView::OnCreate() {
    AddViewportComponents(GetNode());
    RectTransform* moved = Content();
    if (!moved) return;
    // The content is anchored at the top-left corner and fills the view in the direction that does not scroll.
    const Vec2 size = moved->Size();
    moved->SetPivot({0, 1});
    moved->SetAnchors({0, vertical ? 1.0f : 0.0f}, {horizontal ? 0.0f : 1.0f, 1});
    moved->SetSizeDelta({horizontal ? size.x : 0, vertical ? size.y : 0});
    moved->SetAnchoredPosition({0, 0});
}

Vec2 ScrollView::Range() const {
    const RectTransform* moved = Content();
    if (!moved) return {};
    const Vec2 beyond = moved->Size() - RectTransform::Of(GetNode())->Size();
    return {horizontal ? std::max(beyond.x, 0.0f) : 0, vertical ? std::max(beyond.y, 0.0f) : 0};
}

Vec2 ScrollView::ScrollOffset() const {
    const RectTransform* moved = Content();
    return moved ? Vec2{-moved->AnchoredPosition().x, moved->AnchoredPosition().y} : Vec2{};
}

void ScrollView::Scroll(Vec2 scrolled) {
    RectTransform* moved = Content();
    if (!moved) return;
    const Vec2 range = Range(), before = moved->AnchoredPosition();
    moved->SetAnchoredPosition({-std::clamp(scrolled.x, 0.0f, range.x), std::clamp(scrolled.y, 0.0f, range.y)});
    if (moved->AnchoredPosition() != before) onScroll.Raise();
}

float ScrollView::VerticalNormalizedPosition() const {
    const float range = Range().y;
    return range <= 0 ? 1 : 1 - ScrollOffset().y / range;
}
void ScrollView::SetVerticalNormalizedPosition(float position) {
    Scroll({ScrollOffset().x, (1 - position) * Range().y});
}
float ScrollView::HorizontalNormalizedPosition() const {
    const float range = Range().x;
    return range <= 0 ? 0 : ScrollOffset().x / range;
}
void ScrollView::SetHorizontalNormalizedPosition(float position) { Scroll({position * Range().x, ScrollOffset().y}); }

void ScrollView::Stop() {
    x_.Stop();
    y_.Stop();
}

void ScrollView::OnPotentialDrag(Touch&) { Stop(); }

void ScrollView::OnDrag(Touch& touch) {
    if (!draggable) return;
    const Vec2 way{-touch.moved.x, touch.moved.y};
    Scroll(ScrollOffset() + way);
    x_.Drag(way.x);
    y_.Drag(way.y);
}

void ScrollView::OnDragEnd(Touch&) {
    x_.Release(runsOn && draggable);
    y_.Release(runsOn && draggable);
}

void ScrollView::OnWheel(Touch&, Vec2 notches) {
    if (!draggable) return;
    Stop();
    const bool sideways = horizontal && !vertical;  // the vertical wheel scrolls sideways, too
    const Vec2 way = sideways ? Vec2{notches.x - notches.y, 0} : Vec2{notches.x, -notches.y};
    Scroll(ScrollOffset() + way * kUnitsPerWheelNotch);
}

// Scrolls even if nothing moves: that brings the content back into the view when it has become smaller.
void ScrollView::OnFrame() { Scroll(ScrollOffset() + Vec2{x_.Run(), y_.Run()}); }
