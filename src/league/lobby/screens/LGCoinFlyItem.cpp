#include "league/lobby/screens/LGCoinFlyItem.h"

#include "core/Angles.h"
#include "core/RandUtil.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"

namespace {
constexpr float kSmallCoinScale = 0.2f, kStarScale = 3, kGrowSeconds = 0.2f, kStarFadeSeconds = 0.4f;
constexpr float kSparkSeconds = 2;  // pause after the flight until the last sparks are gone

Vec2 RandomPointInDisc(float radius) {
    const double way = 2 * Angles::kPi * RandUtil::Range(0.0f, 1.0f);
    const double far = radius * std::sqrt(RandUtil::Range(0.0f, 1.0f));
    return {static_cast<float>(far * Angles::Cos(way)), static_cast<float>(far * Angles::Sin(way))};
}
Vec3 Size(float scale) { return {scale, scale, 1}; }
}  // namespace

void LGCoinFlyItem::PlayAnim(Vec3 startPos, Vec3 endPos, float midPosRange,
                             std::function<void(LGCoinFlyItem*)> callback) {
    const RandUtil::SeparateSequence aside;
    ClearAnim();
    RectTransform* const place = RectTransform::Of(GetNode());
    coinScaleRoot->SetScale(Size(kSmallCoinScale));
    coinStarImage->SetScale(Size(0));
    place->SetLocalPosition(startPos);
    particles->Restart();
    coinLightRoot->SetRotation(RandUtil::Range(-180.0f, 180.0f));
    const Vec2 star = RandomPointInDisc(starRange), scatter = RandomPointInDisc(midPosRange);
    coinStarImage->SetLocalPosition({star.x, star.y, 0});

    const float seconds = RandUtil::Range(0.3f, 0.5f);
    seq_ = Tweens::NewSequence(this);
    seq_.Append(Motion::Local(place, startPos + Vec3{scatter.x, scatter.y, 0}, seconds).SetEase(Ease::OutQuad))
        .Join(Motion::Scale(coinScaleRoot, 1, kGrowSeconds).SetEase(Ease::OutQuad))
        .Join(Motion::Scale(coinStarImage, kStarScale, kGrowSeconds).SetEase(Ease::OutQuad))
        .Call([this, endPos, callback = std::move(callback)] { Fly(endPos, callback); });
}

// Starts the flight at the position to which the coin was scattered.
void LGCoinFlyItem::Fly(Vec3 endPos, std::function<void(LGCoinFlyItem*)> callback) {
    const RandUtil::SeparateSequence aside;
    RectTransform* const place = RectTransform::Of(GetNode());
    const Vec3 from = place->LocalPosition();
    const float seconds = RandUtil::Range(1.0f, 1.5f);
    seq_ = Tweens::NewSequence(this);
    seq_.Append(AnimationExtensions::DOBezier2Move(place, from, {from.x, endPos.y, 0}, endPos, seconds, Ease::InQuad))
        .Join(Motion::Scale(coinScaleRoot, kSmallCoinScale, seconds + 0.2f).SetEase(Ease::InExpo))
        .Join(Motion::Scale(coinStarImage, 0, kStarFadeSeconds).SetEase(Ease::Linear))
        .Call([this] {
            coinScaleRoot->SetScale(Size(0));
            particles->Stop();
        })
        .AppendInterval(kSparkSeconds)
        .Call([this, callback = std::move(callback)] { callback(this); });
}

void LGCoinFlyItem::ClearAnim() {
    seq_.Kill();
    Tweens::Kill(coinStarImage.Get());
}
