// The drawing code of GreenChallengeView.
#include <algorithm>
#include <array>
#include <cmath>

#include "league/green/screens/GreenChallengeView.h"

namespace {
constexpr Color kPaper{0.965f, 0.945f, 0.894f, 1}, kHole{0.035f, 0.09f, 0.075f, 1};
constexpr Color kFlag{0.89f, 0.176f, 0.11f, 1}, kFlagShade{0.72f, 0.12f, 0.08f, 1}, kBrass{0.898f, 0.702f, 0.263f, 1};
constexpr Color kSteel{0.80f, 0.84f, 0.86f, 1}, kIron{0.16f, 0.21f, 0.27f, 1};
// kMaxFlagTop is the highest position of the flag in the picture, as a fraction of the picture's height.
constexpr float kPoleHeightMeters = 1.6f, kMaxFlagTop = 0.84f;
constexpr float kFlagFlutterAmplitude = 0.055f, kFlagFlutterSpeed = 1;

Color Faded(Color color, float alpha) {
    color.a *= alpha;
    return color;
}
}  // namespace

void GreenChallengeView::Draw(Brush& brush) {
    // The paint methods below use `session_` without a check of their own and rely on this one.
    if (!session_) return;
    const Box box = Rect()->LocalBox();
    PerspectivePen pen(brush, SceneCamera(), box);
    // What lies flat on the green is painted from the bottom up, because later shapes cover
    // earlier ones. The standing objects follow, sorted by depth.
    ground_.Paint(pen);
    grid_.Paint(pen, world_, *session_);
    PaintCup(pen);
    path_.Paint(pen, world_);
    // Each segment joins a point to the one before it, so fewer than two points draw nothing. The
    // cross product with `world_.up` makes the width lie flat on the green.
    for (std::size_t i = 1; i < trailPoints_.size(); ++i) {
        const Vec3 halfWidth = Normalized(Cross(world_.up, trailPoints_[i] - trailPoints_[i - 1])) * 0.012f;
        pen.DrawLine(trailPoints_[i - 1], trailPoints_[i], halfWidth, {1, 1, 1, 0.35f});
    }
    pull_.PaintPowerBar(pen);
    ball_.PaintShadow(pen, world_);
    ball_.PaintTrail(pen, world_);
    PaintHoleHint(pen);

    // Objects on the green, the farthest first.
    using PaintFunction = void (GreenChallengeView::*)(PerspectivePen&) const;
    struct SceneObject {
        float depth;
        PaintFunction paint;
    };
    // Depth is measured along the camera's forward direction, not as the straight distance to the
    // camera.
    const auto depthOf = [&](Vec3 position) { return Dot(position - pen.camera.position, pen.camera.forward); };
    std::array objects{
        SceneObject{depthOf(world_(session_->Hole())), &GreenChallengeView::PaintFlag},
        SceneObject{depthOf(ball_.Middle(world_)), &GreenChallengeView::PaintBall},
        SceneObject{putter_.isVisible ? depthOf(putter_.head) : 0, &GreenChallengeView::PaintPutter},
        SceneObject{pull_.Visible() ? depthOf(pull_.GhostBall()) : 0, &GreenChallengeView::PaintGhostBall}};
    // With the flag at depth 8, the ball at 3 and the putter at 2.8, they are painted in that
    // order. A hidden putter gets depth 0 and still has its method called, which then returns at
    // once.
    std::ranges::sort(objects, [](const SceneObject& a, const SceneObject& b) { return a.depth > b.depth; });
    for (const SceneObject& object : objects) (this->*object.paint)(pen);
}

void GreenChallengeView::PaintBall(PerspectivePen& pen) const { ball_.Paint(pen, world_); }
void GreenChallengeView::PaintGhostBall(PerspectivePen& pen) const { pull_.PaintGhostBall(pen); }

void GreenChallengeView::PaintCup(PerspectivePen& pen) const {
    const Vec2 hole = session_->Hole();
    const float radius = static_cast<float>(session_->Map().holeRadius);
    const auto drawDisc = [&](float size, float lift, Color color) {
        pen.DrawDisc(world_(hole, lift), world_.right * (radius * size), world_.ahead * (radius * size), color, 28);
    };
    // Both discs have the same lift, so only the order keeps the dark hole on top; the white one
    // shows as a rim of 22% of the radius.
    drawDisc(1.22f, 0.004f, kWhite);
    drawDisc(1, 0.004f, kHole);
    // A brass ring spreads from 1 to 10 hole radii within 0.7 s, fast at first, while it fades.
    // Halfway, at 0.35 s, the size is 1 + 9 * 0.75 = 7.75 and the opacity 0.5. A negative
    // `effectSeconds_` draws no ring.
    if (effectSeconds_ >= 0 && effectSeconds_ < 0.7f) {
        const float fraction = effectSeconds_ / 0.7f, size = 1 + 9 * (1 - (1 - fraction) * (1 - fraction));
        constexpr int kPieces = 28;
        for (int i = 0; i < kPieces; ++i) {
            // Corner `kPieces` is a full turn and so meets corner 0, which closes the ring without
            // a special case for the last piece.
            const auto ringPoint = [&](int corner, float radiusFactor) {
                const float radians = static_cast<float>(corner) * 6.2831853f / kPieces;
                return world_(hole + Vec2{std::cos(radians), std::sin(radians)} * (radius * size * radiusFactor),
                              0.025f);
            };
            pen.DrawPolygon({ringPoint(i, 1), ringPoint(i + 1, 1), ringPoint(i + 1, 0.86f), ringPoint(i, 0.86f)},
                            Faded(kBrass, 1 - fraction));
        }
    }
}

