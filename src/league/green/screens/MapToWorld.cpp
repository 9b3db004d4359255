/*
 * Builds the tilted frame in which the green is drawn. SlopeRotation turns the three axes of the
 * map by the angle from SurfaceAngle, and other drawing code then places points with the result.
 */
#include "league/green/screens/MapToWorld.h"

#include <algorithm>

namespace {
constexpr float kRadiansPerDegree = 3.14159265f / 180;
}

float SurfaceAngle(double slopeRate, float maximumAngle) {
    // A slope rate of 0.1 gives about 5.7 degrees; the sign is dropped because `downhill` carries
    // the direction.
    return std::min(maximumAngle, static_cast<float>(std::atan(std::abs(slopeRate))) / kRadiansPerDegree);
}

Vec3 RotateAboutAxis(Vec3 direction, Vec3 axis, float degrees) {
    const float radians = degrees * kRadiansPerDegree, sine = std::sin(radians), cosine = std::cos(radians);
    // Rodrigues' rotation formula, which needs an axis of length 1.
    return direction * cosine + Cross(axis, direction) * sine + axis * (Dot(axis, direction) * (1 - cosine));
}

MapToWorld SlopeRotation(double slopeRate, Vec2 downhill, float maximumAngle) {
    const Vec2 direction = Normalized(downhill);
    // Without a downhill direction the green stays level.
    if (Dot(direction, direction) == 0) return {};
    const Vec3 axis = Cross({0, 1, 0}, {direction.x, 0, direction.y});
    const float angle = SurfaceAngle(slopeRate, maximumAngle);
    return {RotateAboutAxis({1, 0, 0}, axis, angle), RotateAboutAxis({0, 1, 0}, axis, angle),
            RotateAboutAxis({0, 0, 1}, axis, angle)};
}

float SmoothStep(float fraction) {
    fraction = std::clamp(fraction, 0.f, 1.f);
    // The clamp lets callers pass values outside 0 to 1. An input of 0.25 gives about 0.16.
    return fraction * fraction * (3 - 2 * fraction);
}
