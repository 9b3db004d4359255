/*
 * Turns between numbered pages and animates the one picture they share. Arrows, dots and swipes
 * all go through PlayClickAndTurnTo to TurnTo, which changes the hole number at once and lets a
 * sequence swap the content halfway, while the picture is invisible. The owner's callback from
 * Open fills each page whenever ShowCurrentPage runs.
 */
#include "league/modes/screens/HolePages.h"

#include <cmath>

#include "engine/canvas/Motion.h"
#include "league/screens/PlayClickAndLog.h"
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
    onPageTurned_ = std::move(onPageTurned);
    ShowCurrentPage();
}

void HolePages::ShowCurrentPage() {
    leftButton->GetNode()->SetActive(hole_ > 1);
    rightButton->GetNode()->SetActive(hole_ < count_);
    Extensions::FillChildren<DarkLightItem>(pointContent, static_cast<std::size_t>(count_), [&](auto& dot, int i) {
        dot.SetLight(i + 1 == hole_);
        auto& onClick = dot.GetNode()->template GetOrThrow<Button>()->onClick;
        // Runs on each page turn, so handlers left on a dot that is used again would pile up.
        onClick.DetachAll();
        onClick.Attach([this, hole = i + 1] {
            if (hole != hole_) PlayClickAndTurnTo("OnClickPointItem", hole);
        });
    });
    if (onPageTurned_) onPageTurned_(hole_);
}

// A turn can be cut off halfway, so position and opacity are reset to those of a picture at rest.
void HolePages::StopAnimation() {
    turnAnimation_.Kill();
    mapImage->Rect()->SetAnchoredPosition({});
    mapImage->SetAlpha(1);
}

// The picture leaves to one side, and the next one comes from the other.
void HolePages::TurnTo(int hole) {
    // Callers pass hole_ + 1 or hole_ - 1 unchecked; a step past either end stops here.
    if (hole < 1 || hole > count_ || hole == hole_) return;
    const float direction = hole > hole_ ? 1 : -1;
    // Changed before the animation, so two quick presses on the right arrow lead from page 1 to 3.
    hole_ = hole;
    StopAnimation();
    RectTransform* const rect = mapImage->Rect();
    turnAnimation_ = Tweens::NewSequence(this);
    turnAnimation_.Append(Motion::AnchoredX(rect, -direction * kPageOffset, kHalfTurnSeconds))
        .Join(Motion::Alpha(mapImage, 0, kHalfTurnSeconds));
    // Going forward, the picture fades out towards -80, jumps to +80 with its new content and
    // slides back to 0.
    turnAnimation_.AppendCallback([this, rect, direction] {
        ShowCurrentPage();
        rect->SetAnchoredPosition({direction * kPageOffset, 0});
    });
    turnAnimation_.Append(Motion::AnchoredX(rect, 0, kHalfTurnSeconds))
        .Join(Motion::Alpha(mapImage, 1, kHalfTurnSeconds));
}

void HolePages::PlayClickAndTurnTo(const char* button, int hole) {
    PlayClickAndLog("LGWeeklyMatchUI", button);
    TurnTo(hole);
}

void HolePages::OnMapImageDragEnd(Vec2 dragDistance) {
    // A drag of (-120, 50) turns to the next page; (-120, 150) is mostly vertical and is ignored.
    if (std::abs(dragDistance.x) < kMinSwipePixels || std::abs(dragDistance.x) < std::abs(dragDistance.y)) return;
    PlayClickAndTurnTo("OnMapImageDragEnd", dragDistance.x < 0 ? hole_ + 1 : hole_ - 1);
}

void HolePages::OnEnable() {
    listeners_.Add(leftButton->onClick, [this] { PlayClickAndTurnTo("OnClickLeftBtn", hole_ - 1); });
    listeners_.Add(rightButton->onClick, [this] { PlayClickAndTurnTo("OnClickRightBtn", hole_ + 1); });
    auto* const swipe = mapImage->GetNode()->GetOrAdd<DragActionComponent>();
    // Assigned, not added, so enabling the component again replaces these actions.
    swipe->DragBeginAction = [this](Touch& touch) { swipeStart_ = touch.windowPosition; };
    swipe->DragEndAction = [this](Touch& touch) { OnMapImageDragEnd(touch.windowPosition - swipeStart_); };
}

void HolePages::OnDisable() {
    listeners_.Clear();
    StopAnimation();
}
