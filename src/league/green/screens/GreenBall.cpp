/*
 * Turns movements on the map into the look of a rolling ball and paints it with flat discs and
 * lines. MoveTo updates the turn, depth, lift and trail, and the painting methods only read them.
 * Trail points are stamped with the clock that Step advances, so the trail fades only while Step
 * is called. Points are added between BeginTrail and StopTrail, and only by movements that roll.
 */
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
    static const auto directions = [] {
        std::array<Vec3, kDimpleCount> result;
        for (int i = 0; i < kDimpleCount; ++i) {
            // Equal steps in height cover equal areas of a sphere. They run from 41/42 to -41/42,
            // so no dimple lies exactly on a pole.
            const float y = 1 - (2 * static_cast<float>(i) + 1) / kDimpleCount,
                        radians = 2.3999632f * static_cast<float>(i);
            const float ringRadius = std::sqrt(1 - y * y);
            result[i] = {ringRadius * std::cos(radians), y, ringRadius * std::sin(radians)};
        }
        return result;
    }();
    return directions;
}
}  // namespace

void GreenBall::Orientation::Roll(Vec3 axis, float degrees) {
    // Normalizing each time keeps rounding errors from growing over many frames.
    for (Vec3& ballAxis : axes) ballAxis = Normalized(RotateAboutAxis(ballAxis, axis, degrees));
}

void GreenBall::MoveTo(const MapToWorld& world, Vec2 position, bool roll, float depthInCup, float metersAboveGreen,
                       float frameSeconds) {
    // Must be measured before position_ changes below.
    const Vec3 movement = world(position) - world(position_);
    const float distance = Length(movement);
    if (roll && distance > 0.00001f) {
        // The axis lies across the movement. Rolling without slipping turns the ball by distance /
        // radius: 0.085 m is one radian, about 57 degrees.
        orientation_.Roll(Cross(world.up, movement * (1 / distance)), distance / DisplayBallRadius * 180 / 3.14159265f);
    }
    // A jump would draw a line across the green. A ball that is placed where it already is keeps
    // its trail.
    if (!roll && (distance > 0.001f)) StopTrail(true);
    position_ = position;
    depth_ = depthInCup;
    lift_ = depthInCup > 0 ? 0 : std::max(0.f, metersAboveGreen);
    if (!roll) return;
    const float speed = distance / std::max(frameSeconds, 0.001f);
    // The trail is about 6 m long: at 10 m/s its points live for 0.6 seconds. Below about 3.3 m/s
    // the maximum lifetime applies, which makes it shorter.
    trailSeconds_ = std::clamp(MotionTrailLengthMeters / std::max(speed, 0.01f), 0.08f, MotionTrailLifetimeSeconds);
    if (!isTrailGrowing_) return;
    // When the buffer is full, the new point replaces the oldest one and the count stays at 96.
    trailEnd_ = (trailEnd_ + 1) % trail_.size();
    trail_[trailEnd_] = {position, lift_, clock_};
    trailCount_ = std::min(trailCount_ + 1, trail_.size());
}

void GreenBall::BeginTrail() {
    StopTrail(true);
    isTrailGrowing_ = true;
}

// Without `clear`, the existing points stay and fade out by age.
void GreenBall::StopTrail(bool clear) {
    isTrailGrowing_ = false;
    if (clear) trailCount_ = 0;
}

void GreenBall::Step(float seconds) { clock_ += seconds; }

