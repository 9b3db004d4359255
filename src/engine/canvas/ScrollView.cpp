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
    isDragging_ = true;
    draggedInFrame_ += distance;
}

void ScrollInertia::Release(bool runsOn) {
    isDragging_ = false;
    if (!runsOn) speed_ = 0;
}

float ScrollInertia::Advance() {
    const float seconds = Clock::UnscaledDeltaTime();
    if (seconds <= 0) return 0;
    if (isDragging_) {
        // A mean of the last few frames, so that a finger that rests before its release doesn't throw the content.
        speed_ += (draggedInFrame_ / seconds - speed_) * std::min(seconds * 10, 1.0f);
        draggedInFrame_ = 0;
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
    RectTransform* contentRect = Content();
    if (!contentRect) return;
    // The content is anchored at the top-left corner and fills the view in the direction that does not scroll, or in
    // both if it has no height of its own.
    const Vec2 size = contentRect->Size();
    const bool hasOwnHeight = vertical && contentRect->AnchorMin().y == contentRect->AnchorMax().y;
    contentRect->SetPivot({0, 1});
    contentRect->SetAnchors({0, hasOwnHeight ? 1.0f : 0.0f}, {horizontal ? 0.0f : 1.0f, 1});
    contentRect->SetSizeDelta({horizontal ? size.x : 0, hasOwnHeight ? size.y : 0});
    contentRect->SetAnchoredPosition({0, 0});
}

Vec2 ScrollView::MaxScrollOffset() const {
    const RectTransform* contentRect = Content();
    if (!contentRect) return {};
    const Vec2 overflow = contentRect->Size() - RectTransform::Of(GetNode())->Size();
    return {horizontal ? std::max(overflow.x, 0.0f) : 0, vertical ? std::max(overflow.y, 0.0f) : 0};
}

Vec2 ScrollView::ScrollOffset() const {
    const RectTransform* contentRect = Content();
    return contentRect ? Vec2{-contentRect->AnchoredPosition().x, contentRect->AnchoredPosition().y} : Vec2{};
}

void ScrollView::ScrollTo(Vec2 offset) {
    RectTransform* contentRect = Content();
    if (!contentRect) return;
    const Vec2 maxOffset = MaxScrollOffset(), before = contentRect->AnchoredPosition();
    contentRect->SetAnchoredPosition(
        {-std::clamp(offset.x, 0.0f, maxOffset.x), std::clamp(offset.y, 0.0f, maxOffset.y)});
    if (contentRect->AnchoredPosition() != before) onScroll.Raise();
}

float ScrollView::VerticalNormalizedPosition() const {
    const float maxOffset = MaxScrollOffset().y;
    return maxOffset <= 0 ? 1 : 1 - ScrollOffset().y / maxOffset;
}
void ScrollView::SetVerticalNormalizedPosition(float position) {
    Stop();
    ScrollTo({ScrollOffset().x, (1 - position) * MaxScrollOffset().y});
}
float ScrollView::HorizontalNormalizedPosition() const {
    const float maxOffset = MaxScrollOffset().x;
    return maxOffset <= 0 ? 0 : ScrollOffset().x / maxOffset;
}
void ScrollView::SetHorizontalNormalizedPosition(float position) {
    Stop();
    ScrollTo({position * MaxScrollOffset().x, ScrollOffset().y});
}

void ScrollView::Stop() {
    x_.Stop();
    y_.Stop();
}

void ScrollView::OnPotentialDrag(Touch&) { Stop(); }

void ScrollView::OnDrag(Touch& touch) {
    if (!draggable) return;
    const Vec2 distance{-touch.movement.x, touch.movement.y};
    ScrollTo(ScrollOffset() + distance);
    x_.Drag(distance.x);
    y_.Drag(distance.y);
}

void ScrollView::OnDragEnd(Touch&) {
    x_.Release(runsOn && draggable);
    y_.Release(runsOn && draggable);
}

void ScrollView::OnWheel(Touch&, Vec2 notches) {
    if (!draggable) return;
    Stop();
    const bool sideways = horizontal && !vertical;  // the vertical wheel scrolls sideways, too
    const Vec2 distance = sideways ? Vec2{notches.x - notches.y, 0} : Vec2{notches.x, -notches.y};
    ScrollTo(ScrollOffset() + distance * kUnitsPerWheelNotch);
}

// Scrolls even if nothing moves: that brings the content back into the view when it has become smaller.
void ScrollView::OnFrame() { ScrollTo(ScrollOffset() + Vec2{x_.Advance(), y_.Advance()}); }
