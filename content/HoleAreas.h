// The coloured areas of a hole (its grass, tees and bridges), its shores and its posts. They are the same on its
// picture from above and on the land that players see from behind the ball.
#pragma once

#include "HolePaint.h"

struct PaintedArea {
    std::string colour;
    std::vector<Outline> outlines;   // one that lies in another is a hole in the area
    std::vector<Outline> clip = {};  // unless empty, the area is visible only in these
    bool isRaised = false;           // it stands above the land around it
};
using PaintedAreas = std::vector<PaintedArea>;  // in drawing order

PaintedAreas FindLongGrass(const Hole& hole, const Colours& colours);  // with the land out of bounds
PaintedAreas FindShortGrass(const Hole& hole, const Colours& colours);
PaintedAreas FindBridgeAreas(const Hole& hole);
PaintedAreas FindTeeAreas(const Hole& hole, const Colours& colours);
struct Tee {
    Point position, yard;  // yard: one yard towards the hole, in pixels
};
std::vector<Tee> FindTees(const Hole& hole);
std::vector<Outline> Shores(const HoleGround& lake);  // around the lake, then around each island
bool IsInWater(const Hole& hole, Point p);
// White posts along the bounds, about every 25 yards or 60 pixels, whichever is more. None stands in water.
std::vector<Point> FindPosts(const Hole& hole);
