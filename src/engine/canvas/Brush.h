// Draws what a graphic consists of: pictures, shapes and text. Boxes and points are in the graphic's own units, with
// its pivot at (0, 0). Upright pictures are drawn as plain copies, rotated ones as triangles.
#pragma once

#include <span>
#include <vector>

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"

class Brush;

// A corner of a graphic's triangles. `uv2` is not drawn: a MeshModifier may store its own data there.
struct MeshVertex {
    Vec2 position;  // units, from the pivot
    Color color;
    Vec2 uv;  // 0 to 1 over the texture
    std::array<float, 4> uv2{};
};

struct MeshData {
    std::vector<MeshVertex> vertices;
    std::vector<int> indices;  // three per triangle
    void Clear();
    int AddVertex(Vec2 position, Color color = {}, Vec2 uv = {});  // returns the new vertex's index
    void AddTriangle(int a, int b, int c);
    // `uv` is the part of the texture that fills the box: 0 to 1, y down from the top.
    void AddBox(const Box& box, Color color = {}, const Box& uv = {0, 0, 1, 1});
    // Adds a soft edge of this width, as triangles have hard ones. `corners`: the vertices along the shape's outline.
    void AddSoftEdge(std::span<const int> corners, float width);
};

// A component on a graphic's node that may change the graphic's triangles each time they are built.
class MeshModifier {
public:
    virtual ~MeshModifier() = default;
    virtual void ModifyMesh(MeshData& mesh) = 0;
    // May draw the changed mesh itself, for example several times. Returns false to have it drawn as usual.
    virtual bool TryDrawMesh(Brush&, const TexturePtr&, const MeshData&) { return false; }
};

class Brush {
public:
    // `toPixels` converts the graphic's units to pixels of the target, y down.
    Brush(Painter& painter, const Affine& toPixels, const Paint& paint);

    MeshModifier* meshModifier = nullptr;  // a component on the graphic's node, or null
    Paint paint;  // applies to all that is drawn next; includes the alpha of groups and buttons

    void DrawPicture(const TexturePtr& texture, const Box& source, const Box& target);
    void Fill(const Box& target, Color color = {});
    // A convex shape with soft edges. Its corners may run clockwise or counter-clockwise.
    void DrawPolygon(std::span<const Vec2> corners, Color color = {});
    void DrawMesh(const TexturePtr& texture, const MeshData& mesh);
    // Draws a graphic's own triangles. `meshModifier` may change them first, and may draw them itself.
    void DrawMeshWithModifier(const TexturePtr& texture, MeshData& mesh);
    // Like DrawMeshWithModifier, for a mesh that ModifyMesh has already changed.
    void DrawModifiedMesh(const TexturePtr& texture, const MeshData& mesh);
    void DrawTextLine(TextRun run, Vec2 baseline);  // in the run's colour; only the alpha of `paint.tint` is used
    TexturePtr MakeTextTexture(const TextRun& run, float& ascent) {
        return painter_.MakeTextTexture(run, scale_, ascent);
    }

    bool IsAxisAligned() const { return isAxisAligned_; }
    float PixelsPerUnit() const { return scale_; }

private:
    Color ApplyGreyAndGlow(Color color) const;
    Box ToPixels(const Box& box) const;

    Painter& painter_;
    Affine toPixels_;
    float scale_;
    bool isAxisAligned_;
};
