// The camera stands behind the ball and looks over it at the hole. Between strokes it moves to the ball's new position.
#pragma once

#include "engine/canvas/PerspectiveCamera.h"
#include "league/green/screens/MapToWorld.h"

class GreenCamera {
public:
    static constexpr float TransitionSeconds = 0.7f;

    const PerspectiveCamera& Perspective() const { return perspective_; }
    bool IsMoving() const { return moving_; }
    void SetAspect(float aspect) { perspective_.aspect = aspect; }
    // `ball` is a position on the map; the ball's middle is `radius` above the green.
    void FrameBall(const MapToWorld& world, Vec2 ball, float radius, Vec2 hole, bool immediate);
    void Step(float seconds);

private:
    struct Pose {
        Vec3 position, forward{0, 0, 1};
    };
    void ApplyPose(const Pose& pose);

    PerspectiveCamera perspective_;
    Pose start_, target_;
    float clock_ = 0;
    bool moving_ = false;
};
