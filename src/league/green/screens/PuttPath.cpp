/*
 * Turns a simulated putt into a row of moving dots. Show cuts the path to the wanted length and
 * stores its points with their distances from the start, Step moves the dots along, and Paint
 * finds each dot's place by interpolating between those distances. Show has to come first, as Step
 * and Paint do nothing while the path is hidden.
 */
#include "league/green/screens/PuttPath.h"

#include <algorithm>
#include <cmath>

void PuttPath::Show(const GreenShot& shot, float maxMeters) {
    const auto& samples = shot.Samples;
    // The shot must have at least one sample.
    speed_ = static_cast<float>(std::max(0.0, samples.front().Speed));
    points_.assign(1, samples.front().Position);
    distances_.assign(1, 0);
    for (std::size_t i = 1; i < samples.size(); ++i) {
        const Vec2 from = samples[i - 1].Position, movement = samples[i].Position - from;
        const float segment = ::Length(movement), startDistance = distances_.back(),
                    endDistance = startDistance + segment;
        // The last segment is cut where the limit falls. If it runs from 1.8 to 2.2 metres and the
        // limit is 2, the fraction is 0.5. A segment without length uses 0, which avoids a
        // division by zero.
        if (maxMeters <= endDistance) {
            points_.push_back(
                from + movement * (segment > 0 ? std::clamp((maxMeters - startDistance) / segment, 0.f, 1.f) : 0));
            distances_.push_back(maxMeters);
            break;
        }
        points_.push_back(samples[i].Position);
        distances_.push_back(endDistance);
    }
    length_ = distances_.back();
    visible_ = true;
}

void PuttPath::Step(float seconds) {
    // Wrapping at one spacing is invisible, since each dot then takes its neighbour's place. At a
    // speed of 2 the dots move 0.4 metres a second and wrap every 0.7 seconds.
    if (visible_) flowOffset_ = std::fmod(flowOffset_ + speed_ * PreviewFlowSpeedMultiplier * seconds, DotSpacing);
}

void PuttPath::Paint(PerspectivePen& pen, const MapToWorld& world) const {
    if (!visible_ || points_.size() < 2) return;
    const Vec3 right = pen.camera.Right();
    // Both directions lie in the plane of the tilted green, so the glow lies flat on the grass.
    const Vec3 ahead = Normalized(Cross(right, world.up)), sideways = Cross(world.up, ahead);
    std::size_t segment = 1;
    float distance = flowOffset_ + 0.02f;
    for (int dot = 0; dot < kMaxDots && distance < length_; ++dot, distance += DotSpacing) {
        while (segment + 1 < distances_.size() && distances_[segment] < distance) ++segment;
        const float from = distances_[segment - 1], span = distances_[segment] - from;
        const float fraction = span > 0 ? std::clamp((distance - from) / span, 0.f, 1.f) : 0;
        const Vec2 position = points_[segment - 1] + (points_[segment] - points_[segment - 1]) * fraction;
        const float fadeStart = 0.4f * length_;
        // Dots are opaque for the first 40 percent. On a path of 2 metres they fade from 0.8 on
        // and are at half opacity at 1.4.
        const float opacity = 1 - SmoothStep((distance - fadeStart) / (length_ - fadeStart));
        // Dots grow over the first 0.18 metres and shrink over the last, so none pops in or out.
        const float dotScale = SmoothStep(std::min(distance, length_ - distance) / 0.18f);
        if (groundGlow) {
            const Vec3 middle = world(position, 0.018f);
            const float radius = 0.15f * dotScale;
            // Seen from a low angle, the disc is stretched, so that it still looks round.
            const float steepness = std::max(0.4f, std::abs(Dot(Normalized(pen.camera.position - middle), world.up)));
            const Vec3 sidewaysRadius = sideways * radius, forwardRadius = ahead * (radius / steepness);
            pen.DrawDisc(middle, sidewaysRadius * 0.62f, forwardRadius * 0.62f, {1, 1, 1, 0.28f * opacity}, 12);
            pen.DrawDisc(middle, sidewaysRadius * 0.36f, forwardRadius * 0.36f, {1, 1, 1, opacity}, 12);
        } else {
            const float radius = 0.0425f * dotScale;
            // Built from the camera's own axes, this disc faces the viewer and looks like a ball.
            pen.DrawDisc(world(position, 0.04f), right * radius, pen.camera.up * radius, {1, 1, 1, opacity}, 12);
        }
    }
}
