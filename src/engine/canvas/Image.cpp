/*
 * Draws sprites, plain boxes and textures, whole or partly filled. ComputePieces fits the sprite
 * into the rectangle, splits it at its slices and clips the pieces to the filled part; Draw and
 * IsTouchableAt both use it, so touches match the picture on screen for straight fills. Draw sends
 * the pieces straight to the brush where it can and otherwise builds a mesh, while a partial round
 * fill has its own triangles. Units run upwards and texture pixels downwards, so vertical
 * positions are flipped between them.
 */
#include "engine/canvas/Image.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/canvas/Brush.h"

namespace {
constexpr float kMinTouchableAlpha = 0.1f;  // alpha below which a touch falls through

// Clips `target` to the box `clip`, and `source` in proportion. Returns false when nothing is left.
bool ClipPiece(Box& target, Box& source, const Box& clip) {
    const float left = std::max(target.x, clip.x), right = std::min(target.Right(), clip.Right());
    const float bottom = std::max(target.y, clip.y), top = std::min(target.Top(), clip.Top());
    // Also keeps empty targets away from the divisions below.
    if (left >= right || bottom >= top) return false;
    const float scaleX = source.width / target.width, scaleY = source.height / target.height;
    // Uses the old `target`, so it has to come before the next assignment. If a target from 0 to
    // 100 shows pixels 0 to 200 and the clip starts at 50, pixels 100 to 200 remain.
    source = {source.x + (left - target.x) * scaleX, source.y + (target.Top() - top) * scaleY, (right - left) * scaleX,
              (top - bottom) * scaleY};
    target = {left, bottom, right - left, top - bottom};
    return true;
}

// The vertices along the outline of `count` boxes that lie row by row from the top. In the mesh each box has four
// vertices: clockwise from its bottom-left corner.
std::vector<int> OutlineVertexIndices(int count, int columns) {
    // The boxes have to form a complete grid. Each loop walks one side, clockwise from the top
    // left: a single box gives 1, 2, 3, 0, and three by three boxes give 1, 5, 9, 10, 22, 34, 35,
    // 31, 27, 24, 12, 0.
    std::vector<int> corners;
    for (int i = 0; i < columns; ++i) corners.push_back(i * 4 + 1);
    for (int i = columns - 1; i < count; i += columns) corners.push_back(i * 4 + 2);
    for (int i = count - 1; i >= count - columns; --i) corners.push_back(i * 4 + 3);
    for (int i = count - columns; i >= 0; i -= columns) corners.push_back(i * 4);
    return corners;
}
}  // namespace

void Image::SetNativeSize() {
    if (!sprite.Get()) return;
    Rect()->SetWidth(sprite.Get()->size.x);
    Rect()->SetHeight(sprite.Get()->size.y);
}

Box Image::FittedBox() const {
    Box box = Rect()->LocalBox();
    if (keepAspect && sprite.Get() && sprite.Get()->size.x > 0 && sprite.Get()->size.y > 0) {
        const Vec2 size = sprite.Get()->size;
        // The tighter direction decides: a sprite of 50 by 50 in a box of 200 by 100 is scaled by
        // 2 and gets a margin of 50 on the left and right.
        const float scale = std::min(box.width / size.x, box.height / size.y);
        const Vec2 shown = size * scale;
        box = {box.x + (box.width - shown.x) / 2, box.y + (box.height - shown.y) / 2, shown.x, shown.y};
    }
    return box;
}

// The part of this box that `fill` shows. AddRadialFill handles FillFrom::Round.
Box Image::FilledPartOf(Box box) const {
    const float fraction = std::clamp(fill.Get(), 0.0f, 1.0f);
    // The start moves by the hidden part of the full width, so this comes before the width is
    // reduced: at 0.3 a box of width 100 starts at 70 and is 30 wide.
    if (fillFrom == FillFrom::Right) box.x += box.width * (1 - fraction);
    if (fillFrom == FillFrom::Top) box.y += box.height * (1 - fraction);
    if (fillFrom == FillFrom::Left || fillFrom == FillFrom::Right) box.width *= fraction;
    if (fillFrom == FillFrom::Bottom || fillFrom == FillFrom::Top) box.height *= fraction;
    return box;
}

