// Reads the league's holes from content/courses/*.txt, where positions are given in yards from the tee, forward and to
// the right. They are converted to outlines on the hole's picture. Both its map and its drawing are made from these, so
// that the edges that players see are those that count. content/README.md explains how to write a hole.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"

// A position on the picture in pixels, x to the right and y down. While a hole is being read: yards from the tee, x
// forward and y to the right.
struct Point {
    double x = 0, y = 0;
    Point operator+(Point p) const { return {x + p.x, y + p.y}; }
    Point operator-(Point p) const { return {x - p.x, y - p.y}; }
    Point operator*(double by) const { return {x * by, y * by}; }
    double Length() const;
};
using Outline = std::vector<Point>;

bool IsInside(Point p, const Outline& outline);
double DistanceToEdge(Point p, const Outline& outline);
// A rounded shape with a slightly wavy edge, rotated clockwise by `degrees`. The waves depend on `middle`, so that
// shapes in different places look different.
Outline MakeWavyOval(Point middle, double length, double width, double degrees);
// The smallest outline that keeps a distance of `margin` from all these points and has no corner that points inwards.
Outline ConvexOutlineAround(const Outline& points, double margin);
// A random number from 0 to below 1, always the same for the same arguments. It scatters what should look random.
double RandomAt(double x, double y, int salt = 0);

// A point on the middle line of a fairway or stream. `direction` is that of the line there, with a length of 1.
struct CenterLinePoint {
    Point position;
    double width;
    Point direction;
    // The point to the side of this one, at half the width times `side`: 1 is on the right edge, -1 on the left one.
    Point PointAcross(double side) const { return position + Point{-direction.y, direction.x} * (width / 2 * side); }
};

struct HoleGround {
    ConfPvpGroundTypeEnum type;
    Outline outline;
    std::vector<Outline> islands;             // dry land in a lake
    std::vector<CenterLinePoint> centerLine;  // the middle of a fairway or stream
};

// What the land around a hole looks like.
NAMED_ENUM(Tint, parkland, links, desert, autumn, orchard, polder, quarry, funfair, meadow, cape, basin);

struct Hole {
    std::string map, name;
    int par = 0, yards = 0;
    double pixelsPerYard = 1;
    std::vector<Point> tees;             // the first is the normal one, a second one that of a birdie stage
    std::optional<Point> playoff;        // the tee of a play-off
    double cupRadiusMeters = 0.26;       // wider than in reality, as the putt view needs it
    std::vector<Point> route;            // tee, bends, cup
    double slope = 0, slopeBearing = 0;  // of the green: in percent, and the bearing towards which it falls
    std::vector<HoleGround> grounds;
    // Fringe: the outer edge of the strip around the green, which counts as fairway. Bounds: the line of the posts.
    Outline fringe, bounds;
    std::string target;  // conquest holes: such as "par", whose text has the key cs_lg_target_par
    Point marker;        // conquest holes: position of the green on the course's picture
    Point Cup() const { return route.back(); }
};

struct Course {
    int id = 0;
    std::string name;
    int gaugeTime = 0;  // milliseconds that one sweep of the power gauge takes
    Tint tint = Tint::parkland;
    std::vector<Hole> holes;
    // Conquest courses have ids below 100. Only they have the values below.
    bool IsConquest() const { return id < 100; }
    ConfCountryEnum country{};
    std::string city;
    int windSpeed = 0, windAngle = 0, temperature = 0;
};

constexpr int kCourseWidth = 672, kCourseHeight = 560;  // size of a conquest course's picture, which has the markers

// Reads all files of content/courses below `root` and sorts the courses by id. Adds each mistake in the files to
// `errors`, with file, line and word.
std::vector<Course> ReadCourses(const std::string& root, std::vector<std::string>& errors);
// The hole's map, as the game reads it.
std::string FormatMapJson(const Hole& hole);
