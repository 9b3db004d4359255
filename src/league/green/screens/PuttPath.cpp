#include "league/green/screens/PuttPath.h"

#include <algorithm>
#include <cmath>

void PuttPath::Show(const GreenShot& shot, float limit) {
    const auto& samples = shot.Samples;
    speed_ = static_cast<float>(std::max(0.0, samples.front().Speed));
    points_.assign(1, samples.front().Position);
    distances_.assign(1, 0);
    for (std::size_t i = 1; i < samples.size(); ++i) {
        const Vec2 from = samples[i - 1].Position, way = samples[i].Position - from;
        const float segment = ::Length(way), before = distances_.back(), after = before + segment;
        if (limit <= after) {
            points_.push_back(from + way * (segment > 0 ? std::clamp((limit - before) / segment, 0.f, 1.f) : 0));
            distances_.push_back(limit);
            break;
        }
        points_.push_back(samples[i].Position);
        distances_.push_back(after);
    }
    length_ = distances_.back();
    visible_ = true;
}

void PuttPath::Step(float seconds) {
    if (visible_) phase_ = std::fmod(phase_ + speed_ * PreviewFlowSpeedMultiplier * seconds, DotSpacing);
}

void PuttPath::Paint(PerspectivePen& pen, const MapToWorld& world) const {
    if (!visible_ || points_.size() < 2) return;
    const Vec3 right = pen.eye.Right();
    const Vec3 ahead = Normalized(Cross(right, world.up)), aside = Cross(world.up, ahead);
    std::size_t segment = 1;
    float place = phase_ + 0.02f;
    for (int dot = 0; dot < kMaxDots && place < length_; ++dot, place += DotSpacing) {
        while (segment + 1 < distances_.size() && distances_[segment] < place) ++segment;
        const float from = distances_[segment - 1], span = distances_[segment] - from;
        const float part = span > 0 ? std::clamp((place - from) / span, 0.f, 1.f) : 0;
        const Vec2 spot = points_[segment - 1] + (points_[segment] - points_[segment - 1]) * part;
        const float fadeStart = 0.4f * length_;
        const float opacity = 1 - SmoothStep((place - fadeStart) / (length_ - fadeStart));
        const float grown = SmoothStep(std::min(place, length_ - place) / 0.18f);
        if (groundGlow) {
            const Vec3 middle = world(spot, 0.018f);
            const float radius = 0.15f * grown;
            // Seen from a low angle, the disc is stretched, so that it still looks round.
            const float steep = std::max(0.4f, std::abs(Dot(Normalized(pen.eye.position - middle), world.up)));
            const Vec3 wide = aside * radius, deep = ahead * (radius / steep);
            pen.DrawDisc(middle, wide * 0.62f, deep * 0.62f, {1, 1, 1, 0.28f * opacity}, 12);
            pen.DrawDisc(middle, wide * 0.36f, deep * 0.36f, {1, 1, 1, opacity}, 12);
        } else {
            const float radius = 0.0425f * grown;
            pen.DrawDisc(world(spot, 0.04f), right * radius, pen.eye.up * radius, {1, 1, 1, opacity}, 12);
        }
    }
}
