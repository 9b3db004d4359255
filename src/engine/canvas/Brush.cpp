/*
 * Converts shapes from a graphic's units to pixels and passes them to the painter. Upright
 * pictures and fills go there as boxes, others as triangles or polygons. Fills, polygons and text
 * get their tint, grey and glow here, while pictures and meshes hand `paint` on to the painter.
 * The buffers for converted points are static and shared by all brushes, so only one thread may
 * draw at a time.
 */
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

int MeshData::AddVertex(Vec2 position, Color color, Vec2 uv) {
    vertices.push_back({position, color, uv, {}});
    return static_cast<int>(vertices.size()) - 1;
}

void MeshData::AddTriangle(int a, int b, int c) { indices.insert(indices.end(), {a, b, c}); }

// The corners go clockwise from the bottom left. The box's y points up but the texture's points
// down, so the bottom corners get uv.Top(): 1 for the whole texture.
void MeshData::AddBox(const Box& box, Color color, const Box& uv) {
    const int first = AddVertex({box.x, box.y}, color, {uv.x, uv.Top()});
    AddVertex({box.x, box.Top()}, color, {uv.x, uv.y});
    AddVertex({box.Right(), box.Top()}, color, {uv.Right(), uv.y});
    AddVertex({box.Right(), box.y}, color, {uv.Right(), uv.Top()});
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first + 2, first + 3, first);
}

// Surrounds the outline with triangles that fade from each corner's colour to alpha 0. The shape
// itself keeps its size, and the edge lies outside of it. Each corner adds two vertices and three
// triangles.
void MeshData::AddSoftEdge(std::span<const int> corners, float width) {
    const int count = static_cast<int>(corners.size());
    if (count < 3) return;
    float area = 0;  // its sign tells whether the corners run clockwise
    for (int i = 0; i < count; ++i) {
        const Vec2 a = vertices[corners[i]].position, b = vertices[corners[(i + 1) % count]].position;
        area += a.x * b.y - b.x * a.y;
    }
    // With y up, the sum is positive for counter-clockwise corners: (0, 0), (1, 0), (1, 1) give 1.
    // The first edge's offset is then (0, -width), which points out of the shape. Clockwise
    // corners need the opposite sign.
    const float signedWidth = area > 0 ? width : -width;
    const auto outwardOffset = [signedWidth](Vec2 from, Vec2 to) {
        const Vec2 edge = to - from;
        const float length = std::hypot(edge.x, edge.y);
        // Two corners in the same place have no direction, and dividing by their distance would
        // give invalid positions.
        return length == 0 ? Vec2{} : Vec2{edge.y, -edge.x} * (signedWidth / length);
    };
    const int first = static_cast<int>(vertices.size());
    for (int i = 0; i < count; ++i) {
        // A copy, not a reference: push_back below may move the vertices.
        MeshVertex outer = vertices[corners[i]];
        outer.color.a = 0;
        const Vec2 corner = outer.position;
        const Vec2 before = vertices[corners[(i + count - 1) % count]].position;
        const Vec2 after = vertices[corners[(i + 1) % count]].position;
        // Two outer points for each corner, so that sharp corners are soft, too.
        for (const Vec2 offset : {outwardOffset(before, corner), outwardOffset(corner, after)}) {
            outer.position = corner + offset;
            vertices.push_back(outer);
        }
    }
    for (int i = 0; i < count; ++i) {
        const int next = (i + 1) % count, outerIndex = first + 2 * i, nextOuterIndex = first + 2 * next;
        // The first triangle fills the gap at the corner between its two outer points, the other
        // two the strip along the edge to the next corner. For a box with `first` = 4, corner 3
        // has the outer points 10 and 11, and its strip ends at point 4 of corner 0.
        AddTriangle(corners[i], outerIndex, outerIndex + 1);
        AddTriangle(corners[i], outerIndex + 1, nextOuterIndex);
        AddTriangle(nextOuterIndex, corners[next], corners[i]);
    }
}

// `scale_` is the length in pixels of one unit along x. The check for an upright graphic is exact,
// so even a quarter turn is drawn as triangles.
Brush::Brush(Painter& painter, const Affine& toPixels, const Paint& paint)
    : paint(paint),
      painter_(painter),
      toPixels_(toPixels),
      scale_(std::hypot(toPixels.a, toPixels.b)),
      isAxisAligned_(toPixels.b == 0 && toPixels.c == 0) {}

// Only for upright graphics. Pixels count downwards, so the box starts at its top: with a = 2, d =
// -2 and no offset, a box of 10 by 5 at (0, 0) becomes one of 20 by 10 at (0, -10). Mirroring
// makes the width or height negative.
Box Brush::ToPixels(const Box& box) const {
    const Vec2 corner = toPixels_({box.x, box.Top()});
    return {corner.x, corner.y, toPixels_.a * box.width, -toPixels_.d * box.height};
}

