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
    const auto range = [corners](auto part) {
        const auto [least, most] = std::minmax({part(corners[0]), part(corners[1]), part(corners[2])});
        return Vec2{least, most};
    };
    const Vec2 x = range([](const MeshVertex& v) { return v.position.x; });
    const Vec2 y = range([](const MeshVertex& v) { return v.position.y; });
    const Vec2 u = range([](const MeshVertex& v) { return v.uv.x; });
    const Vec2 v = range([](const MeshVertex& v) { return v.uv.y; });
    const Vec2 middle{(x.x + x.y) / 2, (y.x + y.y) / 2};

    const Vec2 first = corners[1].position - corners[0].position, second = corners[2].position - corners[1].position;
    const Vec2 firstUv = corners[1].uv - corners[0].uv, secondUv = corners[2].uv - corners[1].uv;
    const float firstLength = std::hypot(first.x, first.y), secondLength = std::hypot(second.x, second.y);
    if (firstLength == 0 || secondLength == 0) return;
    const bool firstIsFlat = std::abs(first.x) / firstLength > std::abs(second.x) / secondLength;
    const Vec2 across = firstIsFlat ? first : second, up = firstIsFlat ? second : first;
    const Vec2 acrossUv = (firstIsFlat ? firstUv : secondUv) * (1 / (firstIsFlat ? firstLength : secondLength));
    const Vec2 upUv = (firstIsFlat ? secondUv : firstUv) * (1 / (firstIsFlat ? secondLength : firstLength));

    for (int i = 0; i < 3; ++i) {
        MeshVertex& corner = corners[i];
        const Vec2 away{corner.position.x > middle.x ? width : -width, corner.position.y > middle.y ? width : -width};
        corner.position = corner.position + away;
        corner.uv = corner.uv + acrossUv * (across.x > 0 ? away.x : -away.x) + upUv * (up.y > 0 ? away.y : -away.y);
        corner.uv2 = {u.x, v.x, u.y, v.y};
    }
}
}  // namespace

void MyOutline::OnEnable() {
    if (!GetNode()->Get<Graphic>()) return Log::Error("No Graphic Component !");
    Refresh();
}
void MyOutline::OnParentChanged() {
    if (ActiveAndEnabled()) OnEnable();
}
void MyOutline::OnValueChanged() {
    if (ActiveAndEnabled()) Refresh();
}

void MyOutline::Refresh() {
    auto* graphic = GetNode()->Get<Graphic>();
    if (!graphic) return;
    Used().SetColor("_OutlineColor", outlineColor);
    Used().SetFloat("_OutlineWidth", outlineWidth);
    graphic->Mark();
}

void MyOutline::ModifyMesh(MeshData& mesh) {
    // Give each triangle its own corners: shared ones would have to move in several directions.
    std::vector<MeshVertex> corners;
    for (const int index : mesh.indices) corners.push_back(mesh.vertices[index]);
    for (std::size_t i = 0; i + 3 <= corners.size(); i += 3) EnlargeTriangle(&corners[i], outlineWidth);
    mesh.vertices = std::move(corners);
    for (std::size_t i = 0; i < mesh.indices.size(); ++i) mesh.indices[i] = static_cast<int>(i);
}

// Draws the letters in the outline's colour, shifted to all sides, and then the letters themselves. First undoes the
// enlargement by ModifyMesh: otherwise the triangles would show parts of the neighbouring letters in the texture.
bool MyOutline::TryDrawMesh(Brush& brush, const TexturePtr& texture, const MeshData& mesh) {
    constexpr int kSides = 12;
    MeshData own = mesh;
    for (std::size_t i = 0; i + 3 <= own.vertices.size(); i += 3) EnlargeTriangle(&own.vertices[i], -outlineWidth);

    const float width = Used().GetFloat("_OutlineWidth");
    const Color color = Used().GetColor("_OutlineColor");
    if (width > 0) {
        // The shifted copies overlap. Each is fainter, so that together they have about the right alpha.
        const float alpha = std::clamp(color.a * brush.paint.tint.a, 0.0f, 1.0f);
        const Paint paint = std::exchange(brush.paint, Paint{{1, 1, 1, 1 - std::pow(1 - alpha, 2.0f / kSides)}, 0, 1});
        MeshData shifted = own;
        for (int side = 0; side < kSides; ++side) {
            const float angle = static_cast<float>(side) * 2 * std::numbers::pi_v<float> / kSides;
            const Vec2 shift{std::cos(angle) * width, std::sin(angle) * width};
            for (std::size_t i = 0; i < own.vertices.size(); ++i) {
                const MeshVertex& vertex = own.vertices[i];
                shifted.vertices[i].position = vertex.position + shift;
                shifted.vertices[i].color = {color.r, color.g, color.b, vertex.color.a};
            }
            brush.Mesh(texture, shifted);
        }
        brush.paint = paint;
    }
    brush.Mesh(texture, own);
    return true;
}
