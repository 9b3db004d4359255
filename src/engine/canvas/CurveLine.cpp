/*
 * Turns knots into a dense row of points and builds a textured band along them. SetKnots computes
 * each point's position, its distance from the start and its direction to the right;
 * CrossSectionAt interpolates between them, and both PointAt and BuildMesh read the line through
 * it. points_ is either empty, which means no line, or has at least nine entries. New knots end in
 * OnValueChanged, which requests a new mesh and moves the two images.
 */
#include "engine/canvas/CurveLine.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int kStepsBetweenKnots = 8;

float LengthOf(Vec2 vector) { return std::hypot(vector.x, vector.y); }
Vec2 UnitVectorOf(Vec2 vector) {
    const float length = LengthOf(vector);
    // A zero vector has no direction. This happens when a line goes from A to B and straight back
    // to A: the control points at B then coincide with B.
    return length > 0 ? vector * (1 / length) : Vec2{};
}
}  // namespace

void CurveLine::SetKnots(const std::vector<Vec2>& allKnots) {
    // Two equal knots in a row have no direction between them.
    std::vector<Vec2> knots = allKnots;
    knots.erase(std::unique(knots.begin(), knots.end()), knots.end());
    points_.clear();
    if (knots.size() > 1) points_.push_back({{knots.front(), {}}, 0});
    // At each knot the line runs parallel to the straight line between the knots before and after it. Control points
    // lie away from their knot by a third of the distance to the next one, so that uneven distances cause no loops.
    const auto directionAt = [&](std::size_t i) {
        return UnitVectorOf(knots[std::min(i + 1, knots.size() - 1)] - knots[i > 0 ? i - 1 : 0]);
    };
    for (std::size_t i = 0; i + 1 < knots.size(); ++i) {
        const Vec2 a = knots[i], d = knots[i + 1];
        const float third = LengthOf(d - a) / 3;
        const Vec2 b = a + directionAt(i) * third, c = d - directionAt(i + 1) * third;
        // Step 0 would repeat the last point of the piece before. Three knots give 1 + 2 * 8 = 17
        // points.
        for (int step = 1; step <= kStepsBetweenKnots; ++step) {
            const float t = static_cast<float>(step) / kStepsBetweenKnots, s = 1 - t;
            const Vec2 position = a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
            points_.push_back({{position, {}}, points_.back().length + LengthOf(position - points_.back().position)});
        }
    }
    // Needs the finished list, because each direction comes from the neighbours on both sides. A
    // line going up, (0, 1), gets (1, 0) as its right.
    for (std::size_t i = 0; i < points_.size(); ++i) {
        const Point &before = points_[i > 0 ? i - 1 : 0], &after = points_[std::min(i + 1, points_.size() - 1)];
        const Vec2 direction = UnitVectorOf(after.position - before.position);
        points_[i].right = {direction.y, -direction.x};
    }
    OnValueChanged();
}

CurveLine::CrossSection CurveLine::CrossSectionAt(float length) const {
    if (points_.empty()) return {};
    // The first and last points are left out of the search, so `next` exists and has a predecessor
    // for any length. With points at 0, 10 and 30, length 15 lies a quarter of the way from 10 to
    // 30, and length 40 is clamped to the end.
    const auto next = std::upper_bound(points_.begin() + 1, points_.end() - 1, length,
                                       [](float target, const Point& point) { return target < point.length; });
    const Point &from = *(next - 1), &to = *next;
    const float fraction =
        to.length > from.length ? std::clamp((length - from.length) / (to.length - from.length), 0.0f, 1.0f) : 0;
    return {from.position + (to.position - from.position) * fraction, from.right + (to.right - from.right) * fraction};
}

Vec2 CurveLine::PointAt(float fraction) const { return CrossSectionAt(fraction * Length()).position; }

void CurveLine::OnValueChanged() {
    // Comes before the check, so that a line that has lost its knots is rebuilt too.
    Invalidate();
    if (points_.empty()) return;
    if (startImage) startImage->SetLocalPosition({PointAt(startOffset).x, PointAt(startOffset).y, 0});
    if (endImage) endImage->SetLocalPosition({PointAt(endOffset).x, PointAt(endOffset).y, 0});
}