void GreenBall::PaintShadow(PerspectivePen& pen, const MapToWorld& world) const {
    if (depth_ > 0) return;
    const Vec3 light = Normalized(kLightDirection), up = world.up;
    // The limit of 0.3 keeps a low light from stretching the shadow without end.
    const float lightHeight = std::max(Dot(up, light), 0.3f), radius = 1.6f * DisplayBallRadius;
    const Vec3 awayFromLight = Normalized(light * -1 + up * Dot(up, light)), middle = Middle(world);
    // Follows the light from the ball's middle down to the green, so the shadow moves away as the
    // ball hops. The small lift keeps it just above the surface.
    const Vec3 ground = middle - light * (Dot(up, middle - world(position_)) / lightHeight) + up * 0.012f;
    const Vec3 sideways = Cross(up, awayFromLight);
    // A faint disc with a smaller, darker one on it gives the shadow a soft edge.
    pen.DrawDisc(ground, sideways * radius, awayFromLight * (radius / lightHeight), {0.04f, 0.16f, 0.12f, 0.16f}, 24);
    pen.DrawDisc(ground, sideways * (radius * 0.72f), awayFromLight * (radius * 0.72f / lightHeight),
                 {0.04f, 0.16f, 0.12f, 0.3f}, 24);
}

void GreenBall::PaintTrail(PerspectivePen& pen, const MapToWorld& world) const {
    for (std::size_t i = 1; i < trailCount_; ++i) {
        // Adding the size first keeps the unsigned index from going below zero.
        const TrailPoint& newer = trail_[(trailEnd_ + trail_.size() - i + 1) % trail_.size()];
        const TrailPoint& older = trail_[(trailEnd_ + trail_.size() - i) % trail_.size()];
        const float remainingFraction = 1 - (clock_ - older.createdAt) / trailSeconds_;
        // The loop goes from new to old, so all points after this one have expired too.
        if (remainingFraction <= 0) break;
        const Vec3 from = world(older.position, older.lift + 0.045f), to = world(newer.position, newer.lift + 0.045f);
        const Vec3 halfWidth = Normalized(Cross(world.up, to - from)) * (0.8f * DisplayBallRadius * remainingFraction);
        pen.DrawLine(from, to, halfWidth, {1, 1, 1, 0.42f * remainingFraction});
    }
}

void GreenBall::PaintAt(PerspectivePen& pen, Vec3 middle, float radius, const Orientation& orientation, float alpha) {
    const Vec3 right = pen.camera.Right() * radius, up = pen.camera.up * radius;
    const Vec3 light = Normalized(kLightDirection);
    const float lightRight = Dot(light, pen.camera.Right()), lightUp = Dot(light, pen.camera.up);
    const auto faded = [alpha](Color color) {
        color.a *= alpha;
        return color;
    };
    pen.DrawDisc(middle, right, up, faded(kShade), 32);
    // A bright disc moved towards the light leaves a shaded rim on the far side. At most 0.88 +
    // 0.1 = 0.98 of the radius, it stays inside the ball.
    pen.DrawDisc(middle + right * (0.1f * lightRight) + up * (0.1f * lightUp), right * 0.88f, up * 0.88f, faded(kWhite),
                 32);
    const Vec3 viewer = Normalized(pen.camera.position - middle);
    const auto drawSpot = [&](Vec3 direction, float size, Color color) {
        const Vec3 outward =
            orientation.axes[0] * direction.x + orientation.axes[1] * direction.y + orientation.axes[2] * direction.z;
        const float facing = Dot(outward, viewer);
        // `facing` is 1 in the middle of the visible side and 0 at the outline. Spots fade in
        // between 0.25 and 0.5, so they do not pop up at the edge.
        if (facing < 0.25f) return;
        const Vec3 sideways = Normalized(Cross(outward, viewer)), across = Cross(sideways, outward);
        color.a *= std::min(1.f, (facing - 0.25f) * 4);
        pen.DrawDisc(middle + outward * (radius * 0.94f), sideways * (size * radius), across * (size * radius),
                     faded(color), 10);
    };
    for (const Vec3 dimple : DimpleDirections()) drawSpot(dimple, 0.085f, kDimpleColor);
    // The two marks are on opposite sides, so at most one is visible.
    drawSpot({0, 0.35f, -0.94f}, 0.2f, kMark);
    drawSpot({0, -0.35f, 0.94f}, 0.2f, kMark);
}

void GreenBall::Paint(PerspectivePen& pen, const MapToWorld& world) const {
    if (depth_ < 1) PaintAt(pen, Middle(world), DisplayBallRadius * Scale(), orientation_, 1);
}
