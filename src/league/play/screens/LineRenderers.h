// Lines through points, in units from the pivot of their own rectangle:
//     line->SetPoints({{0, 0}, {40, 90}, {60, 200}});
#pragma once

#include <vector>

#include "engine/canvas/Shapes.h"
#include "league/ball/GolfBallistics.h"

// Draws a band between each two neighbouring points.
class PolylineRenderer : public MeshGraphic {
public:
    void SetPoints(std::vector<Vec2> points);
    const std::vector<Vec2>& Points() const { return points_; }

    void CopyFrom(const Component& original, const CopyMap& copies) override;

protected:
    PolylineRenderer() { takesTouches.SetSilently(false); }
    void AddSegments(MeshData& mesh, float thickness) const;

private:
    std::vector<Vec2> points_;
};

// The path of the player's ball on the big map.
class LGFightLineRender final : public PolylineRenderer {
public:
    Value<float> LineThickness{this, "LineThickness", 5};

protected:
    void BuildMesh(MeshData& mesh) override { AddSegments(mesh, LineThickness); }
};

// The path of a putt, in metres. Forward on the map points to the right.
class PushLineRenderer final : public PolylineRenderer {
public:
    Value<float> thickness{this, "thickness", 5};
    void SetPointsFormGolfBallistics(const std::vector<GolfBallistics::State>& results);

protected:
    void BuildMesh(MeshData& mesh) override { AddSegments(mesh, thickness); }
};

// A dashed line along its rectangle.
class DashedLine final : public MeshGraphic {
public:
    DashedLine() { takesTouches.SetSilently(false); }
    Value<float> dash{this, "dash", 14}, gap{this, "gap", 12};
    void Connect(Vec2 from, Vec2 to);  // `from` and `to`: units from its parent's pivot

protected:
    void BuildMesh(MeshData& mesh) override;
};
