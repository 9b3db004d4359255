// The parts of GreenChallengeSession that search for a putt by simulating many.
#include <algorithm>
#include <cmath>

#include "league/green/GreenChallengeSession.h"
#include "league/green/Plane.h"

using namespace plane;

namespace {
Vec2 BallPosition(const GolfBallistics::State& state) {
    return {static_cast<float>(state.x), static_cast<float>(state.y)};
}
double SpeedOf(const GolfBallistics::State& state) { return std::sqrt(state.vx * state.vx + state.vy * state.vy); }
}  // namespace

// Bisects for the speed at which a ball aimed straight at the hole rolls just as far as the hole.
// 19 halvings narrow a range of 20 to less than 0.0001. The result is kept, so later calls cost
// nothing.
double GreenChallengeSession::BestSpeed() {
    if (bestSpeed_) return *bestSpeed_;
    const double distance = Distance();
    const Vec2 toHole = Normalized(hole_ - position_);
    const double resistance = std::abs(green_->mu) + std::abs(green_->slopeRate);
    // The upper bound comes from v² = 2 * g * resistance * distance, with some room above it.
    double low = 0.01, high = std::max(20.0, std::sqrt(distance * 2 * GolfBallistics::g * resistance) + 1);
    for (int step = 0; step < 19; ++step) {
        const double middle = (low + high) / 2;
        RunSimulation(position_, middle, 0);
        const auto& states = simulator_.rollingResults;
        // Only the progress towards the hole counts below, not a sideways drift on the slope.
        // Without results the ball has not moved, which raises the lower bound.
        const Vec2 end = states.empty() ? position_ : BallPosition(states.back());
        (Dot(toHole, end - position_) > distance ? high : low) = middle;
    }
    return *(bestSpeed_ = (low + high) / 2);
}

// Finds where the path comes closest to the middle of the hole. It reads what the last
// RunSimulation left in simulator_, so `origin` and `initialSpeed` must be those of that run.
GreenChallengeSession::CenterPass GreenChallengeSession::FindCenterPass(Vec2 origin, double initialSpeed) const {
    CenterPass best{.SquaredMiss = SquaredLength(origin - hole_)};
    Sample previous{origin, 0, initialSpeed};
    bool hasEntered = false;
    for (std::size_t i = 0; i < simulator_.rollingResults.size(); ++i) {
        const GolfBallistics::State& state = simulator_.rollingResults[i];
        const Sample current{BallPosition(state), state.t, SpeedOf(state)};
        const auto speedAt = [&](double fraction) {
            return previous.Speed + (current.Speed - previous.Speed) * fraction;
        };
        // Once set, the flag stays set, but `best` copies it at the nearest point, so an entry
        // after that point does not count.
        if (const auto fraction = FindHoleEntryFraction(previous.Position, current.Position))
            hasEntered |= speedAt(*fraction) < HoleMaxSpeed;
        const Vec2 movement = current.Position - previous.Position;
        const float length = SquaredLength(movement);
        // The point of this segment nearest to the hole. With a movement of 2 m and the hole 0.5 m
        // ahead, it is 1 / 4 = 0.25 of the way. A segment without length would divide by zero.
        const float fraction = length > 0 ? std::clamp(Dot(movement, hole_ - previous.Position) / length, 0.f, 1.f) : 0;
        const float squaredMiss = SquaredLength(previous.Position + movement * fraction - hole_);
        if (squaredMiss < best.SquaredMiss) {
            best = {squaredMiss,
                    fraction,
                    static_cast<int>(i),
                    speedAt(fraction),
                    previous.Time + (current.Time - previous.Time) * fraction,
                    hasEntered};
        }
        // Checked after the segment was measured, so the one that crosses the edge still counts.
        if (!ContainsGreen(current.Position)) break;
        previous = current;
    }
    return best;
}

// Needs the start as the shot's first sample, and the results of the same putt in simulator_. The
// miss distance is stored even if the ball is not captured.
void GreenChallengeSession::CaptureBallAtCupCenter(Shot& shot) const {
    const CenterPass pass = FindCenterPass(shot.Samples.front().Position, shot.Samples.front().Speed);
    shot.CenterMissDistance = std::sqrt(pass.SquaredMiss);
    if (pass.Segment < 0 || !pass.ValidEntry || pass.Speed >= HoleMaxSpeed ||
        shot.CenterMissDistance > CenterAimTolerance)
        return;
    // Stops before the end of the nearest segment, because the middle of the hole replaces it as
    // the last sample.
    for (int i = 0; i < pass.Segment; ++i) {
        const GolfBallistics::State& state = simulator_.rollingResults[i];
        shot.Samples.push_back({BallPosition(state), state.t, SpeedOf(state)});
    }
    // The nearest point may coincide with the previous sample; the small addition keeps the times
    // increasing.
    shot.Samples.push_back({hole_, std::max(shot.Duration() + 0.0001, pass.Time), pass.Speed});
    shot.CenteredCapture = shot.InHole = true;
}

void GreenChallengeSession::ConsiderCenterAim(double speed, float angle, float& bestAngle, float& bestError) {
    RunSimulation(position_, speed, angle);
    const float squaredMiss = FindCenterPass(position_, speed).SquaredMiss;
    if (squaredMiss >= bestError) return;
    bestError = squaredMiss;
    bestAngle = angle;
}

// A failed search is remembered as well, so it is not repeated for each call. The returned pointer
// refers to cachedAutoPutt_ and is valid only as long as that is unchanged.
const GreenChallengeSession::Shot* GreenChallengeSession::TrySolveAutoPutt(float& aim) {
    aim = 0;
    if (Distance() > AutoPuttDistance || Distance() < 0.00001) return nullptr;
    if (!autoPuttCached_) {
        autoPuttCached_ = true;
        cachedAutoAim_ = 0;
        for (const double extraSpeed : {0.8, 1.2, 1.6, 2.0}) {
            // Squares of speeds add up like energies, so the ball should have about `extraSpeed`
            // left at the hole: with a BestSpeed of 3, 0.8 gives 3.10.
            const double speed = std::sqrt(extraSpeed * extraSpeed + BestSpeed() * BestSpeed());
            float error = std::numeric_limits<float>::infinity(), angle = 0;
            for (int coarse = -90; coarse <= 90; coarse += 15)
                ConsiderCenterAim(speed, static_cast<float>(coarse), angle, error);
            float step = 5;
            // The steps are 5, 1, 0.2 degrees and so on. The first round reaches 10 degrees to
            // each side, more than half of the coarse spacing of 15.
            for (int round = 0; round < 6; ++round, step *= 0.2f) {
                const float middle = angle;
                for (int k = -2; k <= 2; ++k) {
                    const float candidate = middle + step * static_cast<float>(k);
                    ConsiderCenterAim(speed, std::clamp(candidate, -90.f, 90.f), angle, error);
                }
            }
            if (error > CenterAimTolerance * CenterAimTolerance) continue;
            Shot shot = Simulate(position_, speed, angle, true, true);
            if (!shot.InHole) continue;
            cachedAutoPutt_ = std::move(shot);
            cachedAutoAim_ = angle;
            break;
        }
    }
    aim = cachedAutoAim_;
    return cachedAutoPutt_ ? &*cachedAutoPutt_ : nullptr;
}
