#include "engine/canvas/CurveLine.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int kStepsBetweenKnots = 8;

float LengthOf(Vec2 way) { return std::hypot(way.x, way.y); }
Vec2 UnitVectorOf(Vec2 way) {
    const float length = LengthOf(way);
    return length > 0 ? way * (1 / length) : Vec2{};
}
}  // namespace

void CurveLine::SetKnots(const std::vector<Vec2>& all) {
    // Two equal knots in a row have no direction between them.
    std::vector<Vec2> knots = all;
    knots.erase(std::unique(knots.begin(), knots.end()), knots.end());
    points_.clear();
    if (knots.size() > 1) points_.push_back({{knots.front(), {}}, 0});
    // At each knot the line runs parallel to the straight line between the knots before and after it. Control points
    // lie away from their knot by a third of the distance to the next one, so that uneven distances cause no loops.
    const auto way = [&](std::size_t i) {
        return UnitVectorOf(knots[std::min(i + 1, knots.size() - 1)] - knots[i > 0 ? i - 1 : 0]);
    };
    for (std::size_t i = 0; i + 1 < knots.size(); ++i) {
        const Vec2 a = knots[i], d = knots[i + 1];
        const float third = LengthOf(d - a) / 3;
        const Vec2 b = a + way(i) * third, c = d - way(i + 1) * third;
        for (int step = 1; step <= kStepsBetweenKnots; ++step) {
            const float t = static_cast<float>(step) / kStepsBetweenKnots, s = 1 - t;
            const Vec2 place = a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
            points_.push_back({{place, {}}, points_.back().length + LengthOf(place - points_.back().place)});
        }
    }
    for (std::size_t i = 0; i < points_.size(); ++i) {
        const Point &before = points_[i > 0 ? i - 1 : 0], &after = points_[std::min(i + 1, points_.size() - 1)];
        const Vec2 along = UnitVectorOf(after.place - before.place);
        points_[i].aside = {along.y, -along.x};
    }
    OnValueChanged();
}

CurveLine::Slice CurveLine::SliceAt(float length) const {
    if (points_.empty()) return {};
    const auto next = std::upper_bound(points_.begin() + 1, points_.end() - 1, length,
                                       [](float wanted, const Point& point) { return wanted < point.length; });
    const Point &from = *(next - 1), &to = *next;
    const float part =
        to.length > from.length ? std::clamp((length - from.length) / (to.length - from.length), 0.0f, 1.0f) : 0;
    return {from.place + (to.place - from.place) * part, from.aside + (to.aside - from.aside) * part};
}

Vec2 CurveLine::At(float part) const { return SliceAt(part * Length()).place; }

void CurveLine::OnValueChanged() {
    Mark();
    if (points_.empty()) return;
    if (startImage) startImage->SetLocalPosition({At(startOffset).x, At(startOffset).y, 0});
    if (endImage) endImage->SetLocalPosition({At(endOffset).x, At(endOffset).y, 0});
}

void CurveLine::Build(MeshData& mesh) {
    const Sprite* const picture = sprite.Get().get();
    texture.SetSilently(picture ? picture->texture : nullptr);
    const float all = Length(), first = std::max(clip->x, 0.0f) * all, last = std::min(clip->y, 1.0f) * all;
    if (last <= first || thickness <= 0 || (picture && !picture->texture)) return;

    const float half = thickness / 2;
    const Box uv = picture ? picture->texture->Uv(picture->source) : Box{};
    const float tile = picture ? thickness * picture->size.y / picture->size.x : all;
    const float run = picture ? (offset - std::floor(offset)) * tile : 0;
    const float rim = picture ? 0 : SoftEdgeWidth();  // sprites have transparent edges of their own
    constexpr float kMaxSliceLength = 6;              // units: longest straight piece
    const int slices = std::max(1, static_cast<int>(std::ceil(tile / kMaxSliceLength)));

    for (float begin = run > 0 ? run - tile : 0; begin < last; begin += tile) {
        if (begin + tile <= first) continue;
        int before = -1;
        for (int i = 0; i <= slices; ++i) {
            const float along = static_cast<float>(i) / static_cast<float>(slices);
            const float length = std::clamp(begin + along * tile, first, last);
            const Slice slice = SliceAt(length);
            const float part = std::clamp((length - begin) / tile, 0.0f, 1.0f);
            const Color tint{1, 1, 1, fade > 0 ? std::min((all - length) / fade, 1.0f) : 1};
            const float v = uv.Top() - uv.height * part;
            const int left = mesh.Add(slice.place - slice.aside * half, tint, {uv.x, v});
            const int right = mesh.Add(slice.place + slice.aside * half, tint, {uv.Right(), v});
            if (rim > 0) {
                mesh.Add(slice.place - slice.aside * (half + rim), {1, 1, 1, 0});
                mesh.Add(slice.place + slice.aside * (half + rim), {1, 1, 1, 0});
            }
            if (before >= 0) {
                const auto join = [&](int a, int b) {  // connects this slice with the one before
                    mesh.AddTriangle(before + a, before + b, left + b);
                    mesh.AddTriangle(left + b, left + a, before + a);
                };
                join(0, right - left);
                if (rim > 0) {
                    join(2, 0);
                    join(1, 3);
                }
            }
            before = left;
        }
    }
}

void CurveLine::CopyFrom(const Component& original, const CopyMap& copies) {
    MeshGraphic::CopyFrom(original, copies);
    points_ = static_cast<const CurveLine&>(original).points_;
}
