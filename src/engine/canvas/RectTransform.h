// Where a node lies: anchors in the parent's box, pivot, place, size, turn and scale. Every node of the interface has
// one, and its parent's box decides what the anchors mean. World units are design units, the content's middle is (0,
// 0).
#pragma once

#include <array>

#include "engine/base/Types.h"
#include "engine/scene/Component.h"
#include "engine/scene/Field.h"

// Turns local points into world points: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Affine operator*(const Affine& inner) const;
    Affine Inverse() const;                       // all zero for a flat one
    bool Flat() const { return a * d == b * c; }  // shows nothing and cannot be touched
};

class RectTransform final : public Component {
public:
    // The rectangle of a node; made on first use.
    static RectTransform* Of(Node* node);
    // A new node with a rectangle, stretched over its parent or with this size in its middle.
    static RectTransform* Create(std::string name, Node* parent);
    static RectTransform* Create(std::string name, Node* parent, Vec2 size);

    // ── anchors: (0, 0) is the parent's left-bottom corner, (1, 1) its right-top ──
    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 AnchorMax() const { return anchorMax_; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot_; }
    void SetPivot(Vec2 pivot);

    Vec2 AnchoredPosition() const { return anchoredPosition_; }  // of the pivot, from the anchors' own pivot point
    void SetAnchoredPosition(Vec2 position);
    Vec2 SizeDelta() const { return sizeDelta_; }  // size beyond that of the anchors' box
    void SetSizeDelta(Vec2 size);
    Vec2 OffsetMin() const;  // left-bottom corner from AnchorMin
    void SetOffsetMin(Vec2 offset);
    Vec2 OffsetMax() const;  // right-top corner from AnchorMax
    void SetOffsetMax(Vec2 offset);
    // Distances from the parent's edges; positive is inside.
    void Stretch(Insets insets);

    // ── the result ──
    Vec2 Size() const;  // width and height as laid out
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetWidth(float width);  // with the present anchors
    void SetHeight(float height);
    Box LocalBox() const;  // around the pivot at (0, 0)

    Vec3 LocalPosition() const;  // of the pivot, from the parent's pivot
    void SetLocalPosition(Vec3 position);
    Vec3 Position() const;  // in the world
    void SetPosition(Vec3 position);
    Vec3 Scale() const { return scale_; }  // z has no effect; negative numbers mirror
    void SetScale(Vec3 scale);
    float Rotation() const;  // degrees, 0 to below 360
    void SetRotation(float degrees);
    float WorldRotation() const;
    void SetWorldRotation(float degrees);

    // Moves all that lies below by so much, but not the node itself: the label of a pressed button.
    void SetShift(Vec2 shift);

    const Affine& ToWorld() const;
    Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse()(world); }  // from the pivot
    std::array<Vec2, 4> WorldCorners() const;  // left-bottom, left-top, right-top, right-bottom
    Box WorldBox() const;                      // around the corners

    // A new parent; with `keepPlace` the node stays where it is seen.
    void SetParent(Node* parent, bool keepPlace);

    RectTransform* ParentRect() const;

    // A number that grows whenever this rectangle, or one above it, moves: cheap tests for "did anything change".
    unsigned Version() const;
    static unsigned Changes();  // grows whenever any rectangle may have another size

    void CopyFrom(const Component& original, const CopyMap& twins) override;
    void OnParentChanged() override;

private:
    void Moved(bool resized);
    void Drop(bool resized) const;
    Vec2 AnchorPoint() const;  // what the anchored position counts from, around the parent's pivot

    Vec2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f};
    Vec2 anchoredPosition_, sizeDelta_, shift_;
    Vec3 scale_{1, 1, 1};
    float rotation_ = 0, z_ = 0;
    // Filled on demand. Whoever knows its own has asked its parent, so that dropping can stop at the first unknown one.
    mutable Affine world_;
    mutable Vec2 size_;
    mutable bool sizeKnown_ = false, worldKnown_ = false;
    mutable unsigned version_ = 0;
};

// Made once, in RectTransform.cpp.
extern template class Field<RectTransform>;
extern template class FieldList<RectTransform>;
