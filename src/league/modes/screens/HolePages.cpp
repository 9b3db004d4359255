#include "league/modes/screens/HolePages.h"

#include <cmath>

#include "engine/canvas/Motion.h"
#include "league/screens/Press.h"
#include "ui/common/Extensions.h"
#include "ui/common/RectTransformExtensions.h"

namespace {
constexpr float kMinSwipePixels = 100;
constexpr float kPageOffset = 80;  // distance in units from which the next picture slides in
constexpr float kHalfTurnSeconds = 0.15f;
}  // namespace

void HolePages::Open(int count, std::function<void(int)> onPageTurned) {
    count_ = count;
    hole_ = 1;
    turned_ = std::move(onPageTurned);
    Show();
}

void HolePages::Show() {
    leftButton->GetNode()->SetActive(hole_ > 1);
    rightButton->GetNode()->SetActive(hole_ < count_);
    Extensions::FillChildren<DarkLightItem>(pointContent, static_cast<std::size_t>(count_), [&](auto& dot, int i) {
        dot.SetLight(i + 1 == hole_);
        auto& pressed = dot.GetNode()->template GetOrThrow<Button>()->onClick;
        pressed.DetachAll();
        pressed.Attach([this, hole = i + 1] {
            if (hole != hole_) Click("OnClickPointItem", hole);
        });
    });
    if (turned_) turned_(hole_);
}

void HolePages::StopAnimation() {
    turning_.Kill();
    mapImage->Rect()->SetAnchoredPosition({});
    mapImage->SetAlpha(1);
}

// The picture leaves to one side, and the next one comes from the other.
void HolePages::Turn(int hole) {
    if (hole < 1 || hole > count_ || hole == hole_) return;
    const float side = hole > hole_ ? 1 : -1;
    hole_ = hole;
    StopAnimation();
    RectTransform* const rect = mapImage->Rect();
    turning_ = Tweens::NewSequence(this);
    turning_.Append(Motion::AnchoredX(rect, -side * kPageOffset, kHalfTurnSeconds))
        .Join(Motion::Alpha(mapImage, 0, kHalfTurnSeconds));
    turning_.Call([this, rect, side] {
        Show();
        rect->SetAnchoredPosition({side * kPageOffset, 0});
    });
    turning_.Append(Motion::AnchoredX(rect, 0, kHalfTurnSeconds)).Join(Motion::Alpha(mapImage, 1, kHalfTurnSeconds));
}

void HolePages::Click(const char* button, int hole) {
    Press("LGWeeklyMatchUI", button);
    Turn(hole);
}

void HolePages::OnMapImageDragEnd(Vec2 moved) {
    if (std::abs(moved.x) < kMinSwipePixels || std::abs(moved.x) < std::abs(moved.y)) return;
    Click("OnMapImageDragEnd", moved.x < 0 ? hole_ + 1 : hole_ - 1);
}

void HolePages::OnEnable() {
    listening_.Add(leftButton->onClick, [this] { Click("OnClickLeftBtn", hole_ - 1); });
    listening_.Add(rightButton->onClick, [this] { Click("OnClickRightBtn", hole_ + 1); });
    auto* const swipe = mapImage->GetNode()->GetOrAdd<DragActionComponent>();
    swipe->DragBeginAction = [this](Touch& touch) { swipeBegan_ = touch.window; };
    swipe->DragEndAction = [this](Touch& touch) { OnMapImageDragEnd(touch.window - swipeBegan_); };
}

void HolePages::OnDisable() {
    listening_.Clear();
    StopAnimation();
}
