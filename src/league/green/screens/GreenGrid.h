// Draws the slope: level lines on the green, and between them arrowheads that drift downhill, faster on a steeper
// green. They are visible in an ellipse around the ball and the hole.
#pragma once

#include "league/green/GreenChallengeSession.h"
#include "league/green/screens/MapToWorld.h"
#include "league/green/screens/PerspectivePen.h"

class GreenGrid {
public:
    static constexpr float GridPadding = 2.5f, GridEdgeFade = 0.22f, GridFadeSeconds = 0.4f;

    float GridSpacing() const { return spacing_; }
    float GridOpacity() const { return opacity_; }
    void SetGridSpacing(float spacing);
    void SetGridOpacity(float opacity) { opacity_ = opacity; }
    void FadeGridTo(float target, bool immediate);
    void UpdateGridEllipse(Vec2 ball, Vec2 hole);
    void Step(float seconds);
    void Paint(PerspectivePen& pen, const MapToWorld& world, const GreenChallengeSession& session) const;

private:
    float OpacityAt(Vec2 position) const;  // 0 outside of the ellipse

    float spacing_ = 1.5f, opacity_ = 0, fadeFrom_ = 0, fadeTarget_ = 0, fadeClock_ = 0;
    float driftSeconds_ = 0;
    Vec2 middle_, direction_{0, 1};         // middle of the ellipse on the map, and direction to the hole
    Vec2 radii_{GridPadding, GridPadding};  // radii of the ellipse, along and across that direction
};
