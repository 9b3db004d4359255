/*
 * Finds a putt by trial: a coarse grid of pulls around the straight putt, then a finer one around
 * the best of them, with each candidate rolled by Predict.
 */
#include "league/green/GreenGolfer.h"

#include <algorithm>

#include "engine/base/Vectors.h"

namespace {
constexpr float kMaxAimDegrees = 14;  // the screen allows 15 degrees
// The largest errors at skill 0. The second one is a part of the pull.
constexpr float kMaxAimErrorDegrees = 3, kMaxPullErrorFraction = 0.15f;

float ClampPull(float amount, float minAmount) { return std::clamp(amount, minAmount, 1.f); }
}  // namespace

GreenPull FindBestPull(GreenChallengeSession& session, float minAmount) {
    const auto straightPull = static_cast<float>(session.BestSpeed() / session.EffectiveFullPowerSpeed());
    GreenPull best;
    float minMiss = std::numeric_limits<float>::max();
    GreenShot shot;
    // `center` must be a copy, because the second search passes `best`, which changes while it
    // runs.
    const auto tryPullsAround = [&](GreenPull center, float aimStep, float pullStep, int aimSteps) {
        for (int aim = -aimSteps; aim <= aimSteps; ++aim) {
            for (int pull = -1; pull <= 2; ++pull) {
                const GreenPull candidate{
                    ClampPull(center.amount * (1 + pullStep * static_cast<float>(pull)), minAmount),
                    std::clamp(center.degrees + aimStep * static_cast<float>(aim), -kMaxAimDegrees, kMaxAimDegrees)};
                shot = session.Predict(candidate.amount, candidate.degrees, std::move(shot));
                // -1 beats each distance, so the first pull that drops is kept.
                const float miss = shot.InHole ? -1 : Length(shot.End() - session.Hole());
                if (miss >= minMiss) continue;
                minMiss = miss;
                best = candidate;
            }
        }
    };
    // Tries 15 aims from -14 to 14 degrees, each with 4 pulls from 0.93 to 1.14 times the straight
    // one.
    tryPullsAround({straightPull, 0}, 2, 0.07f, 7);
    tryPullsAround(best, 0.6f, 0.03f, 2);
    return best;
}

GreenPull AddRandomError(GreenPull pull, int skill, float minAmount, RandomSource& random) {
    const float errorScale = 1 - static_cast<float>(skill) / 100;
    const auto randomError = [&] {
        // Adding two random numbers makes small errors more frequent. At skill 80 the scale is
        // 0.2, which limits the aim error to 0.6 degrees.
        return errorScale * static_cast<float>(random.NextFraction() + random.NextFraction() - 1);
    };
    const float aimError = kMaxAimErrorDegrees * randomError();
    return {ClampPull(pull.amount * (1 + kMaxPullErrorFraction * randomError()), minAmount), pull.degrees + aimError};
}
