// A smooth line through knots: the way of a putt, a path over a map. Its sprite repeats along it, upright where the
// line goes up; without one it is a band of its colour.
//     line->SetKnots({{0, 0}, {40, 300}, {0, 600}});   units around the pivot
//     line->offset = seconds;                          the sprites run along it, one a second
#pragma once

#include "engine/canvas/Shapes.h"
#include "engine/canvas/Sprites.h"

class CurveLine final : public MeshGraphic {
public:
    Value<SpritePtr> sprite{this, "sprite"};
    Value<float> thickness{this, "thickness", 8};
    Value<float> offset{this, "offset", 0};  // how far the sprites have run, in their length
    Value<Vec2> clip{this, "clip", {0, 1}};  // the part of the line that is seen
    Value<float> fade{this, "fade", 0};      // units at the line's end over which it fades

    // Pictures on the line, and the part of it at which each stands.
    Field<RectTransform> startImage{this, "startImage", kOptional}, endImage{this, "endImage", kOptional};
    Value<float> startOffset{this, "startOffset", 0}, endOffset{this, "endOffset", 1};

    void SetKnots(const std::vector<Vec2>& knots);
    float Length() const { return points_.empty() ? 0 : points_.back().length; }
    // At a part of the whole length, 0 to 1.
    Vec2 At(float part) const;

    void OnValue() override;
    void CopyFrom(const Component& original, const CopyMap& twins) override;

protected:
    void Build(MeshData& mesh) override;

private:
    struct Slice {
        Vec2 place, aside;  // a unit long, to the right of the way
    };
    struct Point : Slice {
        float length;  // from the start
    };
    Slice SliceAt(float length) const;

    std::vector<Point> points_;  // close enough together to draw straight lines between them
};
