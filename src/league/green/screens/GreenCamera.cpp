/*
 * Computes where the camera should stand for a ball and a hole, and moves it there smoothly.
 * FrameBall sets the target and either applies it at once or lets Step blend towards it. The
 * framing depends on the aspect, so SetAspect has to come before FrameBall.
 */
#include "league/green/screens/GreenCamera.h"

#include <algorithm>

// `up` is derived from `forward`, so the picture never tilts sideways. `forward` must not be
// vertical, because the cross product would then be zero.
void GreenCamera::ApplyPose(const Pose& pose) {
    perspective_.position = pose.position;
    perspective_.forward = Normalized(pose.forward);
    const Vec3 right = Normalized(Cross({0, 1, 0}, perspective_.forward));
    perspective_.up = Cross(perspective_.forward, right);
}

void GreenCamera::FrameBall(const MapToWorld& world, Vec2 ball, float radius, Vec2 hole, bool immediate) {
    Vec2 toHole = Normalized(hole - ball);
    // With the ball on the hole there is no direction, so a fixed one is used.
    if (Dot(toHole, toHole) < 0.01f) toHole = {0, 1};
    Vec3 forward = world.ConvertDirection(toHole);
    forward.y = 0;
    forward = Normalized(forward);
    // From 2.64 m at the hole to 6.02 m for putts of 12 m or more.
    const float distance = 2.64f + 3.38f * std::min(1.f, Length(hole - ball) / 12);

    // The ball is a fifth of the picture's height below its middle. The horizon is `top` of that height below the upper
    // edge. If the hole would be too high in the picture, the camera looks further up.
    const float halfViewTangent = std::tan(perspective_.fieldOfView * 3.14159265f / 360);
    // An aspect of 0.85 or more gives a `top` of 0.18, one of 0.42 or less gives 0.10.
    const float narrowness = std::clamp((0.85f - perspective_.aspect) / 0.43f, 0.f, 1.f),
                top = 0.18f - 0.08f * narrowness;
    const float level = std::atan(halfViewTangent * (1 - 2 * top)),
                elevation = level + std::atan(0.38f * halfViewTangent);
    target_.position = world(ball, radius) - forward * (distance * std::cos(elevation));
    target_.position.y += distance * std::sin(elevation);
    const Vec3 cameraToHole = world(hole) - target_.position;
    const float depression = std::atan2(-cameraToHole.y, std::hypot(cameraToHole.x, cameraToHole.z));
    // A smaller pitch looks further up. This one keeps the hole at most 0.6 of the half height
    // above the middle.
    const float pitch = std::min(level, depression + std::atan(0.6f * halfViewTangent));
    target_.forward = forward * std::cos(pitch) - Vec3{0, std::sin(pitch), 0};

    // Starts from the current view, so a new target during a move causes no jump.
    start_ = {perspective_.position, perspective_.forward};
    clock_ = 0;
    moving_ = !immediate;
    if (immediate) ApplyPose(target_);
}

void GreenCamera::Step(float seconds) {
    if (!moving_) return;
    clock_ += seconds;
    const float fraction = SmoothStep(clock_ / TransitionSeconds);
    const Vec3 position = start_.position + (target_.position - start_.position) * fraction;
    // The direction turns along the arc from start to target.
    const float angle = std::acos(std::clamp(Dot(start_.forward, target_.forward), -1.f, 1.f));
    // For equal or opposite directions both sine weights are close to zero and give no usable
    // direction.
    if (angle < 1e-3f || angle > 3.14f) {
        ApplyPose({position, fraction < 1 && angle < 1e-3f ? start_.forward : target_.forward});
    } else {
        const float startWeight = std::sin((1 - fraction) * angle), targetWeight = std::sin(fraction * angle);
        // The usual division by sin(angle) is not needed, because ApplyPose normalizes the
        // direction.
        ApplyPose({position, start_.forward * startWeight + target_.forward * targetWeight});
    }
    moving_ = clock_ < TransitionSeconds;
}
