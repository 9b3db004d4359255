// The land between the ball and the hole, seen from high behind the ball. The build describes the land of each hole in
// a file (content/HoleLand.cpp), with the colours and trees of its picture from above.
//     const HoleLand land = ReadHoleLand(text);
//     const LandPicture picture = PaintLand(land, LandView(ball, hole, {720, 665}), pixelsPerUnit);
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/base/Types.h"
#include "league/ball/Vector2Double.h"

// Positions are in metres on the hole's picture: x to the right, y down.
struct HoleLand {
    struct Area {
        Color color;
        std::vector<std::vector<Vec2>> outlines;  // one that lies in another is a hole in the area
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
    std::vector<Area> areas;  // in drawing order
    std::vector<Ripple> ripples;
    std::vector<Vec2> posts;  // along the bounds
    std::vector<Tree> trees;
    Color wood, shade;  // colours of the trees' trunks and shaded sides
};
HoleLand ReadHoleLand(std::string_view text);

// Where the land lies in a picture. The hole is always straight ahead and at the same height, however far away it is:
// the longer the stroke, the higher and farther behind the ball the camera stands.
class LandView {
public:
    // The parts of the picture's height above the far end of the land, above the hole, and above the near end. From
    // there on, one sees only what the ball lies on, which is not painted here.
    static constexpr float kFarEnd = 0.118f, kHole = 0.183f, kNearEnd = 0.56f;

    // `ball` and `hole`: metres on the map. `size`: units.
    LandView(Vector2Double ball, Vector2Double hole, Vec2 size);

    Vec2 Size() const { return size_; }
    float CameraHeight() const { return depth_ / kLens; }  // metres
    // How many metres a place lies to the right of the line to the hole, and how many ahead of the ball.
    Vec2 FromBall(Vec2 place) const;
    Vec2 ToPicture(Vec2 fromBall) const;      // units from the middle of the picture's upper edge, y down
    float UnitsPerMeter(float ahead) const;   // across the picture, at this distance from the ball
    float MetersAhead(float pictureY) const;  // the distance that is seen at this height

private:
    static constexpr float kLens = 1430;
    Vec2 ball_, ahead_, size_;
    float cameraDistance_;    // metres behind the ball
    float endlessY_, depth_;  // the height at which endless land would end, and how fast it gets there
};

// 0xAARRGGBB, row by row from the top of the view to the near end of the land.
struct LandPicture {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;
};
LandPicture PaintLand(const HoleLand& land, const LandView& view, float pixelsPerUnit);
