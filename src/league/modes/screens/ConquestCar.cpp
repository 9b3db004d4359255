/*
 * Places the car on the map in its parent's coordinates. Each placement at rest or on the road
 * goes through MoveTo, which first ends a running jump, so Drive can be called repeatedly with new
 * progress.
 */
#include "league/modes/screens/ConquestCar.h"

#include <algorithm>
#include <cmath>

#include "ui/common/LayoutExtensions.h"

namespace {
constexpr float kHeightAboveHole = 30;  // units between the hole and the parked car
constexpr float kRoadMargin = 20;       // units of road that the driving car leaves free at each end
constexpr float kAppearTime = 0.7f;
}  // namespace

Vec3 ConquestCar::PositionOf(const RectTransform* hole) const {
    return Utility::ConvertLocalPosition(hole, {}, Rect()->ParentRect());
}

void ConquestCar::MoveTo(Vec3 position) {
    // A jump cut short would leave the car shrunken, so its scale is restored.
    if (jumpAnimation_.Alive()) {
        jumpAnimation_.Kill();
        Rect()->SetScale(fullScale_);
    }
    Rect()->SetLocalPosition(position);
}

void ConquestCar::Park(const RectTransform* hole, bool animate) {
    const Vec3 position = PositionOf(hole) + Vec3{0, kHeightAboveHole, 0};
    if (!animate) return MoveTo(position);
    Stop();
    // Read after Stop, which has restored the scale if an earlier jump was still running.
    fullScale_ = Rect()->Scale();
    jumpAnimation_ = Tweens::NewSequence(this);
    jumpAnimation_.Append(Motion::Scale(Rect(), Vec3{}, carSwitchScaleDuration).SetEase(Ease::InBack));
    jumpAnimation_.AppendCallback([this, position] { Rect()->SetLocalPosition(position); });
    jumpAnimation_.Append(Motion::Scale(Rect(), fullScale_, carSwitchScaleDuration).SetEase(Ease::OutBack));
}

void ConquestCar::Drive(const RectTransform* from, const RectTransform* to, float progress) {
    const Vec3 start = PositionOf(from), path = PositionOf(to) - start;
    const float length = std::hypot(path.x, path.y);
    if (length <= 0) return MoveTo(start);
    // A share of the path: 0.2 for a length of 100, so progress runs from 0.2 to 0.8. For a length
    // of 30 it is 0.5, and the car stays in the middle.
    const float margin = std::min(length / 2, kRoadMargin) / length;
    MoveTo(start + path * std::lerp(margin, 1 - margin, std::clamp(progress, 0.f, 1.f)));
}

void ConquestCar::Appear() {
    Stop();
    popIn_.Play(Rect(), kAppearTime);
}

void ConquestCar::Stop() {
    MoveTo(Rect()->LocalPosition());
    popIn_.Stop();
}
