/*
 * Turns lines into triangles: AddBand makes one soft-edged rectangle, and the polylines call it
 * for each pair of neighbouring points, the dashed line for each dash.
 */
#include "league/play/screens/LineRenderers.h"

#include <cmath>

namespace {
constexpr float kMinLength = 1e-5f;

void AddBand(MeshData& mesh, Vec2 from, Vec2 to, float thickness, float softEdge) {
    const Vec2 offset = to - from;
    const float length = std::hypot(offset.x, offset.y);
    // Repeated points have no direction, and the division by the length below would fail for them.
    if (length <= kMinLength) return;
    // At right angles to the band and half as long as it is thick: from (0, 0) to (0, 10) with
    // thickness 4, this is (2, 0).
    const Vec2 side = Vec2{offset.y, -offset.x} * (thickness / 2 / length);
    const std::array corners{mesh.AddVertex(from + side), mesh.AddVertex(from - side), mesh.AddVertex(to - side),
                             mesh.AddVertex(to + side)};
    mesh.AddTriangle(corners[0], corners[1], corners[2]);
    mesh.AddTriangle(corners[2], corners[3], corners[0]);
    mesh.AddSoftEdge(corners, softEdge);
}
}  // namespace

void PolylineRenderer::SetPoints(std::vector<Vec2> points) {
    points_ = std::move(points);
    Invalidate();
}

void PolylineRenderer::CopyFrom(const Component& original, const CopyMap& copies) {
    MeshGraphic::CopyFrom(original, copies);
    points_ = static_cast<const PolylineRenderer&>(original).points_;
}

void PolylineRenderer::AddSegments(MeshData& mesh, float thickness) const {
    for (std::size_t i = 1; i < points_.size(); ++i)
        AddBand(mesh, points_[i - 1], points_[i], thickness, SoftEdgeWidth());
}

void PushLineRenderer::SetPointsFormGolfBallistics(const std::vector<GolfBallistics::State>& results) {
    std::vector<Vec2> points;
    // A quarter turn from map to picture axes: the state (3, 1) becomes the point (1, -3).
    for (const auto& state : results) points.push_back({static_cast<float>(state.y), static_cast<float>(-state.x)});
    SetPoints(std::move(points));
}

void DashedLine::Connect(Vec2 from, Vec2 to) {
    const Vec2 offset = to - from;
    // With the pivot in the middle of the left edge, the rotation below turns the line around
    // `from`, and BuildMesh finds the centre line at y = 0.
    Rect()->SetPivot({0, 0.5f});
    Rect()->SetLocalPosition({from.x, from.y, 0});
    Rect()->SetWidth(std::hypot(offset.x, offset.y));
    Rect()->SetRotation(std::atan2(offset.y, offset.x) * 180 / 3.14159265f);
}

void DashedLine::BuildMesh(MeshData& mesh) {
    const Box box = Rect()->LocalBox();
    for (float x = box.x; x < box.Right(); x += dash + gap) {
        // The last dash is cut at the end: with dash 14, gap 12 and a width of 60, the dashes are
        // 0 to 14, 26 to 40 and 52 to 60.
        AddBand(mesh, {x, 0}, {std::min(x + dash, box.Right()), 0}, box.height, SoftEdgeWidth());
    }
}