// Needs a sprite. Pieces are stored row by row from the top, which OutlineVertexIndices relies on.
// Clipping drops whole rows or columns, so the rest is still a grid.
int Image::ComputePieces(std::array<Piece, 9>& pieces) const {
    const Sprite& picture = *sprite.Get();
    const Box fullBox = FittedBox(), filledBox = FilledPartOf(fullBox);
    int count = 0;
    const auto addPiece = [&](Box target, Box source) {
        // Drops the empty pieces that arise where a slice is 0 or the corners use up the whole
        // box.
        if (target.width > 0 && target.height > 0 && ClipPiece(target, source, filledBox)) {
            pieces[count++] = {target, source};
        }
    };
    const Insets slice = picture.slice;
    if (slice == Insets{}) {
        addPiece(fullBox, picture.source);
        return count;
    }
    // Corners keep their size, unless the box is smaller than they are.
    const float shrink = std::min({1.0f, fullBox.width / std::max(slice.left + slice.right, 1.0f),
                                   fullBox.height / std::max(slice.top + slice.bottom, 1.0f)});
    // Slices are in units, so they are converted for the texture. They are not shrunk there: with
    // left and right slices of 20 in a box of width 30, each corner is drawn 15 wide but still
    // shows its full 20 units of picture.
    const float pixelsPerUnit = picture.pixelsPerUnit;
    const Box source = picture.source;
    const float x[] = {fullBox.x, fullBox.x + slice.left * shrink, fullBox.Right() - slice.right * shrink,
                       fullBox.Right()};
    // Runs from the top down, like `v` below, so that equal indices mean the same edge of the
    // picture.
    const float y[] = {fullBox.Top(), fullBox.Top() - slice.top * shrink, fullBox.y + slice.bottom * shrink, fullBox.y};
    const float u[] = {source.x, source.x + slice.left * pixelsPerUnit, source.Right() - slice.right * pixelsPerUnit,
                       source.Right()};
    const float v[] = {source.y, source.y + slice.top * pixelsPerUnit, source.Top() - slice.bottom * pixelsPerUnit,
                       source.Top()};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            addPiece({x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]},
                     {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]});
        }
    }
    return count;
}

// Adds the part of the picture that lies clockwise between the top and the angle of `fill`.
void Image::AddRadialFill(MeshData& mesh) const {
    const Box box = FittedBox();
    const Sprite* picture = sprite.Get().get();
    const Box uv = picture && picture->texture ? picture->texture->PixelsToUv(picture->source) : Box{0, 0, 1, 1};
    const auto addVertex = [&](float x, float y) {  // 0 to 1 over the box, y up
        return mesh.AddVertex({box.x + box.width * x, box.y + box.height * y}, {},
                              {uv.x + uv.width * x, uv.y + uv.height * (1 - y)});
    };
    const float endAngle = std::clamp(fill.Get(), 0.0f, 1.0f) * 360;
    const int middle = addVertex(0.5f, 0.5f);
    int previous = addVertex(0.5f, 1);
    // The first four stops are the box's corners, where the outline bends. The last triangle ends
    // at the fill's angle: a fill of 0.5 gives triangles up to 45, 135 and 180 degrees.
    const float stops[] = {45, 135, 225, 315, 360};
    for (const float stop : stops) {
        const float angle = std::min(stop, endAngle) * 3.14159265f / 180;
        const float directionX = std::sin(angle), directionY = std::cos(angle);
        // Stretches the direction until it meets the edge of the unit square. At 45 degrees both
        // parts are 0.707, so the reach is 0.707 and the vertex lands on the corner (1, 1).
        const float reach = 0.5f / std::max(std::abs(directionX), std::abs(directionY));
        const int next = addVertex(0.5f + directionX * reach, 0.5f + directionY * reach);
        mesh.AddTriangle(middle, previous, next);
        previous = next;
        if (endAngle <= stop) break;
    }
}

