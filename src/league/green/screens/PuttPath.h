// Shows the first part of a putt's path: dots that flow along it and fade.
#pragma once

#include "league/green/GreenShot.h"
#include "league/green/screens/MapToWorld.h"
#include "league/green/screens/PerspectivePen.h"

class PuttPath {
public:
    static constexpr float DotSpacing = 0.28f, PreviewFlowSpeedMultiplier = 0.2f;
    static constexpr int kMaxDots = 320;

    bool groundGlow = true;  // true: dots of light on the grass; false: small balls above it

    // Shows `maxMeters` metres of the path at most.
    void Show(const GreenShot& shot, float maxMeters);
    void Hide() { visible_ = false; }
    bool Visible() const { return visible_; }
    float Length() const { return visible_ ? length_ : 0; }
    void Step(float seconds);
    void Paint(PerspectivePen& pen, const MapToWorld& world) const;

private:
    std::vector<Vec2> points_;
    std::vector<float> distances_;
    float length_ = 0, flowOffset_ = 0, speed_ = 0;
    bool visible_ = false;
};
