// The ground around a putt, seen from above with the hole above the ball: the green, its fringe, and the grounds around
// it, at the scale of the putt's preview.
//     ground->Show(map, putt);
#pragma once

#include "engine/canvas/Occluder.h"
#include "engine/canvas/Shapes.h"
#include "engine/canvas/Sprites.h"
#include "league/play/ShotPreview.h"

class GreenGround final : public MeshGraphic, public Occluder {
public:
    // Units from the lower edge to the resting ball.
    Value<float> ballHeight{this, "ballHeight", 200};

    void Show(const MapInfo& map, const PuttSimulation& putt);
    bool IsGreenAt(Vec2 point) const;  // false where sand or water cuts into the green; in units from the pivot
    Box OpaqueBox() const override;

protected:
    void BuildMesh(MeshData& mesh) override;

private:
    struct Area {
        std::vector<Vec2> corners;
        Color leftColor, rightColor;  // colours at the left and right edge of the window
        bool isGreen = false;
    };
    void AddArea(MeshData& mesh, const Area& area) const;

    std::vector<Area> areas_;  // in drawing order
};

// Arrows all over the green that point downhill. The steeper the green, the more visible they are.
class SlopeArrows final : public MeshGraphic {
public:
    Value<SpritePtr> sprite{this, "sprite"};  // an arrow that points up
    void Show(const GreenGround& ground, const GreenSlope& slope);

protected:
    void BuildMesh(MeshData& mesh) override;

private:
    Ref<const GreenGround> ground_;
    GreenSlope slope_;
};
