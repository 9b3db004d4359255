#include "league/green/screens/GreenBall.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr Vec3 kLightDirection{-0.9f, 1, -0.55f};  // towards the light
constexpr Color kShade{0.74f, 0.79f, 0.80f, 1}, kMark{0.898f, 0.702f, 0.263f, 1};
constexpr Color kDimpleColor{0.80f, 0.84f, 0.85f, 1};

// The dimples' directions from the ball's middle, spread evenly over the ball.
constexpr int kDimpleCount = 42;
const std::array<Vec3, kDimpleCount>& DimpleDirections() {
    static const auto all = [] {
        std::array<Vec3, kDimpleCount> made;
        for (int i = 0; i < kDimpleCount; ++i) {
            const float high = 1 - (2 * static_cast<float>(i) + 1) / kDimpleCount,
                        around = 2.3999632f * static_cast<float>(i);
            const float wide = std::sqrt(1 - high * high);
            made[i] = {wide * std::cos(around), high, wide * std::sin(around)};
        }
        return made;
    }();
    return all;
}
}  // namespace

void GreenBall::Turn::Roll(Vec3 axis, float degrees) {
    for (Vec3& own : axes) own = Normalized(RotateAboutAxis(own, axis, degrees));
}

void GreenBall::Set(const MapToWorld& world, Vec2 position, bool roll, float depth, float lift, float seconds) {
    const Vec3 way = world(position) - world(position_);
    const float moved = Length(way);
    if (roll && moved > 0.00001f) {
        turn_.Roll(Cross(world.up, way * (1 / moved)), moved / DisplayBallRadius * 180 / 3.14159265f);
    }
    if (!roll && (moved > 0.001f)) StopTrail(true);
    position_ = position;
    depth_ = depth;
    lift_ = depth > 0 ? 0 : std::max(0.f, lift);
    if (!roll) return;
    const float speed = moved / std::max(seconds, 0.001f);
    lifetime_ = std::clamp(MotionTrailLengthMeters / std::max(speed, 0.01f), 0.08f, MotionTrailLifetimeSeconds);
    if (!emits_) return;
    trailEnd_ = (trailEnd_ + 1) % trail_.size();
    trail_[trailEnd_] = {position, lift_, clock_};
    trailCount_ = std::min(trailCount_ + 1, trail_.size());
}

void GreenBall::BeginTrail() {
    StopTrail(true);
    emits_ = true;
}

void GreenBall::StopTrail(bool clear) {
    emits_ = false;
    if (clear) trailCount_ = 0;
}

void GreenBall::Step(float seconds) { clock_ += seconds; }

void GreenBall::PaintShadow(PerspectivePen& pen, const MapToWorld& world) const {
    if (depth_ > 0) return;
    const Vec3 light = Normalized(kLightDirection), up = world.up;
    const float high = std::max(Dot(up, light), 0.3f), radius = 1.6f * DisplayBallRadius;
    const Vec3 away = Normalized(light * -1 + up * Dot(up, light)), middle = Middle(world);
    const Vec3 ground = middle - light * (Dot(up, middle - world(position_)) / high) + up * 0.012f;
    const Vec3 aside = Cross(up, away);
    pen.DrawDisc(ground, aside * radius, away * (radius / high), {0.04f, 0.16f, 0.12f, 0.16f}, 24);
    pen.DrawDisc(ground, aside * (radius * 0.72f), away * (radius * 0.72f / high), {0.04f, 0.16f, 0.12f, 0.3f}, 24);
}

void GreenBall::PaintTrail(PerspectivePen& pen, const MapToWorld& world) const {
    for (std::size_t i = 1; i < trailCount_; ++i) {
        const Point& newer = trail_[(trailEnd_ + trail_.size() - i + 1) % trail_.size()];
        const Point& older = trail_[(trailEnd_ + trail_.size() - i) % trail_.size()];
        const float left = 1 - (clock_ - older.born) / lifetime_;
        if (left <= 0) break;
        const Vec3 from = world(older.place, older.lift + 0.045f), to = world(newer.place, newer.lift + 0.045f);
        const Vec3 aside = Normalized(Cross(world.up, to - from)) * (0.8f * DisplayBallRadius * left);
        pen.DrawLine(from, to, aside, {1, 1, 1, 0.42f * left});
    }
}

void GreenBall::PaintAt(PerspectivePen& pen, Vec3 middle, float radius, const Turn& turn, float alpha) {
    const Vec3 right = pen.eye.Right() * radius, up = pen.eye.up * radius;
    const Vec3 light = Normalized(kLightDirection);
    const float lit = Dot(light, pen.eye.Right()), high = Dot(light, pen.eye.up);
    const auto faded = [alpha](Color color) {
        color.a *= alpha;
        return color;
    };
    pen.DrawDisc(middle, right, up, faded(kShade), 32);
    pen.DrawDisc(middle + right * (0.1f * lit) + up * (0.1f * high), right * 0.88f, up * 0.88f, faded(kWhite), 32);
    const Vec3 viewer = Normalized(pen.eye.position - middle);
    const auto spot = [&](Vec3 own, float size, Color color) {
        const Vec3 out = turn.axes[0] * own.x + turn.axes[1] * own.y + turn.axes[2] * own.z;
        const float facing = Dot(out, viewer);
        if (facing < 0.25f) return;
        const Vec3 aside = Normalized(Cross(out, viewer)), across = Cross(aside, out);
        color.a *= std::min(1.f, (facing - 0.25f) * 4);
        pen.DrawDisc(middle + out * (radius * 0.94f), aside * (size * radius), across * (size * radius), faded(color),
                     10);
    };
    for (const Vec3 dimple : DimpleDirections()) spot(dimple, 0.085f, kDimpleColor);
    spot({0, 0.35f, -0.94f}, 0.2f, kMark);
    spot({0, -0.35f, 0.94f}, 0.2f, kMark);
}

void GreenBall::Paint(PerspectivePen& pen, const MapToWorld& world) const {
    if (depth_ < 1) PaintAt(pen, Middle(world), DisplayBallRadius * Size(), turn_, 1);
}
