// Where a node lies: its anchors in the parent's box, its pivot, position, size, rotation and scale. Canvas.h explains
// units and the world.
#pragma once

#include <array>

#include "engine/base/Types.h"
#include "engine/scene/Component.h"
#include "engine/scene/Field.h"

// Converts points, for example from local to world: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Affine operator*(const Affine& inner) const;
    Affine Inverse() const;                               // all zero for a degenerate matrix
    bool IsDegenerate() const { return a * d == b * c; }  // has no area: can't be seen or touched
};

class RectTransform final : public Component {
public:
    // The rectangle of a node; made on first use.
    static RectTransform* Of(Node* node);
    // Creates a node with a rectangle. Without `size` it covers its parent; otherwise it lies in the parent's middle.
    static RectTransform* Create(std::string name, Node* parent);
    static RectTransform* Create(std::string name, Node* parent, Vec2 size);

    // ── anchors: (0, 0) is the parent's bottom-left corner, (1, 1) its top-right ──
    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 AnchorMax() const { return anchorMax_; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot_; }
    void SetPivot(Vec2 pivot);

    // The pivot's position, relative to the anchor point. In the anchors' box, this point lies at the same fraction of
    // the width and height as the pivot in this rectangle.
    Vec2 AnchoredPosition() const { return anchoredPosition_; }
    void SetAnchoredPosition(Vec2 position);
    Vec2 SizeDelta() const { return sizeDelta_; }  // size minus the size of the anchors' box
    void SetSizeDelta(Vec2 sizeDelta);
    Vec2 BottomLeftOffset() const;  // the bottom-left corner, relative to AnchorMin
    void SetBottomLeftOffset(Vec2 offset);
    Vec2 TopRightOffset() const;  // the top-right corner, relative to AnchorMax
    void SetTopRightOffset(Vec2 offset);
    // Stretches over the parent, at these distances from its edges; positive is inside.
    void Stretch(Insets insets);

    // ── the result ──
    Vec2 Size() const;  // width and height as laid out
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetWidth(float width);  // keeps the anchors
    void SetHeight(float height);
    Box LocalBox() const;  // relative to the pivot

    Vec3 LocalPosition() const;  // the pivot's position, relative to the parent's pivot
    void SetLocalPosition(Vec3 position);
    Vec3 WorldPosition() const;  // of the pivot
    void SetWorldPosition(Vec3 position);
    Vec3 Scale() const { return scale_; }  // z has no effect; negative numbers mirror
    void SetScale(Vec3 scale);
    float Rotation() const;  // degrees, 0 to below 360
    void SetRotation(float degrees);
    float WorldRotation() const;
    void SetWorldRotation(float degrees);

    // Moves everything below the node, but not the node itself. A pressed button moves its label this way.
    void SetChildrenOffset(Vec2 offset);

    const Affine& ToWorld() const;
    Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse()(world); }  // relative to the pivot
    std::array<Vec2, 4> WorldCorners() const;  // bottom left, top left, top right, bottom right
    Box WorldBox() const;                      // the upright box around the corners

    // Sets a new parent. With `keepWorldPosition` the node stays where it is in the world.
    void SetParent(Node* parent, bool keepWorldPosition);

    RectTransform* ParentRect() const;

    // Grows whenever this rectangle, or one above it, has moved or changed its size: a cheap way to notice changes.
    unsigned Version() const;
    static unsigned TotalResizeCount();  // grows whenever the size of any rectangle may have changed

    void CopyFrom(const Component& original, const CopyMap& copies) override;
    void OnParentChanged() override;

private:
    void OnMoved(bool resized);
    void InvalidateCaches(bool resized) const;
    Vec2 AnchorPointInParent() const;  // the anchor point (see AnchoredPosition), relative to the parent's pivot

    Vec2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f};
    Vec2 anchoredPosition_, sizeDelta_, childrenOffset_;
    Vec3 scale_{1, 1, 1};
    float rotation_ = 0, z_ = 0;
    // Caches, filled on demand. Filling a node's cache first fills those of its parents. So if a node's cache is empty,
    // those of all nodes below are empty, too, and InvalidateCaches can stop there.
    mutable Affine world_;
    mutable Vec2 size_;
    mutable bool sizeKnown_ = false, worldKnown_ = false;
    mutable unsigned version_ = 0;
};

// Instantiated once, in RectTransform.cpp.
extern template class Field<RectTransform>;
extern template class FieldList<RectTransform>;
