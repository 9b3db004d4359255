// Polygons as lists of corners, in either direction. `Point` has an x and a y, and can be added and scaled.
#pragma once

#include <cmath>
#include <vector>

// Moves each corner outwards by `distance`, at a right angle to the line between its neighbours. This makes a smooth
// outline wider by that much on all sides.
template <class Point>
std::vector<Point> ExpandPolygon(const std::vector<Point>& corners, decltype(Point::x) distance) {
    const std::size_t count = corners.size();
    decltype(Point::x) doubleArea = 0;  // negative if the corners run clockwise
    for (std::size_t i = 0; i < count; ++i) {
        const Point a = corners[i], b = corners[(i + 1) % count];
        doubleArea += a.x * b.y - b.x * a.y;
    }
    std::vector<Point> expanded;
    for (std::size_t i = 0; i < count; ++i) {
        const Point along = corners[(i + 1) % count] - corners[(i + count - 1) % count];
        const auto length = std::copysign(std::sqrt(along.x * along.x + along.y * along.y), doubleArea);
        expanded.push_back(length == 0 ? corners[i] : corners[i] + Point{along.y, -along.x} * (distance / length));
    }
    return expanded;
}
