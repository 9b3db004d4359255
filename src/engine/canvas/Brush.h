// What a graphic draws with: boxes and points in its own units around its pivot. Upright pictures become plain copies,
// turned ones triangles.
#pragma once

#include <span>
#include <vector>

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"

class Brush;

// A corner of a graphic's triangles. The second coordinates are for those who change meshes.
struct MeshVertex {
    Vec2 place;  // units, around the pivot
    Color color;
    Vec2 uv;  // 0 to 1 over the texture
    std::array<float, 4> uv2{};
};

struct MeshData {
    std::vector<MeshVertex> vertices;
    std::vector<int> indices;  // three a triangle
    void Clear();
    int Add(Vec2 place, Color color = {}, Vec2 uv = {});  // the new vertex's index
    void AddTriangle(int a, int b, int c);
    // `uv` counts down from the picture's top.
    void AddBox(const Box& box, Color color = {}, const Box& uv = {0, 0, 1, 1});
    // A soft edge of this width around corners that go round the shape: mesh edges are hard.
    void AddRim(std::span<const int> corners, float width);
};

// A component beside a graphic that may change its triangles each time they are made.
class MeshChanger {
public:
    virtual ~MeshChanger() = default;
    virtual void ChangeMesh(MeshData& mesh) = 0;
    // Draws the changed mesh itself, for example more than once; false leaves it to the graphic.
    virtual bool DrawMesh(Brush&, const TexturePtr&, const MeshData&) { return false; }
};

class Brush {
public:
    // `toPixels` turns the graphic's units into pixels of the target, y down.
    Brush(Painter& painter, const Affine& toPixels, const Paint& paint);

    MeshChanger* changer = nullptr;  // beside the graphic
    Paint paint;                     // tint, grey and glow of all that follows, with the alpha of the groups above

    void Picture(const TexturePtr& texture, const Box& source, const Box& target);
    void Fill(const Box& target, Color color = {});
    // Convex, with soft edges; its corners may go either way round.
    void Polygon(std::span<const Vec2> corners, Color color = {});
    void Mesh(const TexturePtr& texture, const MeshData& mesh);
    // A graphic's own triangles: whoever stands beside it may change them, and draw them in its own way.
    void Shape(const TexturePtr& texture, MeshData& mesh);
    void Changed(const TexturePtr& texture, const MeshData& mesh);  // the same for a mesh that was changed already
    void Line(TextRun run, Vec2 baseline);  // the run has its own colour; the tint's alpha fades it
    TexturePtr Letters(const TextRun& run, float& ascent) { return painter_.Letters(run, scale_, ascent); }

    bool Upright() const { return upright_; }
    float PixelsPerUnit() const { return scale_; }

private:
    Color Painted(Color color) const;
    Box Pixels(const Box& box) const;

    Painter& painter_;
    Affine matrix_;
    float scale_;
    bool upright_;
};