void CurveLine::BuildMesh(MeshData& mesh) {
    const Sprite* const picture = sprite.Get().get();
    texture.SetSilently(picture ? picture->texture : nullptr);
    const float totalLength = Length(), visibleStart = std::max(clip->x, 0.0f) * totalLength,
                visibleEnd = std::min(clip->y, 1.0f) * totalLength;
    if (visibleEnd <= visibleStart || thickness <= 0 || (picture && !picture->texture)) return;

    const float halfThickness = thickness / 2;
    const Box uv = picture ? picture->texture->PixelsToUv(picture->source) : Box{};
    // The sprite's width fills the thickness: at thickness 8, a sprite of 16 by 32 is 16 units
    // long. Without a sprite one tile spans the whole line.
    const float tileLength = picture ? thickness * picture->size.y / picture->size.x : totalLength;
    const float tileOffset = picture ? (offset - std::floor(offset)) * tileLength : 0;
    const float softEdge = picture ? 0 : SoftEdgeWidth();  // sprites have transparent edges of their own
    constexpr float kMaxSliceLength = 6;                   // units: longest straight piece
    const int sliceCount = std::max(1, static_cast<int>(std::ceil(tileLength / kMaxSliceLength)));

    // A moved pattern starts with a tile that begins before the line, or its start would stay
    // bare. With tiles of 16 and an offset of 2.25, tileOffset is 4 and the first tile begins at
    // -12.
    for (float begin = tileOffset > 0 ? tileOffset - tileLength : 0; begin < visibleEnd; begin += tileLength) {
        if (begin + tileLength <= visibleStart) continue;
        int previousLeft = -1;
        for (int i = 0; i <= sliceCount; ++i) {
            const float sliceFraction = static_cast<float>(i) / static_cast<float>(sliceCount);
            // Slices outside the visible part collapse onto its border. The picture position below
            // uses the clamped length, so a tile is cut off there, not squeezed.
            const float length = std::clamp(begin + sliceFraction * tileLength, visibleStart, visibleEnd);
            const CrossSection slice = CrossSectionAt(length);
            const float tileFraction = std::clamp((length - begin) / tileLength, 0.0f, 1.0f);
            // Measured from the end of the whole line, not of the visible part: with length 600
            // and fade 50, alpha is 1 up to 550 and 0.5 at 575.
            const Color tint{1, 1, 1, fade > 0 ? std::min((totalLength - length) / fade, 1.0f) : 1};
            const float v = uv.Top() - uv.height * tileFraction;
            const int left = mesh.AddVertex(slice.position - slice.right * halfThickness, tint, {uv.x, v});
            const int right = mesh.AddVertex(slice.position + slice.right * halfThickness, tint, {uv.Right(), v});
            if (softEdge > 0) {
                mesh.AddVertex(slice.position - slice.right * (halfThickness + softEdge), {1, 1, 1, 0});
                mesh.AddVertex(slice.position + slice.right * (halfThickness + softEdge), {1, 1, 1, 0});
            }
            if (previousLeft >= 0) {
                const auto connect = [&](int a, int b) {  // connects this slice with the one before
                    mesh.AddTriangle(previousLeft + a, previousLeft + b, left + b);
                    mesh.AddTriangle(left + b, left + a, previousLeft + a);
                };
                // Offsets from a slice's first vertex: 0 left, 1 right, 2 outer left, 3 outer
                // right. The outer ones have alpha 0, which makes the edge soft.
                connect(0, right - left);
                if (softEdge > 0) {
                    connect(2, 0);
                    connect(1, 3);
                }
            }
            previousLeft = left;
        }
    }
}

void CurveLine::CopyFrom(const Component& original, const CopyMap& copies) {
    MeshGraphic::CopyFrom(original, copies);
    // The points are not a Value and have to be copied separately.
    points_ = static_cast<const CurveLine&>(original).points_;
}
