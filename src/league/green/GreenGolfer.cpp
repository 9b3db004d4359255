#include "league/green/GreenGolfer.h"

#include <algorithm>

#include "engine/base/Vectors.h"

namespace {
constexpr float kMostAim = 14;                    // degrees; the screen allows 15
constexpr float kAimMiss = 3, kPullMiss = 0.15f;  // largest miss at skill 0: degrees, and a part of the pull

float Kept(float amount, float least) { return std::clamp(amount, least, 1.f); }
}  // namespace

GreenPull BestPull(GreenChallengeSession& session, float least) {
    const auto straight = static_cast<float>(session.BestSpeed() / session.EffectiveFullPowerSpeed());
    GreenPull best;
    float nearest = std::numeric_limits<float>::max();
    GreenShot shot;
    const auto look = [&](GreenPull middle, float aimStep, float pullStep, int reach) {
        for (int aim = -reach; aim <= reach; ++aim) {
            for (int pull = -1; pull <= 2; ++pull) {
                const GreenPull tried{
                    Kept(middle.amount * (1 + pullStep * static_cast<float>(pull)), least),
                    std::clamp(middle.degrees + aimStep * static_cast<float>(aim), -kMostAim, kMostAim)};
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

GreenPull Missed(GreenPull pull, int skill, float least, RandomSource& chance) {
    const float clumsy = 1 - static_cast<float>(skill) / 100;
    const auto miss = [&] { return clumsy * static_cast<float>(chance.Unit() + chance.Unit() - 1); };
    const float aside = kAimMiss * miss();
    return {Kept(pull.amount * (1 + kPullMiss * miss()), least), pull.degrees + aside};
}
