// Anything that is drawn in its node's rectangle: pictures, texts, shapes.
#pragma once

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
    Value<bool> shine{this, "shine", false};  // a band of light runs over the graphic again and again

    float Alpha() const { return color.Get().a; }
    void SetAlpha(float alpha);

    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }

    // Draws the graphic in its own units, with the pivot at (0, 0); the brush rotates, scales and fades.
    virtual void Draw(Brush& brush) = 0;
    // Whether the graphic takes a touch at this point, in its own units. Only called for points inside its rectangle.
    virtual bool IsTouchableAt(Vec2 /*localPoint*/) const { return true; }
    // Call this when the shape has changed: graphics that keep their triangles then build them again when drawn.
    virtual void Invalidate() {}
    // True for a graphic that never draws outside of its rectangle. It is skipped while the rectangle is out of sight.
    virtual bool IsConfinedToRect() const { return false; }
};
