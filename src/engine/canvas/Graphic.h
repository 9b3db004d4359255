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
    Value<bool> takesTouches;                 // false: touches fall through to what lies behind
    Value<bool> drawn{this, "drawn", true};   // false: invisible, but still takes touches
    Value<float> grey{this, "grey", 0};       // 0: full colour, 1: greyscale
    Value<float> glow{this, "glow", 0};       // 0: none, 1: white
    Value<bool> shine{this, "shine", false};  // a band of light runs over it again and again

    float Alpha() const { return color.Get().a; }
    void SetAlpha(float alpha);

    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }

    // Draws in its own units, with the pivot at (0, 0); the brush rotates, scales and fades.
    virtual void Draw(Brush& brush) = 0;
    // Whether it takes a touch at this place, in its own units. Only asked for places inside its rectangle.
    virtual bool Touchable(Vec2) const { return true; }
    // Makes a graphic that keeps its triangles build them again when it is next drawn.
    virtual void Mark() {}
    // True when it never draws outside of its rectangle: it is then skipped while the rectangle is out of sight.
    virtual bool StaysInside() const { return false; }
};
