/*
 * Works in map coordinates and turns points into world positions only while painting.
 * UpdateGridEllipse sets where marks can be seen, FadeGridTo and Step set how bright they are at
 * this moment, and OpacityAt multiplies the two. Step has to be called as time passes, since it
 * moves both the fade and the drift of the arrowheads; Paint only reads that state.
 */
#include "league/green/screens/GreenGrid.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float kMetersAboveGreen = 0.006f, kMinArrowSlope = 1e-4f;
constexpr float kDriftSpeed = 12.5f;  // m/s for a slope of 1
}  // namespace

void GreenGrid::SetGridSpacing(float spacing) { spacing_ = std::clamp(spacing, 0.5f, 3.f); }

// A new fade starts from the opacity of this moment, so turning around in the middle of a fade
// causes no jump.
void GreenGrid::FadeGridTo(float target, bool immediate) {
    fadeFrom_ = opacity_;
    fadeTarget_ = target;
    fadeClock_ = 0;
    if (immediate) opacity_ = target;
}

void GreenGrid::UpdateGridEllipse(Vec2 ball, Vec2 hole) {
    const Vec2 toHole = hole - ball;
    const float length = Length(toHole);
    middle_ = (ball + hole) * 0.5f;
    direction_ = length > 0.001f ? toHole * (1 / length) : Vec2{0, 1};
    radii_ = {length / 2 + GridPadding, std::max(GridPadding, std::min(4.f, 1.2f + 0.15f * length))};
}

void GreenGrid::Step(float seconds) {
    driftSeconds_ += seconds;
    // This exact comparison works because a finished fade stores the target itself, not an
    // interpolated value near it.
    if (opacity_ == fadeTarget_) return;
    fadeClock_ += seconds;
    const float fraction = SmoothStep(fadeClock_ / GridFadeSeconds);
    opacity_ = fraction >= 1 ? fadeTarget_ : fadeFrom_ + (fadeTarget_ - fadeFrom_) * fraction;
}

float GreenGrid::OpacityAt(Vec2 position) const {
    const Vec2 offset = position - middle_;
    const float along = Dot(offset, direction_) / radii_.x;
    const float across = Dot(offset, {direction_.y, -direction_.x}) / radii_.y;
    // The distance is scaled so that 1 is the rim. Marks keep the full opacity up to 0.78 and fade
    // over the rest.
    return opacity_ * SmoothStep((1 - std::hypot(along, across)) / GridEdgeFade);
}

void GreenGrid::Paint(PerspectivePen& pen, const MapToWorld& world, const GreenChallengeSession& session) const {
    if (opacity_ <= 0) return;
    const float slope = static_cast<float>(std::abs(session.Green().slopeRate));
    const Vec2 downhill = session.Downhill(), across{downhill.y, -downhill.x};
    if (Dot(downhill, downhill) < 0.5f) return;
    const Vec2 hole = session.Hole();
    // Lines are counted from the hole, so that they stay where they are from stroke to stroke.
    const float reach = std::max(radii_.x, radii_.y) + spacing_;
    const float depth = Dot(middle_ - hole, downhill), sideOffset = Dot(middle_ - hole, across);
    // Reach uses the longer radius, so the rows cover the ellipse however it is turned. With 1.5 m
    // spacing and a ball 10 m straight uphill, depth is -5 and reach is 9, which gives rows -10 to
    // 3.
    const auto firstLine = [&](float from) { return static_cast<int>(std::floor((from - reach) / spacing_)); };
    const auto lastLine = [&](float from) { return static_cast<int>(std::ceil((from + reach) / spacing_)); };

    constexpr int kPieces = 3;  // pieces of a line between two columns, each with its own brightness
    const Vec2 piece = across * (spacing_ / kPieces);
    for (int row = firstLine(depth); row <= lastLine(depth); ++row) {
        for (int column = firstLine(sideOffset) * kPieces; column <= lastLine(sideOffset) * kPieces; ++column) {
            const Vec2 from =
                hole + downhill * (static_cast<float>(row) * spacing_) + piece * static_cast<float>(column);
            const float opacity = OpacityAt(from + piece * 0.5f);
            if (opacity <= 0.02f || !session.ContainsGreen(from) || !session.ContainsGreen(from + piece)) continue;
            pen.DrawLine(world(from, kMetersAboveGreen), world(from + piece, kMetersAboveGreen),
                         world.ConvertDirection(downhill) * 0.014f, {1, 1, 1, 0.3f * opacity});
        }
    }
    // An almost level green keeps its lines but gets no arrowheads.
    if (slope < kMinArrowSlope) return;

    // A slope of 0.04 drifts at 0.5 m/s, so with 1.5 m spacing the pattern repeats every 3
    // seconds.
    const float driftMeters = std::fmod(driftSeconds_ * slope * kDriftSpeed, spacing_);
    const float length = 0.34f + 6 * std::min(slope, 0.08f), halfWidth = 0.17f;
    // Starts one row early, because arrowheads lie up to a cell downhill of their line.
    for (int row = firstLine(depth) - 1; row <= lastLine(depth); ++row) {
        for (int column = firstLine(sideOffset); column <= lastLine(sideOffset); ++column) {
            // For odd negative columns the remainder is -1, which also counts as true, so the
            // alternation continues across the hole.
            const float shift = column % 2 ? 0.5f : 0;  // every other column is half a cell ahead
            const float metersPastLine = std::fmod(driftMeters + shift * spacing_, spacing_);
            const Vec2 tip = hole + downhill * (static_cast<float>(row) * spacing_ + metersPastLine + length / 2) +
                             across * ((static_cast<float>(column) + 0.5f) * spacing_);
            // The arrowheads fade in and out at the lines.
            const float edge = SmoothStep(std::min(metersPastLine, spacing_ - metersPastLine) / (0.15f * spacing_));
            const float opacity = OpacityAt(tip) * edge;
            if (opacity <= 0.02f || !session.ContainsGreen(tip)) continue;
            const Vec3 point = world(tip, kMetersAboveGreen), back = world.ConvertDirection(downhill),
                       sideways = world.ConvertDirection(across) * halfWidth;
            // Two mirrored halves share the tip and the notch, which lies at 66% of the length.
            for (const float side : {-1.f, 1.f}) {
                pen.DrawPolygon({point, point - back * length + sideways * side, point - back * (0.66f * length)},
                                {1, 1, 1, opacity});
            }
        }
    }
}
