#include "engine/canvas/Shapes.h"

#include <cmath>

void MeshGraphic::Draw(Brush& brush) {
    const Vec2 size = Rect()->Size();
    if (marked_ || size != builtFor_ || brush.PixelsPerUnit() != builtAt_) {
        marked_ = false;
        builtFor_ = size;
        builtAt_ = brush.PixelsPerUnit();
        mesh_.Clear();
        Build(mesh_);
        if (brush.meshModifier) brush.meshModifier->ModifyMesh(mesh_);
    }
    brush.DrawModifiedMesh(texture, mesh_);
}

void Polygon::SetCornerDistances(std::vector<float> distances) {
    distances_ = std::move(distances);
    Mark();
}

void Polygon::Show(int newSides, std::vector<float> distances, float newRotation) {
    sides = newSides;
    rotation = newRotation;
    SetCornerDistances(std::move(distances));
}

const std::vector<Vec2>& Polygon::Corners() {
    const Box box = Rect()->LocalBox();
    const Vec2 centre{box.x + box.width / 2, box.y + box.height / 2};
    corners_.clear();
    for (int k = 0; k < sides; ++k) {
        const float distance = k < static_cast<int>(distances_.size()) ? distances_[k] : 1;
        const float angle = (rotation + static_cast<float>(k) * 360 / static_cast<float>(sides)) * 3.14159265f / 180;
        corners_.push_back(centre - Vec2{std::cos(angle), std::sin(angle)} * (distance * box.width / 2));
    }
    return corners_;
}

// A plain convex polygon needs no triangles.
void Polygon::Draw(Brush& brush) {
    if (sides < 3) return;
    const auto& corners = Corners();
    const std::size_t count = corners.size();
    bool convex = !texture.Get() && !brush.meshModifier;
    for (std::size_t k = 0; convex && k < count; ++k) {
        const Vec2 in = corners[(k + 1) % count] - corners[k],
                   out = corners[(k + 2) % count] - corners[(k + 1) % count];
        convex = in.x * out.y >= in.y * out.x;
    }
    convex ? brush.Polygon(corners) : MeshGraphic::Draw(brush);
}

void Polygon::Build(MeshData& mesh) {
    if (sides < 3) return;
    const Box box = Rect()->LocalBox();
    const int middle = mesh.Add({box.x + box.width / 2, box.y + box.height / 2});
    std::vector<int> corners;
    for (const Vec2 corner : Corners()) corners.push_back(mesh.Add(corner));
    for (int k = 0; k < sides; ++k) mesh.AddTriangle(middle, corners[k], corners[(k + 1) % sides]);
    mesh.AddSoftEdge(corners, SoftEdgeWidth());
}

void Polygon::CopyFrom(const Component& original, const CopyMap& copies) {
    MeshGraphic::CopyFrom(original, copies);
    distances_ = static_cast<const Polygon&>(original).distances_;
}

void LightBeam::Build(MeshData& mesh) {
    const Box box = Rect()->LocalBox();
    const int lamp = mesh.Add({box.x + box.width / 2, box.Top()});
    const int left = mesh.Add({box.x, box.y}, {1, 1, 1, 0}), right = mesh.Add({box.Right(), box.y}, {1, 1, 1, 0});
    mesh.AddTriangle(lamp, left, right);
    mesh.AddSoftEdge(std::array{lamp, left, right}, SoftEdgeWidth());
}
