/*
 * Draws an outline by repeating the mesh in another colour around the original. Refresh copies the
 * outline's values to the active material and invalidates the graphic. ModifyMesh then gives every
 * triangle its own corners and enlarges it, which TryDrawMesh relies on when it takes the corners
 * in threes and shrinks a copy again. The outline's width and colour are read from the material
 * when drawing, so outlines that share one also share these.
 */
#include "ui/common/MyOutline.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/base/Log.h"
#include "engine/canvas/Graphic.h"

namespace {
// Moves the corners of a triangle away from its middle, and their texture coordinates in proportion.
void EnlargeTriangle(MeshVertex* corners, float width) {
    const auto rangeOf = [corners](auto part) {
        const auto [lowest, highest] = std::minmax({part(corners[0]), part(corners[1]), part(corners[2])});
        return Vec2{lowest, highest};
    };
    const Vec2 x = rangeOf([](const MeshVertex& v) { return v.position.x; });
    const Vec2 y = rangeOf([](const MeshVertex& v) { return v.position.y; });
    const Vec2 u = rangeOf([](const MeshVertex& v) { return v.uv.x; });
    const Vec2 v = rangeOf([](const MeshVertex& v) { return v.uv.y; });
    // This is the middle of the bounding box. Enlarging moves both of its sides equally and keeps
    // the middle, so a second call with the negative width restores the triangle, apart from
    // rounding.
    const Vec2 middle{(x.x + x.y) / 2, (y.x + y.y) / 2};

    const Vec2 firstEdge = corners[1].position - corners[0].position,
               secondEdge = corners[2].position - corners[1].position;
    const Vec2 firstUv = corners[1].uv - corners[0].uv, secondUv = corners[2].uv - corners[1].uv;
    const float firstLength = std::hypot(firstEdge.x, firstEdge.y),
                secondLength = std::hypot(secondEdge.x, secondEdge.y);
    // Avoids a division by zero below. Such a triangle stays as it is, both when enlarging and
    // when undoing it.
    if (firstLength == 0 || secondLength == 0) return;
    // In half of an upright rectangle, edges of (10, 0) and (0, 10) give 1 > 0, so the first one
    // supplies the texture step along x and the second one the step along y.
    const bool isFirstFlatter = std::abs(firstEdge.x) / firstLength > std::abs(secondEdge.x) / secondLength;
    const Vec2 flatEdge = isFirstFlatter ? firstEdge : secondEdge, steepEdge = isFirstFlatter ? secondEdge : firstEdge;
    const Vec2 uvPerUnitX = (isFirstFlatter ? firstUv : secondUv) * (1 / (isFirstFlatter ? firstLength : secondLength));
    const Vec2 uvPerUnitY = (isFirstFlatter ? secondUv : firstUv) * (1 / (isFirstFlatter ? secondLength : firstLength));

    for (int i = 0; i < 3; ++i) {
        MeshVertex& corner = corners[i];
        const Vec2 offset{corner.position.x > middle.x ? width : -width, corner.position.y > middle.y ? width : -width};
        corner.position = corner.position + offset;
        // The step follows the direction of its edge, so the offset is negated for an edge that
        // runs left or down. If u falls by 0.1 per unit to the left, a right corner moved by 2
        // gains 0.2.
        corner.uv = corner.uv + uvPerUnitX * (flatEdge.x > 0 ? offset.x : -offset.x) +
                    uvPerUnitY * (steepEdge.y > 0 ? offset.y : -offset.y);
        corner.uv2 = {u.x, v.x, u.y, v.y};
    }
}
}  // namespace

void MyOutline::OnEnable() {
    if (!GetNode()->Get<Graphic>()) return Log::Error("No Graphic Component !");
    Refresh();
}
void MyOutline::OnParentChanged() {
    if (IsActiveAndEnabled()) OnEnable();
}
void MyOutline::OnValueChanged() {
    // While inactive, nothing is applied; OnEnable does it later.
    if (IsActiveAndEnabled()) Refresh();
}

void MyOutline::Refresh() {
    auto* graphic = GetNode()->Get<Graphic>();
    if (!graphic) return;
    ActiveMaterial().SetColor("_OutlineColor", outlineColor);
    ActiveMaterial().SetFloat("_OutlineWidth", outlineWidth);
    graphic->Invalidate();
}

void MyOutline::ModifyMesh(MeshData& mesh) {
    // Give each triangle its own corners: shared ones would have to move in several directions.
    std::vector<MeshVertex> corners;
    // A rectangle with 4 vertices and 6 indices becomes 6 corners, which the indices then number
    // from 0 to 5.
    for (const int index : mesh.indices) corners.push_back(mesh.vertices[index]);
    for (std::size_t i = 0; i + 3 <= corners.size(); i += 3) EnlargeTriangle(&corners[i], outlineWidth);
    mesh.vertices = std::move(corners);
    for (std::size_t i = 0; i < mesh.indices.size(); ++i) mesh.indices[i] = static_cast<int>(i);
}

// Draws the letters in the outline's colour, shifted to all sides, and then the letters themselves. First undoes the
// enlargement by ModifyMesh: otherwise the triangles would show parts of the neighbouring letters in the texture.
bool MyOutline::TryDrawMesh(Brush& brush, const TexturePtr& texture, const MeshData& mesh) {
    constexpr int kSides = 12;
    MeshData letters = mesh;
    for (std::size_t i = 0; i + 3 <= letters.vertices.size(); i += 3)
        EnlargeTriangle(&letters.vertices[i], -outlineWidth);

    // This can differ from outlineWidth when another outline set the shared material last. The
    // enlargement above was made with outlineWidth, so it is undone with that.
    const float width = ActiveMaterial().GetFloat("_OutlineWidth");
    const Color color = ActiveMaterial().GetColor("_OutlineColor");
    if (width > 0) {
        // The shifted copies overlap. Each is fainter, so that together they have about the right alpha.
        const float alpha = std::clamp(color.a * brush.paint.tint.a, 0.0f, 1.0f);
        // For an alpha of 0.75, each copy gets about 0.21, and six copies on top of each other
        // reach 0.75 again. The tint is white, since the colour comes from the vertices.
        const Paint paint = std::exchange(brush.paint, Paint{{1, 1, 1, 1 - std::pow(1 - alpha, 2.0f / kSides)}, 0, 1});
        MeshData shifted = letters;
        for (int side = 0; side < kSides; ++side) {
            const float angle = static_cast<float>(side) * 2 * std::numbers::pi_v<float> / kSides;
            const Vec2 shift{std::cos(angle) * width, std::sin(angle) * width};
            for (std::size_t i = 0; i < letters.vertices.size(); ++i) {
                const MeshVertex& vertex = letters.vertices[i];
                // Starts from the unshifted letters each time, so the shifts do not add up. The
                // copies are 30 degrees apart.
                shifted.vertices[i].position = vertex.position + shift;
                // Keeps the alpha of the vertex, so a faded letter has a faded outline.
                shifted.vertices[i].color = {color.r, color.g, color.b, vertex.color.a};
            }
            brush.DrawMesh(texture, shifted);
        }
        // The letters need their own tint again.
        brush.paint = paint;
    }
    brush.DrawMesh(texture, letters);
    return true;
}
