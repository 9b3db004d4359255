#include "engine/canvas/Brush.h"

#include <cmath>

namespace {
// One buffer for all meshes: the painter needs the vertices only during its call.
std::vector<Vertex>& ClearedVertexBuffer() {
    static std::vector<Vertex> buffer;
    buffer.clear();
    return buffer;
}
}  // namespace

void MeshData::Clear() {
    vertices.clear();
    indices.clear();
}

int MeshData::Add(Vec2 place, Color color, Vec2 uv) {
    vertices.push_back({place, color, uv, {}});
    return static_cast<int>(vertices.size()) - 1;
}

void MeshData::AddTriangle(int a, int b, int c) { indices.insert(indices.end(), {a, b, c}); }

void MeshData::AddBox(const Box& box, Color color, const Box& uv) {
    const int first = Add({box.x, box.y}, color, {uv.x, uv.Top()});
    Add({box.x, box.Top()}, color, {uv.x, uv.y});
    Add({box.Right(), box.Top()}, color, {uv.Right(), uv.y});
    Add({box.Right(), box.y}, color, {uv.Right(), uv.Top()});
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first + 2, first + 3, first);
}

void MeshData::AddSoftEdge(std::span<const int> corners, float width) {
    const int count = static_cast<int>(corners.size());
    if (count < 3) return;
    float area = 0;  // its sign tells whether the corners run clockwise
    for (int i = 0; i < count; ++i) {
        const Vec2 a = vertices[corners[i]].position, b = vertices[corners[(i + 1) % count]].position;
        area += a.x * b.y - b.x * a.y;
    }
    const float side = area > 0 ? width : -width;
    const auto outward = [side](Vec2 from, Vec2 to) {
        const Vec2 along = to - from;
        const float length = std::hypot(along.x, along.y);
        return length == 0 ? Vec2{} : Vec2{along.y, -along.x} * (side / length);
    };
    const int first = static_cast<int>(vertices.size());
    for (int i = 0; i < count; ++i) {
        MeshVertex outer = vertices[corners[i]];
        outer.color.a = 0;
        const Vec2 corner = outer.position;
        const Vec2 before = vertices[corners[(i + count - 1) % count]].position;
        const Vec2 after = vertices[corners[(i + 1) % count]].position;
        // Two outer points for each corner, so that sharp corners are soft, too.
        for (const Vec2 out : {outward(before, corner), outward(corner, after)}) {
            outer.position = corner + out;
            vertices.push_back(outer);
        }
    }
    for (int i = 0; i < count; ++i) {
        const int next = (i + 1) % count, here = first + 2 * i, there = first + 2 * next;
        AddTriangle(corners[i], here, here + 1);
        AddTriangle(corners[i], here + 1, there);
        AddTriangle(there, corners[next], corners[i]);
    }
}

Brush::Brush(Painter& painter, const Affine& toPixels, const Paint& paint)
    : paint(paint),
      painter_(painter),
      matrix_(toPixels),
      scale_(std::hypot(toPixels.a, toPixels.b)),
      upright_(toPixels.b == 0 && toPixels.c == 0) {}

Box Brush::Pixels(const Box& box) const {
    const Vec2 corner = matrix_({box.x, box.Top()});
    return {corner.x, corner.y, matrix_.a * box.width, -matrix_.d * box.height};
}

Color Brush::ApplyGreyAndGlow(Color color) const {
    const float light = color.r * 0.299f + color.g * 0.587f + color.b * 0.114f;
    const auto mix = [&](float part) {
        part += (light - part) * paint.grey;
        return part + (1 - part) * paint.glow;
    };
    return {mix(color.r), mix(color.g), mix(color.b), color.a};
}

void Brush::Picture(const TexturePtr& texture, const Box& source, const Box& target) {
    if (!texture) return;
    if (upright_) return painter_.Copy(texture, source, Pixels(target), paint);
    MeshData mesh;
    mesh.AddBox(target, {}, texture->Uv(source));
    mesh.AddSoftEdge(std::array{0, 1, 2, 3}, 1 / scale_);
    Mesh(texture, mesh);
}

void Brush::Fill(const Box& target, Color color) {
    if (upright_) {
        const Color tint = paint.tint;
        color = {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a};
        Box box = Pixels(target);
        if (box.width < 0) box = {box.x + box.width, box.y, -box.width, box.height};
        if (box.height < 0) box = {box.x, box.y + box.height, box.width, -box.height};
        return painter_.Fill(box, ApplyGreyAndGlow(color));
    }
    // Half a pixel larger on each side: the soft edge then lies around the box, not in it.
    const float half = 0.5f / scale_;
    const float left = target.x - half, right = target.Right() + half, low = target.y - half, top = target.Top() + half;
    Polygon(std::array{Vec2{left, low}, Vec2{left, top}, Vec2{right, top}, Vec2{right, low}}, color);
}

void Brush::Polygon(std::span<const Vec2> corners, Color color) {
    static std::vector<Vec2> pixels;
    pixels.clear();
    for (const Vec2 corner : corners) pixels.push_back(matrix_(corner));
    const Color tint = paint.tint;
    painter_.Polygon(pixels,
                     ApplyGreyAndGlow({color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a}));
}

void Brush::Mesh(const TexturePtr& texture, const MeshData& mesh) {
    if (mesh.indices.empty()) return;
    auto& vertices = ClearedVertexBuffer();
    for (const MeshVertex& vertex : mesh.vertices)
        vertices.push_back({matrix_(vertex.position), vertex.color, vertex.uv});
    painter_.Triangles(texture, vertices, mesh.indices, paint);
}

void Brush::ModifyAndDrawMesh(const TexturePtr& texture, MeshData& mesh) {
    if (meshModifier) meshModifier->ModifyMesh(mesh);
    DrawModifiedMesh(texture, mesh);
}

void Brush::DrawModifiedMesh(const TexturePtr& texture, const MeshData& mesh) {
    if (!meshModifier || !meshModifier->TryDrawMesh(*this, texture, mesh)) Mesh(texture, mesh);
}

void Brush::Line(TextRun run, Vec2 baseline) {
    run.color = ApplyGreyAndGlow(run.color);
    run.color.a *= paint.tint.a;
    run.outline = ApplyGreyAndGlow(run.outline);
    run.outline.a *= paint.tint.a;
    if (upright_ && matrix_.a > 0 && matrix_.a == -matrix_.d) {
        return painter_.Text(run, matrix_(baseline), scale_, nullptr);
    }
    if (scale_ == 0) return;
    const Affine upright{scale_, 0, 0, -scale_, 0, 0};
    const Affine turn = matrix_ * upright.Inverse();
    painter_.Text(run, upright(baseline), scale_, &turn);
}
