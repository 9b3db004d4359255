// Pictures: a sprite, or a texture that was made at run time.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Sprites.h"
#include "engine/scene/Field.h"

struct MeshData;

// The side from which `fill` begins. Round: clockwise from the top.
NAMED_ENUM(FillFrom, Left, Right, Bottom, Top, Round);

// Shows a sprite, or without one a plain box in its colour. The corners of sprites with slices keep their size, unless
// the rectangle is smaller than they are.
class Image : public Graphic {
public:
    Value<SpritePtr> sprite{this, "sprite"};
    Value<float> fill{this, "fill", 1};  // the part that is shown, 0 to 1
    Value<FillFrom> fillFrom{this, "fillFrom", FillFrom::Left};
    Value<bool> keepAspect{this, "keepAspect", false};      // the sprite is as large as fits, in the middle
    Value<bool> clearCorners{this, "clearCorners", false};  // touches fall through where alpha is below 0.1

    void SetNativeSize();  // the rectangle becomes as large as the sprite

    void Draw(Brush& brush) override;
    bool IsTouchableAt(Vec2 localPoint) const override;
    bool IsConfinedToRect() const override { return true; }

private:
    // A piece of the sprite and where it is drawn. A sprite with slices has up to nine.
    struct Piece {
        Box target;  // units, from the pivot
        Box source;  // pixels of the texture, y down
    };
    int ComputePieces(std::array<Piece, 9>& pieces) const;  // returns the number of pieces
    Box FittedBox() const;
    Box FilledPartOf(Box box) const;
    void AddRadialFill(MeshData& mesh) const;
};

// Shows a texture, or nothing without one.
class RawImage : public Graphic {
public:
    Value<TexturePtr> texture{this, "texture"};
    Value<Box> part{this, "part", {0, 0, 1, 1}};  // visible part of the texture: 0 to 1 from the bottom left

    void Draw(Brush& brush) override;
    bool IsConfinedToRect() const override { return true; }
};

// Instantiated once, in Image.cpp.
extern template class Field<Image>;
extern template class FieldList<Image>;
