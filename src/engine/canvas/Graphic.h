// Anything that is drawn in its node's rectangle: pictures, texts, shapes.
#pragma once

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"

class Brush;

class Graphic : public Component {
public:
    explicit Graphic(bool takesTouches = true) : takesTouches(this, "takesTouches", takesTouches) {}

    Value<Color> color{this, "color"};        // multiplied with the picture
    Value<bool> takesTouches;                 // else touches fall through to what lies behind
    Value<bool> drawn{this, "drawn", true};   // an undrawn one still takes touches
    Value<float> grey{this, "grey", 0};       // 0 its colours, 1 none
    Value<float> glow{this, "glow", 0};       // 0 nothing, 1 white
    Value<bool> shine{this, "shine", false};  // a band of light runs over it again and again

    float Alpha() const { return color.Get().a; }
    void SetAlpha(float alpha);

    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }

    // Draws in its own units around the pivot; the brush turns, scales and fades.
    virtual void Draw(Brush& brush) = 0;
    // Whether a touch at this place, in its own units, is on it; the rectangle was looked at already.
    virtual bool Touchable(Vec2) const { return true; }
    // Its triangles are made again, for those that keep them.
    virtual void Mark() {}
    // It draws nothing outside of its rectangle: not drawn at all when that is out of sight.
    virtual bool StaysInside() const { return false; }
};
