// What a graphic draws with. Boxes and points are in the graphic's own units, with its pivot at (0, 0). Upright
// pictures are drawn as plain copies, rotated ones as triangles.
#pragma once

#include <span>
#include <vector>

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"

class Brush;

// A corner of a graphic's triangles. `uv2` is not drawn: a MeshChanger may keep something in it.
struct MeshVertex {
    Vec2 place;  // units, from the pivot
    Color color;
    Vec2 uv;  // 0 to 1 over the texture
    std::array<float, 4> uv2{};
};

struct MeshData {
    std::vector<MeshVertex> vertices;
    std::vector<int> indices;  // three per triangle
    void Clear();
    int Add(Vec2 place, Color color = {}, Vec2 uv = {});  // the new vertex's index
    void AddTriangle(int a, int b, int c);
    // `uv` is the part of the texture that fills the box: 0 to 1, y down from the top.
    void AddBox(const Box& box, Color color = {}, const Box& uv = {0, 0, 1, 1});
    // Adds a soft edge of this width, as triangles have hard ones. `corners`: the vertices along the shape's outline.
    void AddRim(std::span<const int> corners, float width);
};

// A component on a graphic's node that may change the graphic's triangles each time they are built.
class MeshChanger {
public:
    virtual ~MeshChanger() = default;
    virtual void ChangeMesh(MeshData& mesh) = 0;
    // May draw the changed mesh itself, for example several times. Returns false to have it drawn as usual.
    virtual bool DrawMesh(Brush&, const TexturePtr&, const MeshData&) { return false; }
};

class Brush {
public:
    // `toPixels` converts the graphic's units to pixels of the target, y down.
    Brush(Painter& painter, const Affine& toPixels, const Paint& paint);

    MeshChanger* changer = nullptr;  // the one on the graphic's node
    Paint paint;                     // for all that is drawn next; includes the fading by groups and buttons

    void Picture(const TexturePtr& texture, const Box& source, const Box& target);
    void Fill(const Box& target, Color color = {});
    // A convex shape with soft edges. Its corners may run clockwise or counter-clockwise.
    void Polygon(std::span<const Vec2> corners, Color color = {});
    void Mesh(const TexturePtr& texture, const MeshData& mesh);
    // Draws a graphic's own triangles. The changer may change them first, and may draw them itself.
    void Shape(const TexturePtr& texture, MeshData& mesh);
    void Changed(const TexturePtr& texture, const MeshData& mesh);  // like Shape, for a mesh that is already changed
    void Line(TextRun run, Vec2 baseline);  // in the run's own colour; of the tint only the alpha applies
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