void Image::Draw(Brush& brush) {
    if (fill <= 0) return;
    const Sprite* picture = sprite.Get().get();
    const TexturePtr texture = picture ? picture->texture : nullptr;
    // A sprite without a texture draws nothing, not a plain box.
    if (picture && !texture) return;
    // A full circle takes the normal path below. A partial one shows the sprite stretched as a
    // whole, without regard to its slices.
    if (fillFrom == FillFrom::Round && fill < 1) {
        MeshData mesh;
        AddRadialFill(mesh);
        std::vector<int> corners(mesh.vertices.size());
        // AddRadialFill adds the middle, the top and then the edge clockwise, so the vertices are
        // already in outline order.
        std::iota(corners.begin(), corners.end(), 0);
        mesh.AddSoftEdge(corners, 1 / brush.PixelsPerUnit());
        return brush.DrawMeshWithModifier(texture, mesh);
    }

    std::array<Piece, 9> pieces;
    int count = 1;
    if (picture) {
        count = ComputePieces(pieces);
    } else {
        pieces[0] = {FilledPartOf(FittedBox()), {}};
    }
    // A rotated picture, or any graphic under a mesh modifier, needs the mesh below.
    if (!brush.meshModifier && (brush.IsAxisAligned() || !picture)) {
        for (int i = 0; i < count; ++i) {
            const Piece& piece = pieces[i];
            picture ? brush.DrawPicture(texture, piece.source, piece.target) : brush.Fill(piece.target);
        }
        return;
    }
    MeshData mesh;
    for (int i = 0; i < count; ++i) {
        mesh.AddBox(pieces[i].target, {}, texture ? texture->PixelsToUv(pieces[i].source) : Box{0, 0, 1, 1});
    }
    if (!brush.meshModifier && count > 0) {
        // Boxes of one row share the same bottom edge, computed from the same numbers, so
        // comparing for equality finds the number of columns even after clipping.
        const auto inFirstRow = [&](const Piece& piece) { return piece.target.y == pieces[0].target.y; };
        const auto columns = std::count_if(pieces.begin(), pieces.begin() + count, inFirstRow);
        mesh.AddSoftEdge(OutlineVertexIndices(count, static_cast<int>(columns)), 1 / brush.PixelsPerUnit());
    }
    brush.DrawMeshWithModifier(texture, mesh);
}

bool Image::IsTouchableAt(Vec2 localPoint) const {
    if (!clearCorners || !sprite.Get() || !sprite.Get()->texture) return true;
    std::array<Piece, 9> pieces;
    const int count = ComputePieces(pieces);
    for (int i = 0; i < count; ++i) {
        const Box &target = pieces[i].target, &source = pieces[i].source;
        if (!target.Contains(localPoint)) continue;
        // Maps the touch to a pixel of the texture: a quarter of the way across a piece that shows
        // pixels 0 to 200 is pixel 50.
        const float x = source.x + (localPoint.x - target.x) / target.width * source.width;
        const float y = source.y + (target.Top() - localPoint.y) / target.height * source.height;
        return sprite.Get()->texture->AlphaAt(static_cast<int>(x), static_cast<int>(y)) >= kMinTouchableAlpha;
    }
    // Outside of all pieces lie the margins of keepAspect and the part that a straight fill hides.
    return false;
}

void RawImage::Draw(Brush& brush) {
    const TexturePtr& picture = texture;
    if (!picture) return;
    const Box box = Rect()->LocalBox();
    // The bottom quarter, {0, 0, 1, 0.25}, starts at 0.75 when counted from the top.
    const Box shown{part->x, 1 - part->Top(), part->width, part->height};  // y down, as in the texture
    if (brush.meshModifier) {
        MeshData mesh;
        mesh.AddBox(box, {}, shown);
        return brush.DrawMeshWithModifier(picture, mesh);
    }
    // DrawPicture takes pixels, whereas the mesh above takes parts from 0 to 1.
    const auto width = static_cast<float>(picture->width), height = static_cast<float>(picture->height);
    brush.DrawPicture(picture, {shown.x * width, shown.y * height, shown.width * width, shown.height * height}, box);
}

// The header declares these as extern, so the program would not link without them.
template class Field<Image>;
template class FieldList<Image>;
