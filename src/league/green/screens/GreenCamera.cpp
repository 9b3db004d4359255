#include "league/green/screens/GreenCamera.h"

#include <algorithm>

void GreenCamera::Take(const Pose& pose) {
    eye_.position = pose.place;
    eye_.forward = Normalized(pose.ahead);
    const Vec3 right = Normalized(Cross({0, 1, 0}, eye_.forward));
    eye_.up = Cross(eye_.forward, right);
}

void GreenCamera::FrameBall(const MapToWorld& world, Vec2 ball, float radius, Vec2 hole, bool immediate) {
    Vec2 way = Normalized(hole - ball);
    if (Dot(way, way) < 0.01f) way = {0, 1};
    Vec3 forward = world.Direction(way);
    forward.y = 0;
    forward = Normalized(forward);
    const float distance = 2.64f + 3.38f * std::min(1.f, Length(hole - ball) / 12);

    // The ball is a fifth of the picture's height below its middle. The horizon is `top` of that height below the upper
    // edge. If the hole would be too high in the picture, the camera looks further up.
    const float reach = std::tan(eye_.fieldOfView * 3.14159265f / 360);
    const float narrow = std::clamp((0.85f - eye_.aspect) / 0.43f, 0.f, 1.f), top = 0.18f - 0.08f * narrow;
    const float level = std::atan(reach * (1 - 2 * top)), elevation = level + std::atan(0.38f * reach);
    target_.place = world(ball, radius) - forward * (distance * std::cos(elevation));
    target_.place.y += distance * std::sin(elevation);
    const Vec3 sight = world(hole) - target_.place;
    const float depression = std::atan2(-sight.y, std::hypot(sight.x, sight.z));
    const float pitch = std::min(level, depression + std::atan(0.6f * reach));
    target_.ahead = forward * std::cos(pitch) - Vec3{0, std::sin(pitch), 0};

    start_ = {eye_.position, eye_.forward};
    clock_ = 0;
    moving_ = !immediate;
    if (immediate) Take(target_);
}

void GreenCamera::Step(float seconds) {
    if (!moving_) return;
    clock_ += seconds;
    const float part = SmoothStep(clock_ / TransitionSeconds);
    const Vec3 place = start_.place + (target_.place - start_.place) * part;
    // The direction turns along the arc from start to target.
    const float angle = std::acos(std::clamp(Dot(start_.ahead, target_.ahead), -1.f, 1.f));
    if (angle < 1e-3f || angle > 3.14f) {
        Take({place, part < 1 && angle < 1e-3f ? start_.ahead : target_.ahead});
    } else {
        const float from = std::sin((1 - part) * angle), to = std::sin(part * angle);
        Take({place, start_.ahead * from + target_.ahead * to});
    }
    moving_ = clock_ < TransitionSeconds;
}
