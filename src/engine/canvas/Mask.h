// Shows the children of its node only inside a shape. Hidden parts can't be touched. The shape follows the size of the
// node (or of `area`), which can be tweened. On a rotated node, drawing uses the upright box around the shape.
#pragma once

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"

class Mask final : public Component {
public:
    Value<MaskShape> shape{this, "shape", MaskShape::Box};
    Value<float> radius{this, "radius", 18};             // units: radius of the corners of Round
    Value<bool> inverse{this, "inverse", false};         // shows what is outside of the shape
    Field<RectTransform> area{this, "area", kOptional};  // another node's rectangle; not set: that of this node

    RectTransform* Area() const;
    bool Shows(Vec2 world) const;
};
