// The land between the ball and the hole, and how players see it from behind the ball. The build describes the land of
// each hole in a file (content/HoleLand.cpp). LandPainter.h paints it.
//     const HoleLand land = ReadHoleLand(text);
//     const LandView view(ball, hole, {720, 665});
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/base/Types.h"
#include "league/ball/Vector2Double.h"

// Positions are in metres on the hole's picture: x to the right, y down.
struct HoleLand {
    using Outline = std::vector<Vec2>;
    // The foot of a green or tee, which stand higher than the land around them, is visible below its near edge. Of sand
    // and water, which lie deeper, the far edge is hidden by the bank.
    enum class Kind { Level, Foot, Sand, Water };
    struct Area {
        Kind kind = Kind::Level;
        Color color;
        std::vector<Outline> outlines;  // one that lies in another is a hole in the area
        std::vector<Outline> clip;      // unless empty, the area is visible only inside of these
    };
    struct Ripple {
        Vec2 middle;
        float length = 1;
    };
    struct Tree {
        Vec2 foot;
        float radius = 1;  // of its crown
        Color light;       // colour of the sunny side
    };
    std::vector<Area> areas;  // in drawing order; those with long grass come first
    std::size_t longGrassAreas = 0;
    std::array<Color, 2> bladeColors;  // of long grass
    Color haze;                        // colours everything that is far away
    std::vector<Ripple> ripples;
    std::vector<Vec2> posts;  // along the bounds
    std::vector<Tree> trees;
    Color wood, shade;  // colours of the trees' trunks and shaded sides
};
HoleLand ReadHoleLand(std::string_view text);

// Where the land lies in a picture. Two cameras look at it, and their pictures are added up. One shows the whole way to
// the hole: the longer it is, the higher and farther behind the ball this camera stands, so that the hole is always at
// the same place. The other one stands close to the ball and enlarges the ground around it.
class LandView {
public:
    // The parts of the picture's height above the far end of the land, above the hole, and above the ground around the
    // ball.
    static constexpr float kFarEnd = 0.118f, kHole = 0.183f, kNearEnd = 0.5f;

    // `ball` and `hole`: metres on the map. `size`: units.
    LandView(Vector2Double ball, Vector2Double hole, Vec2 size);

    Vec2 Size() const { return size_; }
    // How many metres a place lies to the right of the line to the hole, and how many ahead of the ball.
    Vec2 OffsetFromBall(Vec2 place) const;
    Vec2 ToPicture(Vec2 fromBall) const;      // units from the middle of the picture's upper edge, y down
    float UnitsPerMeter(float ahead) const;   // across the picture, at this distance from the ball
    float MetersAhead(float pictureY) const;  // the distance that is seen at this height
    // Trees are drawn smaller before short strokes: their real size would cover the sky.
    float TreeScale() const;

private:
    struct Camera {
        float distance = 0;          // metres behind the ball
        float lens = 0, height = 0;  // units per metre across and down the picture, one metre before the camera
    };
    Vec2 ball_, ahead_, size_;
    Camera far_, near_;
    float endlessY_ = 0;  // where the land would end if both cameras saw all of it
    // Behind the hole, the land rises to the horizon. Halfway up, it is so many metres farther away than the hole.
    float holeDistance_ = 0, metersBehindHole_ = 0;
};
