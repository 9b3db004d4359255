/*
 * Animates one coin in two sequences. PlayAnim scatters it to a random point while the coin and
 * its star grow, then Fly takes it along a curve to the end while both shrink. The second sequence
 * is built only when the first has finished, because its path begins where the coin then is. The
 * caller's callback is handed through both and runs last, after the pause for the sparks.
 */
#include "league/lobby/screens/LGCoinFlyItem.h"

#include "core/Angles.h"
#include "core/RandUtil.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"

namespace {
constexpr float kSmallCoinScale = 0.2f, kStarScale = 3, kGrowSeconds = 0.2f, kStarFadeSeconds = 0.4f;
constexpr float kSparkSeconds = 2;  // pause after the flight until the last sparks are gone

// The square root spreads the points evenly over the area; a plain random distance would crowd
// them at the centre. With radius 40, a draw of 0.25 gives distance 20, and a quarter of the disc
// lies within that.
Vec2 RandomPointInDisc(float radius) {
    const double angle = 2 * Angles::kPi * RandUtil::Range(0.0f, 1.0f);
    const double distance = radius * std::sqrt(RandUtil::Range(0.0f, 1.0f));
    return {static_cast<float>(distance * Angles::Cos(angle)), static_cast<float>(distance * Angles::Sin(angle))};
}
Vec3 UniformScale(float scale) { return {scale, scale, 1}; }
}  // namespace

void LGCoinFlyItem::PlayAnim(Vec3 startPos, Vec3 endPos, float midPosRange,
                             std::function<void(LGCoinFlyItem*)> onFinished) {
    const RandUtil::ScopedSeparateSources separateRandom;
    // A reused coin may still have tweens, which would work against the positions and scales set
    // below.
    ClearAnim();
    RectTransform* const coin = RectTransform::Of(GetNode());
    coinScaleRoot->SetScale(UniformScale(kSmallCoinScale));
    coinStarImage->SetScale(UniformScale(0));
    coin->SetLocalPosition(startPos);
    particles->Restart();
    coinLightRoot->SetRotation(RandUtil::Range(-180.0f, 180.0f));
    const Vec2 starOffset = RandomPointInDisc(starRange), scatterOffset = RandomPointInDisc(midPosRange);
    coinStarImage->SetLocalPosition({starOffset.x, starOffset.y, 0});

    const float seconds = RandUtil::Range(0.3f, 0.5f);
    seq_ = Tweens::NewSequence(this);
    // Growing takes 0.2 seconds and the scatter at least 0.3, so the coin has its full size before
    // it flies.
    seq_.Append(Motion::LocalPosition(coin, startPos + Vec3{scatterOffset.x, scatterOffset.y, 0}, seconds)
                    .SetEase(Ease::OutQuad))
        .Join(Motion::Scale(coinScaleRoot, 1, kGrowSeconds).SetEase(Ease::OutQuad))
        .Join(Motion::Scale(coinStarImage, kStarScale, kGrowSeconds).SetEase(Ease::OutQuad))
        .AppendCallback([this, endPos, callback = std::move(onFinished)] { Fly(endPos, callback); });
}

// Starts the flight at the position to which the coin was scattered.
void LGCoinFlyItem::Fly(Vec3 endPos, std::function<void(LGCoinFlyItem*)> onFinished) {
    const RandUtil::ScopedSeparateSources separateRandom;
    RectTransform* const coin = RectTransform::Of(GetNode());
    const Vec3 from = coin->LocalPosition();
    const float seconds = RandUtil::Range(1.0f, 1.5f);
    // seq_ now refers to the flight, so ClearAnim reaches whichever of the two phases is running.
    seq_ = Tweens::NewSequence(this);
    // The middle point lies straight above or below the start, at the height of the end: the coin
    // leaves vertically and arrives sideways. Its shrinking lasts 0.2 seconds longer than the
    // move, so it is hidden only after it has arrived.
    seq_.Append(AnimationExtensions::DOBezier2Move(coin, from, {from.x, endPos.y, 0}, endPos, seconds, Ease::InQuad))
        .Join(Motion::Scale(coinScaleRoot, kSmallCoinScale, seconds + 0.2f).SetEase(Ease::InExpo))
        .Join(Motion::Scale(coinStarImage, 0, kStarFadeSeconds).SetEase(Ease::Linear))
        .AppendCallback([this] {
            coinScaleRoot->SetScale(UniformScale(0));
            particles->Stop();
        })
        .AppendInterval(kSparkSeconds)
        .AppendCallback([this, callback = std::move(onFinished)] { callback(this); });
}

void LGCoinFlyItem::ClearAnim() {
    seq_.Kill();
    Tweens::Kill(coinStarImage.Get());
}
