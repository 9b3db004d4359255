// The league's holes, as their designers tell them in content/courses/*.txt: yards from the tee, forward and to the
// right. Here they become outlines on the hole's picture, out of which both its map and its drawing are made, so that
// every edge that is seen is the edge that counts. How to write one: content/README.md.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/conf/ConfEnums.h"

// Pixels of the picture, x to the right and y down; yards forward and to the right while a hole is read.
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
// A rounded shape. Two slow waves run along its edge, shifted by the place, so that no two are twins.
Outline Blob(Point middle, double length, double width, double turn);
// The tightest fence that keeps `reach` away from all places, without a corner that points inwards.
Outline Fence(const Outline& places, double reach);
// 0 to below 1, always the same for the same place: nothing that looks scattered is placed by hand.
double Chance(double x, double y, int salt = 0);

// A place of a fairway or stream; `way` is as long as 1.
struct Station {
    Point place;
    double width;
    Point way;
    // Half its width away: 1 is the right edge, -1 the left one.
    Point Beside(double side) const { return place + Point{-way.y, way.x} * (width / 2 * side); }
};

struct HoleGround {
    ConfPvpGroundTypeEnum type;
    Outline outline;
    std::vector<Outline> islands;  // dry land in a lake
    std::vector<Station> line;     // of fairways and streams
};

// What the land around the play looks like.
NAMED_ENUM(Tint, parkland, links, desert, autumn, orchard, polder, quarry, funfair, meadow, cape, basin);

struct Hole {
    std::string map, name;
    int par = 0, yards = 0;
    double unit = 1;               // pixels a yard
    std::vector<Point> tees;       // the first is the hole's own
    std::optional<Point> playoff;  // the tee of a playoff
    double cup = 0.26;             // its radius in metres; the putt view of holes needs it so wide
    std::vector<Point> route;      // tee, bends, cup
    double slope = 0, fall = 0;    // of the green: percent, and towards which bearing
    std::vector<HoleGround> grounds;
    Outline fringe, bounds;  // around the green, mown as fairway; between the posts
    std::string target;      // of a conquest hole: the end of its text's key
    Point marker;            // and the place of its green on the course's own picture
    Point Cup() const { return route.back(); }
};

struct Course {
    int id = 0;
    std::string name;
    int gaugeTime = 0;  // milliseconds of one sweep of the power gauge
    Tint tint = Tint::parkland;
    std::vector<Hole> holes;
    // Those to conquer have the first numbers, and what follows.
    bool Conquest() const { return id < 100; }
    ConfCountryEnum country{};
    std::string city;
    int windSpeed = 0, windAngle = 0, temperature = 0;
};

constexpr int kCourseWidth = 672, kCourseHeight = 560;  // the picture of a conquest course, on which the markers stand

// All files of content/courses below `root`. What is wrong is named by file, line and word.
std::vector<Course> ReadCourses(const std::string& root, std::vector<std::string>& faults);
// The hole's map, as the game reads it.
std::string MapFile(const Hole& hole);
