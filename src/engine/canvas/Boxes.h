// Geometry of boxes: overlap, intersection, union and bounding box.
#pragma once

#include <algorithm>
#include <cmath>

#include "engine/canvas/RectTransform.h"

inline bool Overlaps(const Box& a, const Box& b) {
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}
// The intersection. Its width or height is 0 when the boxes don't overlap.
inline Box Intersection(const Box& a, const Box& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x), std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}
inline Box Union(const Box& a, const Box& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Right(), b.Right()) - x, std::max(a.Top(), b.Top()) - y};
}
// The upright box around `box` after `matrix` has transformed it.
inline Box BoundingBox(const Affine& matrix, const Box& box) {
    const Vec2 corner = matrix({box.x, box.y});
    const float widthX = matrix.a * box.width, widthY = matrix.b * box.width;
    const float heightX = matrix.c * box.height, heightY = matrix.d * box.height;
    const float minX = std::min(widthX, 0.0f) + std::min(heightX, 0.0f);
    const float minY = std::min(widthY, 0.0f) + std::min(heightY, 0.0f);
    return {corner.x + minX, corner.y + minY, std::abs(widthX) + std::abs(heightX),
            std::abs(widthY) + std::abs(heightY)};
}
