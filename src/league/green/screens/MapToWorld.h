// Converts positions on the map to three-dimensional space, where the green is tilted: x right, y up, z ahead.
#pragma once

#include "engine/base/Vectors.h"

struct MapToWorld {
    // The directions of the map's x axis, of the height above the green and of the map's y axis.
    Vec3 right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};

    // The point that lies `lift` metres above a position on the map.
    Vec3 operator()(Vec2 mapPosition, float lift = 0) const {
        return right * mapPosition.x + up * lift + ahead * mapPosition.y;
    }
    Vec3 ConvertDirection(Vec2 mapDirection) const { return right * mapDirection.x + ahead * mapDirection.y; }
};

float SurfaceAngle(double slopeRate, float maximumAngle);  // degrees
// The green as it is seen: it falls towards `downhill`, by `maximumAngle` at most. The real slope may be steeper.
MapToWorld SlopeRotation(double slopeRate, Vec2 downhill, float maximumAngle);
// Rotates a direction about an axis, clockwise when the axis points at the viewer.
Vec3 RotateAboutAxis(Vec3 direction, Vec3 axis, float degrees);
float SmoothStep(float fraction);  // from 0 to 1, slowly at both ends
