#include "league/green/GreenGolfer.h"

#include <algorithm>

#include "engine/base/Vectors.h"

namespace {
constexpr float kMaxAimDegrees = 14;  // the screen allows 15 degrees
// The largest errors at skill 0. The second one is a part of the pull.
constexpr float kMaxAimErrorDegrees = 3, kMaxPullErrorFraction = 0.15f;

float ClampPull(float amount, float minAmount) { return std::clamp(amount, minAmount, 1.f); }
}  // namespace

GreenPull BestPull(GreenChallengeSession& session, float minAmount) {
    const auto straight = static_cast<float>(session.BestSpeed() / session.EffectiveFullPowerSpeed());
    GreenPull best;
    float nearest = std::numeric_limits<float>::max();
    GreenShot shot;
    const auto look = [&](GreenPull middle, float aimStep, float pullStep, int reach) {
        for (int aim = -reach; aim <= reach; ++aim) {
            for (int pull = -1; pull <= 2; ++pull) {
                const GreenPull tried{
                    ClampPull(middle.amount * (1 + pullStep * static_cast<float>(pull)), minAmount),
                    std::clamp(middle.degrees + aimStep * static_cast<float>(aim), -kMaxAimDegrees, kMaxAimDegrees)};
                shot = session.Predict(tried.amount, tried.degrees, std::move(shot));
                const float miss = shot.InHole ? -1 : Length(shot.End() - session.Hole());
                if (miss >= nearest) continue;
                nearest = miss;
                best = tried;
            }
        }
    };
    look({straight, 0}, 2, 0.07f, 7);
    look(best, 0.6f, 0.03f, 2);
    return best;
}

GreenPull AddRandomMiss(GreenPull pull, int skill, float minAmount, RandomSource& random) {
    const float clumsy = 1 - static_cast<float>(skill) / 100;
    const auto miss = [&] { return clumsy * static_cast<float>(random.NextFraction() + random.NextFraction() - 1); };
    const float aside = kMaxAimErrorDegrees * miss();
    return {ClampPull(pull.amount * (1 + kMaxPullErrorFraction * miss()), minAmount), pull.degrees + aside};
}