Color Brush::ApplyGreyAndGlow(Color color) const {
    const float luminance = color.r * 0.299f + color.g * 0.587f + color.b * 0.114f;
    const auto mix = [&](float channel) {
        channel += (luminance - channel) * paint.grey;
        return channel + (1 - channel) * paint.glow;
    };
    return {mix(color.r), mix(color.g), mix(color.b), color.a};
}

void Brush::DrawPicture(const TexturePtr& texture, const Box& source, const Box& target) {
    if (!texture) return;
    if (isAxisAligned_) return painter_.DrawPicture(texture, source, ToPixels(target), paint);
    MeshData mesh;
    mesh.AddBox(target, {}, texture->PixelsToUv(source));
    // Vertices 0 to 3 are the corners that AddBox has just added to the empty mesh, in order along
    // the outline. The width is one pixel, in units.
    mesh.AddSoftEdge(std::array{0, 1, 2, 3}, 1 / scale_);
    DrawMesh(texture, mesh);
}

void Brush::Fill(const Box& target, Color color) {
    if (isAxisAligned_) {
        const Color tint = paint.tint;
        color = {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a};
        Box box = ToPixels(target);
        // A mirrored graphic gives a negative size. The same area is described from its other
        // side: x = 10 with width -4 becomes x = 6 with width 4.
        if (box.width < 0) box = {box.x + box.width, box.y, -box.width, box.height};
        if (box.height < 0) box = {box.x, box.y + box.height, box.width, -box.height};
        return painter_.Fill(box, ApplyGreyAndGlow(color));
    }
    // Half a pixel larger on each side: the soft edge then lies around the box, not in it.
    const float halfPixel = 0.5f / scale_;
    const float left = target.x - halfPixel, right = target.Right() + halfPixel, bottom = target.y - halfPixel,
                top = target.Top() + halfPixel;
    // The colour is passed on unchanged, because DrawPolygon applies tint, grey and glow itself.
    DrawPolygon(std::array{Vec2{left, bottom}, Vec2{left, top}, Vec2{right, top}, Vec2{right, bottom}}, color);
}

void Brush::DrawPolygon(std::span<const Vec2> corners, Color color) {
    static std::vector<Vec2> pixels;
    pixels.clear();
    for (const Vec2 corner : corners) pixels.push_back(toPixels_(corner));
    const Color tint = paint.tint;
    painter_.DrawPolygon(pixels,
                         ApplyGreyAndGlow({color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a}));
}

void Brush::DrawMesh(const TexturePtr& texture, const MeshData& mesh) {
    if (mesh.indices.empty()) return;
    auto& vertices = ClearedVertexBuffer();
    // Keeps the order of the vertices, so the mesh's indices fit the converted ones, too.
    for (const MeshVertex& vertex : mesh.vertices)
        vertices.push_back({toPixels_(vertex.position), vertex.color, vertex.uv});
    painter_.DrawTriangles(texture, vertices, mesh.indices, paint);
}

// Changes the caller's mesh. To draw the same mesh again, use DrawModifiedMesh, or the modifier
// would change it twice.
void Brush::DrawMeshWithModifier(const TexturePtr& texture, MeshData& mesh) {
    if (meshModifier) meshModifier->ModifyMesh(mesh);
    DrawModifiedMesh(texture, mesh);
}

// A modifier that draws the mesh itself should do so through DrawMesh: this method would call its
// TryDrawMesh again.
void Brush::DrawModifiedMesh(const TexturePtr& texture, const MeshData& mesh) {
    if (!meshModifier || !meshModifier->TryDrawMesh(*this, texture, mesh)) DrawMesh(texture, mesh);
}

void Brush::DrawTextLine(TextRun run, Vec2 baseline) {
    run.color = ApplyGreyAndGlow(run.color);
    run.color.a *= paint.tint.a;
    run.outline = ApplyGreyAndGlow(run.outline);
    run.outline.a *= paint.tint.a;
    // Upright, not mirrored and equally scaled in both directions: such text needs its position
    // and scale only.
    if (isAxisAligned_ && toPixels_.a > 0 && toPixels_.a == -toPixels_.d) {
        return painter_.DrawTextRun(run, toPixels_(baseline), scale_, nullptr);
    }
    // Without a scale, `upright` below would have no inverse.
    if (scale_ == 0) return;
    const Affine upright{scale_, 0, 0, -scale_, 0, 0};
    // The text is placed as if upright, and this transform undoes that placement and applies the
    // real one. With a scale of 2, the baseline (3, 4) is passed as (6, -8), and the transform
    // takes it to where `toPixels_` puts (3, 4).
    const Affine transform = toPixels_ * upright.Inverse();
    painter_.DrawTextRun(run, upright(baseline), scale_, &transform);
}
