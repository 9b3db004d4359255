// Reads the league's holes from content/courses/*.txt, where places are given in yards from the tee, forward and to the
// right. They are converted to outlines on the hole's picture. Both its map and its drawing are made from these, so
// that the edges that players see are those that count. content/README.md explains how to write a hole.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/conf/ConfEnums.h"

// A place on the picture in pixels, x to the right and y down. While a hole is being read: yards from the tee, x
// forward and y to the right.
struct Point {
    double x = 0, y = 0;
    Point operator+(Point p) const { return {x + p.x, y + p.y}; }
    Point operator-(Point p) const { return {x - p.x, y - p.y}; }
    Point operator*(double by) const { return {x * by, y * by}; }
    double Length() const;
};
using Outline = std::vector<Point>;

bool Inside(Point p, const Outline& outline);
double ToEdge(Point p, const Outline& outline);  // distance
// A rounded shape with a slightly wavy edge. The waves depend on the place, so that no two shapes look the same.
Outline Blob(Point middle, double length, double width, double turn);
// The smallest outline around all places that keeps a distance of `reach` and has no corner that points inwards.
Outline Fence(const Outline& places, double reach);
// A random number from 0 to below 1, always the same for the same arguments. It scatters what should look random.
double Chance(double x, double y, int salt = 0);

// A point on the middle line of a fairway or stream. `way` is the line's direction there, with a length of 1.
struct Station {
    Point place;
    double width;
    Point way;
    // The point beside it at half the width times `side`: 1 is on the right edge, -1 on the left one.
    Point Beside(double side) const { return place + Point{-way.y, way.x} * (width / 2 * side); }
};

struct HoleGround {
    ConfPvpGroundTypeEnum type;
    Outline outline;
    std::vector<Outline> islands;  // dry land in a lake
    std::vector<Station> line;     // the middle of a fairway or stream
};

// What the land around the play looks like.
NAMED_ENUM(Tint, parkland, links, desert, autumn, orchard, polder, quarry, funfair, meadow, cape, basin);

struct Hole {
    std::string map, name;
    int par = 0, yards = 0;
    double unit = 1;               // pixels per yard
    std::vector<Point> tees;       // the first is the hole's own
    std::optional<Point> playoff;  // the tee of a play-off
    double cup = 0.26;             // radius in metres; the putt view needs it this wide
    std::vector<Point> route;      // tee, bends, cup
    double slope = 0, fall = 0;    // of the green: percent, and the bearing towards which it falls
    std::vector<HoleGround> grounds;
    Outline fringe, bounds;  // the strip around the green, which counts as fairway; the line of the posts
    std::string target;      // conquest holes: the end of the key of the target's text
    Point marker;            // conquest holes: place of the green on the course's own picture
    Point Cup() const { return route.back(); }
};

struct Course {
    int id = 0;
    std::string name;
    int gaugeTime = 0;  // milliseconds of one sweep of the power gauge
    Tint tint = Tint::parkland;
    std::vector<Hole> holes;
    // Conquest courses have ids below 100. Only they have the values below.
    bool Conquest() const { return id < 100; }
    ConfCountryEnum country{};
    std::string city;
    int windSpeed = 0, windAngle = 0, temperature = 0;
};

constexpr int kCourseWidth = 672, kCourseHeight = 560;  // size of a conquest course's picture, which has the markers

// Reads all files of content/courses below `root`. Adds each fault to `faults`, with file, line and word.
std::vector<Course> ReadCourses(const std::string& root, std::vector<std::string>& faults);
// The hole's map, as the game reads it.
std::string MapFile(const Hole& hole);
