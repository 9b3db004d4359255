// The tilted green in the room in which it is seen: x right, y up, z ahead.
#pragma once

#include "engine/base/Vectors.h"

struct GreenWorld {
    // Where the map's x, the height above the green and the map's y point in the room.
    Vec3 right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};

    // A place on the map, so many metres above the green.
    Vec3 operator()(Vec2 place, float lift = 0) const { return right * place.x + up * lift + ahead * place.y; }
    Vec3 Along(Vec2 way) const { return right * way.x + ahead * way.y; }
};

float SurfaceAngle(double slopeRate, float maximumAngle);  // degrees
// The green falls towards `downhill`, by no more than this angle: what rolls is steeper than what is seen.
GreenWorld SlopeRotation(double slopeRate, Vec2 downhill, float maximumAngle);
// Turns a direction about an axis, clockwise for whom it points at.
Vec3 Turned(Vec3 way, Vec3 axis, float degrees);
float SmoothStep(float part);  // 0 to 1, without a jerk at either end
