// Graphics made of triangles: polygons, beams of light and custom meshes.
#pragma once

#include "engine/canvas/Brush.h"
#include "engine/canvas/Graphic.h"

// A graphic made of triangles. They are built again only when it has changed, not in each frame.
class MeshGraphic : public Graphic {
public:
    Value<TexturePtr> texture{this, "texture"};  // none: plain colours

    void Invalidate() override { needsRebuild_ = true; }
    void Draw(Brush& brush) override;
    void OnValueChanged() override { Invalidate(); }

protected:
    virtual void BuildMesh(MeshData& mesh) = 0;  // fills the empty mesh; the graphic's colour is applied later
    float SoftEdgeWidth() const { return 1 / builtPixelsPerUnit_; }  // units in one pixel, for MeshData::AddSoftEdge

private:
    MeshData mesh_;
    Vec2 builtSize_;
    int builtWindowWidth_ = 0;
    float builtPixelsPerUnit_ = 1;
    bool needsRebuild_ = true;
};

// A filled polygon. Corner k lies in the direction `rotation` + k * 360 / sides, in degrees: 0 is left, 90 down, 180
// right, 270 up. Its distance from the middle is a fraction of half the width.
class Polygon final : public MeshGraphic {
public:
    Value<int> sides{this, "sides", 5};
    Value<float> rotation{this, "rotation", 270};
    // `distances`: one for each corner; missing ones are 1. The first may be repeated at the end to close the shape.
    void SetShape(int sides, std::vector<float> distances, float rotation);
    const std::vector<float>& CornerDistancesFromCenter() const { return distances_; }

    void Draw(Brush& brush) override;
    void CopyFrom(const Component& original, const CopyMap& copies) override;

protected:
    void BuildMesh(MeshData& mesh) override;

private:
    const std::vector<Vec2>& ComputeCorners();
    std::vector<float> distances_;
    std::vector<Vec2> corners_;
};

// Light that falls from the middle of the upper edge and fades.
class LightBeam final : public MeshGraphic {
protected:
    void BuildMesh(MeshData& mesh) override;
};