// Shows that this putt will drop: a ring around the cup, and lights that rise from it.
void GreenChallengeView::PaintHoleHint(PerspectivePen& pen) const {
    if (!HoleHintVisible()) return;
    const Vec2 hole = session_->Hole();
    // The ring pulses between 1.75 and 2.05 hole radii, about once every 1.26 s.
    const float radius = static_cast<float>(session_->Map().holeRadius) * (1.9f + 0.15f * std::sin(hintSeconds_ * 5));
    const float opacity = SmoothStep(hintSeconds_ / 0.15f);
    constexpr int kPieces = 24, kLights = 8;
    for (int i = 0; i < kPieces; ++i) {
        const auto ringPoint = [&](int corner, float radiusFactor) {
            const float radians = static_cast<float>(corner) * 6.2831853f / kPieces;
            return world_(hole + Vec2{std::cos(radians), std::sin(radians)} * (radius * radiusFactor), 0.02f);
        };
        pen.DrawPolygon({ringPoint(i, 1), ringPoint(i + 1, 1), ringPoint(i + 1, 0.8f), ringPoint(i, 0.8f)},
                        Faded(kBrass, opacity));
    }
    for (int i = 0; i < kLights; ++i) {
        const float radians = static_cast<float>(i) * 6.2831853f / kLights;
        // Each light climbs for about 1.4 s and starts again from the bottom. As 5 and 8 share no
        // factor, `i * 5 % kLights` gives 0, 5, 2, 7, 4, 1, 6, 3: every light has its own phase,
        // and neighbours don't rise one after the other.
        const float riseFraction = std::fmod(hintSeconds_ * 0.7f + static_cast<float>(i * 5 % kLights) / kLights, 1.f);
        const Vec3 position =
            world_(hole + Vec2{std::cos(radians), std::sin(radians)} * radius, 0.03f + 0.5f * riseFraction);
        const float size = 0.035f * (1 - 0.5f * riseFraction);
        // The camera's axes turn the disc towards the viewer. Its opacity reaches zero at the top,
        // which hides the jump back down.
        pen.DrawDisc(position, pen.camera.Right() * size, pen.camera.up * size,
                     Faded(kBrass, opacity * (1 - riseFraction)), 10);
    }
}

void GreenChallengeView::PaintFlag(PerspectivePen& pen) const {
    // The pole stands along the vertical axis, while the shadow is lifted off the green along
    // `world_.up`.
    const Vec3 foot = world_(session_->Hole()), right = pen.camera.Right(), up{0, 1, 0};
    // Seen from nearby, the flag is drawn lower, so that it stays visible below the bar at the top of the screen.
    float size = 1;
    while (size > 0.3f && pen.camera.Project(foot + up * (kPoleHeightMeters * size)).y > kMaxFlagTop) size -= 0.02f;
    // Its shadow falls in the same direction as the ball's.
    const Vec3 shadowDirection = Normalized(Vec3{0.9f, 0, 0.55f});
    pen.DrawLine(foot + world_.up * 0.01f, foot + shadowDirection * (0.9f * size) + world_.up * 0.01f,
                 Cross(world_.up, shadowDirection) * (0.02f * size), {0.04f, 0.16f, 0.12f, 0.3f});
    // `position` only shifts the phase. The tip uses 1 for its height and 2 for its reach, so the
    // two movements are out of step.
    const auto flutter = [&](float position) {
        return kFlagFlutterAmplitude * std::sin(clock_ * 5 * kFlagFlutterSpeed - position * 4);
    };
    const Vec3 top = foot + up * (kPoleHeightMeters * size), lower = top - up * (0.5f * size);
    // At rest the tip is level with the middle of the flag's edge at the pole: 0.25 below the top,
    // where the edge is 0.5 long.
    const Vec3 tip = top - up * ((0.25f + flutter(1)) * size) - right * ((0.72f + 0.5f * flutter(2)) * size);
    pen.DrawPolygon({top, lower, tip}, kFlag);
    pen.DrawPolygon({lower, tip, lower + up * (0.14f * size)}, kFlagShade);
    // Painted last, so that the pole covers the edge of the flag.
    pen.DrawLine(foot, top, right * (0.022f * size), kPaper);
}

void GreenChallengeView::PaintPutter(PerspectivePen& pen) const {
    if (!putter_.isVisible) return;
    // `up` is derived from the putter's own axes, so the head tilts along with the swing.
    const Vec3 up = Cross(putter_.forward, putter_.sideways), halfWidth = putter_.sideways * 0.17f,
               halfHeight = up * 0.05f;
    // `head` is the middle of the front face, and the body reaches 0.11 back from there. Only the
    // top and the back are painted.
    const Vec3 toBack = putter_.forward * -0.11f, head = putter_.head,
               heel = head - halfWidth * 0.8f + halfHeight + toBack * 0.5f;
    pen.DrawPolygon({head - halfWidth + halfHeight, head + halfWidth + halfHeight,
                     head + halfWidth + halfHeight + toBack, head - halfWidth + halfHeight + toBack},
                    kSteel);
    pen.DrawPolygon({head - halfWidth + halfHeight + toBack, head + halfWidth + halfHeight + toBack,
                     head + halfWidth - halfHeight + toBack, head - halfWidth - halfHeight + toBack},
                    kIron);
    pen.DrawLine(head + halfHeight, head + halfHeight + toBack, putter_.sideways * 0.008f,
                 kFlag);  // aiming mark in the middle
    // The shaft leans to the left, where the golfer stands.
    const Vec3 grip = heel + Normalized(putter_.pivot - head - putter_.sideways * 0.5f) * 1.6f;
    pen.DrawLine(heel, grip, pen.camera.Right() * 0.012f, kSteel);
}
