// Draws the ball: it turns as it rolls, casts a shadow, leaves a trail, and shrinks as it sinks into the cup.
#pragma once

#include <array>

#include "league/green/screens/MapToWorld.h"
#include "league/green/screens/PerspectivePen.h"

class GreenBall {
public:
    static constexpr float DisplayBallRadius = 0.085f;  // metres; larger than a real one
    static constexpr float MotionTrailLengthMeters = 6, MotionTrailLifetimeSeconds = 1.8f;

    // The directions of the ball's x, y and z axes, which turn with it.
    struct Orientation {
        std::array<Vec3, 3> axes{Vec3{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
        void Roll(Vec3 axis, float degrees);
    };

    Vec2 Position() const { return position_; }
    float HeightAboveGreen() const { return lift_; }
    Vec3 Middle(const MapToWorld& world) const { return world(position_, lift_ + Scale() * DisplayBallRadius); }
    const Orientation& Rotation() const { return orientation_; }

    // `roll`: the ball turns and extends its trail; otherwise it jumps, and the trail disappears. `depthInCup`: 0 to 1.
    void MoveTo(const MapToWorld& world, Vec2 position, bool roll, float depthInCup, float metersAboveGreen,
                float frameSeconds);
    void BeginTrail();
    void StopTrail(bool clear);
    void Step(float seconds);

    void PaintShadow(PerspectivePen& pen, const MapToWorld& world) const;
    void PaintTrail(PerspectivePen& pen, const MapToWorld& world) const;
    void Paint(PerspectivePen& pen, const MapToWorld& world) const;
    static void PaintAt(PerspectivePen& pen, Vec3 middle, float radius, const Orientation& orientation, float alpha);

private:
    struct TrailPoint {
        Vec2 position;
        float lift, createdAt;
    };
    float Scale() const { return 1 - 0.5f * depth_; }

    Vec2 position_;
    float lift_ = 0, depth_ = 0;
    Orientation orientation_;
    std::array<TrailPoint, 96> trail_{};  // a ring buffer; the newest point is at `trailEnd_`
    std::size_t trailEnd_ = 0, trailCount_ = 0;
    float clock_ = 0, trailSeconds_ = MotionTrailLifetimeSeconds;
    bool isTrailGrowing_ = false;
};
