/*
 * Builds triangle meshes for polygons and light beams and keeps them between frames.
 * MeshGraphic::Draw compares size, window width and resolution with those of the last build, and
 * calls BuildMesh only when one differs or Invalidate was called. Polygon checks its shape before
 * this and draws plain convex ones directly from their corners.
 */
#include "engine/canvas/Shapes.h"

#include <cmath>

#include "engine/canvas/Canvas.h"

void MeshGraphic::Draw(Brush& brush) {
    const Vec2 size = Rect()->Size();
    const int windowWidth = Canvas::Camera().Width();  // some meshes fill the window
    if (needsRebuild_ || size != builtSize_ || windowWidth != builtWindowWidth_ ||
        brush.PixelsPerUnit() != builtPixelsPerUnit_) {
        needsRebuild_ = false;
        builtSize_ = size;
        builtWindowWidth_ = windowWidth;
        // Must be set before BuildMesh, which reads it through SoftEdgeWidth; the soft edge then
        // is one pixel wide at this scale.
        builtPixelsPerUnit_ = brush.PixelsPerUnit();
        mesh_.Clear();
        BuildMesh(mesh_);
        if (brush.meshModifier) brush.meshModifier->ModifyMesh(mesh_);
    }
    brush.DrawModifiedMesh(texture, mesh_);
}

void Polygon::SetShape(int newSides, std::vector<float> distances, float newRotation) {
    sides = newSides;
    rotation = newRotation;
    distances_ = std::move(distances);
    // distances_ is no Value, so its change has to be reported here.
    Invalidate();
}

const std::vector<Vec2>& Polygon::ComputeCorners() {
    const Box box = Rect()->LocalBox();
    const Vec2 centre{box.x + box.width / 2, box.y + box.height / 2};
    corners_.clear();
    for (int k = 0; k < sides; ++k) {
        const float distance = k < static_cast<int>(distances_.size()) ? distances_[k] : 1;
        const float angle = (rotation + static_cast<float>(k) * 360 / static_cast<float>(sides)) * 3.14159265f / 180;
        // The height only affects the centre: at a width of 100, distance 0.5 puts a corner 25
        // units from it.
        corners_.push_back(centre - Vec2{std::cos(angle), std::sin(angle)} * (distance * box.width / 2));
    }
    return corners_;
}

// A plain convex polygon needs no triangles.
void Polygon::Draw(Brush& brush) {
    if (sides < 3) return;
    const auto& corners = ComputeCorners();
    const std::size_t count = corners.size();
    bool isConvex = !texture.Get() && !brush.meshModifier;
    for (std::size_t k = 0; isConvex && k < count; ++k) {
        const Vec2 edge = corners[(k + 1) % count] - corners[k],
                   nextEdge = corners[(k + 2) % count] - corners[(k + 1) % count];
        // The corners run anticlockwise, so each turn must go left or straight on, that is, the
        // cross product must not be negative. An inward corner, as in a star, fails this and needs
        // the mesh.
        isConvex = edge.x * nextEdge.y >= edge.y * nextEdge.x;
    }
    isConvex ? brush.DrawPolygon(corners) : MeshGraphic::Draw(brush);
}

void Polygon::BuildMesh(MeshData& mesh) {
    if (sides < 3) return;
    const Box box = Rect()->LocalBox();
    const int middle = mesh.AddVertex({box.x + box.width / 2, box.y + box.height / 2});
    std::vector<int> corners;
    for (const Vec2 corner : ComputeCorners()) corners.push_back(mesh.AddVertex(corner));
    for (int k = 0; k < sides; ++k) mesh.AddTriangle(middle, corners[k], corners[(k + 1) % sides]);
    mesh.AddSoftEdge(corners, SoftEdgeWidth());
}

void Polygon::CopyFrom(const Component& original, const CopyMap& copies) {
    MeshGraphic::CopyFrom(original, copies);
    distances_ = static_cast<const Polygon&>(original).distances_;
}

void LightBeam::BuildMesh(MeshData& mesh) {
    const Box box = Rect()->LocalBox();
    const int lamp = mesh.AddVertex({box.x + box.width / 2, box.Top()});
    // Alpha 0 at the lower corners makes the light fade from the lamp down.
    const int left = mesh.AddVertex({box.x, box.y}, {1, 1, 1, 0}),
              right = mesh.AddVertex({box.Right(), box.y}, {1, 1, 1, 0});
    mesh.AddTriangle(lamp, left, right);
    mesh.AddSoftEdge(std::array{lamp, left, right}, SoftEdgeWidth());
}
