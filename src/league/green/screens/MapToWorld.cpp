#include "league/green/screens/MapToWorld.h"

#include <algorithm>

namespace {
constexpr float kRadiansPerDegree = 3.14159265f / 180;
}

float SurfaceAngle(double slopeRate, float maximumAngle) {
    return std::min(maximumAngle, static_cast<float>(std::atan(std::abs(slopeRate))) / kRadiansPerDegree);
}

Vec3 RotateAboutAxis(Vec3 direction, Vec3 axis, float degrees) {
    const float turn = degrees * kRadiansPerDegree, sine = std::sin(turn), cosine = std::cos(turn);
    return direction * cosine + Cross(axis, direction) * sine + axis * (Dot(axis, direction) * (1 - cosine));
}

MapToWorld SlopeRotation(double slopeRate, Vec2 downhill, float maximumAngle) {
    const Vec2 fall = Normalized(downhill);
    if (Dot(fall, fall) == 0) return {};
    const Vec3 axis = Cross({0, 1, 0}, {fall.x, 0, fall.y});
    const float angle = SurfaceAngle(slopeRate, maximumAngle);
    return {RotateAboutAxis({1, 0, 0}, axis, angle), RotateAboutAxis({0, 1, 0}, axis, angle),
            RotateAboutAxis({0, 0, 1}, axis, angle)};
}

float SmoothStep(float part) {
    part = std::clamp(part, 0.f, 1.f);
    return part * part * (3 - 2 * part);
}
