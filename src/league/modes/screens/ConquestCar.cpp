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

void ConquestCar::Put(Vec3 place) {
    if (switch_.Alive()) {
        switch_.Kill();
        Rect()->SetScale(full_);
    }
    Rect()->SetLocalPosition(place);
}

void ConquestCar::Park(const RectTransform* hole, bool jumps) {
    const Vec3 place = PositionOf(hole) + Vec3{0, kHeightAboveHole, 0};
    if (!jumps) return Put(place);
    Stop();
    full_ = Rect()->Scale();
    switch_ = Tweens::NewSequence(this);
    switch_.Append(Motion::Scale(Rect(), Vec3{}, carSwitchScaleDuration).SetEase(Ease::InBack));
    switch_.Call([this, place] { Rect()->SetLocalPosition(place); });
    switch_.Append(Motion::Scale(Rect(), full_, carSwitchScaleDuration).SetEase(Ease::OutBack));
}

void ConquestCar::Drive(const RectTransform* from, const RectTransform* to, float share) {
    const Vec3 start = PositionOf(from), way = PositionOf(to) - start;
    const float length = std::hypot(way.x, way.y);
    if (length <= 0) return Put(start);
    const float clear = std::min(length / 2, kRoadMargin) / length;
    Put(start + way * std::lerp(clear, 1 - clear, std::clamp(share, 0.f, 1.f)));
}

void ConquestCar::Appear() {
    Stop();
    appearing_.Play(Rect(), kAppearTime);
}

void ConquestCar::Stop() {
    Put(Rect()->LocalPosition());
    appearing_.Stop();
}
