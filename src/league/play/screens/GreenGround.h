// The ground around a putt from above, with the hole above the ball: the green's own outline, its fringe, and the sand
// and water beside it, as large as the putt is shown.
//     ground->Show(map, aim);
#pragma once

#include "engine/canvas/Shapes.h"
#include "engine/canvas/Sprites.h"
#include "league/play/Preview.h"

class GreenGround final : public MeshGraphic {
public:
    // The ball at rest lies so far above the lower edge.
    Value<float> ballHeight{this, "ballHeight", 200};

    void Show(const GolfBallistics::MapInfo& map, const PuttAim& aim);
    const std::vector<Vec2>& Green() const { return green_; }  // its outline, around the pivot

protected:
    void Build(MeshData& mesh) override;

private:
    struct Area {
        std::vector<Vec2> corners;
        Color left, right;  // lit from the left
    };
    void Add(MeshData& mesh, const Area& area) const;

    std::vector<Area> areas_;  // from below to above
    std::vector<Vec2> green_;
};

// Arrows all over the green, the way it falls; the steeper, the clearer.
class SlopeArrows final : public MeshGraphic {
public:
    Value<SpritePtr> sprite{this, "sprite"};  // points up
    void Show(const std::vector<Vec2>& green, const GreenSlope& slope);

protected:
    void Build(MeshData& mesh) override;

private:
    std::vector<Vec2> green_;
    GreenSlope slope_;
};
