// A smooth line through given points, its knots: the path of a putt, a route on a map. Its sprite repeats along the
// line, upright where the line goes up. Without a sprite the line is a band of the graphic's colour.
//     line->SetKnots({{0, 0}, {40, 300}, {0, 600}});   units from the pivot
//     line->offset = seconds;                          the sprites move along it, one length per second
#pragma once

#include "engine/canvas/Shapes.h"
#include "engine/canvas/Sprites.h"

class CurveLine final : public MeshGraphic {
public:
    Value<SpritePtr> sprite{this, "sprite"};
    Value<float> thickness{this, "thickness", 8};
    Value<float> offset{this, "offset", 0};  // how far the sprites have moved along the line, in sprite lengths
    Value<Vec2> clip{this, "clip", {0, 1}};  // the visible part of the line, 0 to 1
    Value<float> fade{this, "fade", 0};      // length of the faded part at the line's end, units

    // Pictures on the line and their positions: 0 is the line's start, 1 its end.
    Field<RectTransform> startImage{this, "startImage", kOptional}, endImage{this, "endImage", kOptional};
    Value<float> startOffset{this, "startOffset", 0}, endOffset{this, "endOffset", 1};

    void SetKnots(const std::vector<Vec2>& allKnots);
    float Length() const { return points_.empty() ? 0 : points_.back().length; }
    // The point at this part of the line's length, 0 to 1.
    Vec2 PointAt(float fraction) const;

    void OnValueChanged() override;
    void CopyFrom(const Component& original, const CopyMap& copies) override;

protected:
    void BuildMesh(MeshData& mesh) override;

private:
    struct CrossSection {
        Vec2 position, right;  // `right` points to the line's right and has length 1
    };
    struct Point : CrossSection {
        float length;  // distance from the line's start
    };
    CrossSection CrossSectionAt(float length) const;

    std::vector<Point> points_;  // close enough together to draw straight lines between them
};
