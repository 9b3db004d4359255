/*
 * Works out where each rectangle lies from its anchors, pivot, offsets, scale and rotation,
 * relative to the nearest rectangle above it. Setters compare, store and then call OnMoved, which
 * empties the cached size and matrix here and in the rectangles below. Size and ToWorld fill these
 * caches again when asked, going up to the root first. A new setter must go through OnMoved, too,
 * or later reads return stale results.
 */
#include "engine/canvas/RectTransform.h"

#include <algorithm>
#include <cmath>

namespace {
unsigned resizeCount = 0;

float NormalizeDegrees(float degrees) {
    const float remainder = std::fmod(degrees, 360.0f);
    return remainder < 0 ? remainder + 360 : remainder;
}

RectTransform* RectOf(const Node* node) { return static_cast<RectTransform*>(node->TransformComponent()); }

// Calls `work` for the nearest rectangles below a node. If a child has none, the search goes on below it, because what
// is there lies in the rectangle above.
template <class Work>
void ForEachRectBelow(const Node* node, Work work) {
    for (const Node* child : node->Children()) {
        if (const RectTransform* rect = RectOf(child)) {
            work(rect);
        } else {
            ForEachRectBelow(child, work);
        }
    }
}

constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
}  // namespace

Affine Affine::operator*(const Affine& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
}

Affine Affine::Inverse() const {
    const float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, 0, 0};
    const Affine inverse{d / area, -b / area, -c / area, a / area, 0, 0};
    // The inverse still has no translation here, so this only turns the old translation back into
    // local units. For a scale of 2 and tx = 10 the offset is 5, and 16 maps to 16 / 2 - 5 = 3.
    const Vec2 offset = inverse({tx, ty});
    return {inverse.a, inverse.b, inverse.c, inverse.d, -offset.x, -offset.y};
}

RectTransform* RectTransform::Of(Node* node) {
    if (!node->TransformComponent()) node->SetTransformComponent(node->Add<RectTransform>());
    return RectOf(node);
}

RectTransform* RectTransform::Create(std::string name, Node* parent) {
    RectTransform* rect = Of(Node::Create(std::move(name), parent));
    rect->SetAnchors({0, 0}, {1, 1});
    return rect;
}

RectTransform* RectTransform::Create(std::string name, Node* parent, Vec2 size) {
    RectTransform* rect = Of(Node::Create(std::move(name), parent));
    rect->SetSizeDelta(size);
    return rect;
}

// Skips ancestors without a rectangle, just as ForEachRectBelow skips such children. Both must
// agree on who is whose parent, or a change would miss caches that depend on it.
RectTransform* RectTransform::ParentRect() const {
    for (const Node* ancestor = GetNode()->Parent(); ancestor; ancestor = ancestor->Parent()) {
        if (ancestor->TransformComponent()) return RectOf(ancestor);
    }
    return nullptr;
}

unsigned RectTransform::TotalResizeCount() { return resizeCount; }

unsigned RectTransform::Version() const {
    // Fills the caches, because InvalidateCaches stops at empty ones without counting. Otherwise a
    // change after this call could go unnoticed.
    ToWorld();
    return version_;
}

void RectTransform::OnMoved(bool resized) {
    resizeCount += resized;
    InvalidateCaches(resized);
}

void RectTransform::InvalidateCaches(bool resized) const {
    // A filled size may remain beside an empty matrix, for example after a mere move. A resize
    // must then still go on, since sizes below may be filled as well; a move can stop.
    if (!worldKnown_ && (!resized || !sizeKnown_)) return;
    worldKnown_ = false;
    if (resized) sizeKnown_ = false;
    ++version_;
    ForEachRectBelow(GetNode(), [resized](const RectTransform* rect) { rect->InvalidateCaches(resized); });
}

void RectTransform::OnParentChanged() { OnMoved(true); }

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    if (min == anchorMin_ && max == anchorMax_) return;
    anchorMin_ = min;
    anchorMax_ = max;
    OnMoved(true);
}

void RectTransform::SetPivot(Vec2 pivot) {
    if (pivot == pivot_) return;
    pivot_ = pivot;
    OnMoved(true);
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
    if (position == anchoredPosition_) return;
    anchoredPosition_ = position;
    OnMoved(false);
}

void RectTransform::SetSizeDelta(Vec2 sizeDelta) {
    if (sizeDelta == sizeDelta_) return;
    sizeDelta_ = sizeDelta;
    OnMoved(true);
}

Vec2 RectTransform::BottomLeftOffset() const { return anchoredPosition_ - sizeDelta_ * pivot_; }
Vec2 RectTransform::TopRightOffset() const { return anchoredPosition_ + sizeDelta_ * (Vec2{1, 1} - pivot_); }

// Keeps the top-right corner in place. From position 0, sizeDelta 100 and pivot 0.5, moving the
// left edge from -50 to -30 makes moved = 20, sizeDelta 80 and position 10; the right edge stays
// at 10 + 40 = 50.
void RectTransform::SetBottomLeftOffset(Vec2 offset) {
    const Vec2 moved = offset - BottomLeftOffset();
    SetSizeDelta(sizeDelta_ - moved);
    SetAnchoredPosition(anchoredPosition_ + moved * (Vec2{1, 1} - pivot_));
}

void RectTransform::SetTopRightOffset(Vec2 offset) {
    const Vec2 moved = offset - TopRightOffset();
    SetSizeDelta(sizeDelta_ + moved);
    SetAnchoredPosition(anchoredPosition_ + moved * pivot_);
}

void RectTransform::Stretch(Insets insets) {
    SetAnchors({0, 0}, {1, 1});
    SetBottomLeftOffset({insets.left, insets.bottom});
    // Offsets point right and up, so insets from the right and top edges are negated. Insets of 10
    // left and 20 right give sizeDelta.x = -30, which is a width of 170 in a parent of 200.
    SetTopRightOffset({-insets.right, -insets.top});
}

Vec2 RectTransform::Size() const {
    if (!sizeKnown_) {
        const RectTransform* parent = ParentRect();
        size_ = (anchorMax_ - anchorMin_) * (parent ? parent->Size() : Vec2{}) + sizeDelta_;
        sizeKnown_ = true;
    }
    return size_;
}

// Adds the missing width to sizeDelta. At sizeDelta -30 and a width of 170, asking for 100 gives
// -100, and the anchors' box of 200 leaves 100.
void RectTransform::SetWidth(float width) { SetSizeDelta({sizeDelta_.x + width - Size().x, sizeDelta_.y}); }
void RectTransform::SetHeight(float height) { SetSizeDelta({sizeDelta_.x, sizeDelta_.y + height - Size().y}); }

Box RectTransform::LocalBox() const {
    const Vec2 size = Size();
    return {-pivot_.x * size.x, -pivot_.y * size.y, size.x, size.y};
}

Vec2 RectTransform::AnchorPointInParent() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return {};
    // The anchor point as a fraction of the parent's box. Anchors 0 and 1 with pivot 0.5 give 0.5;
    // in a parent 200 wide with pivot 0 that is 100.
    const Vec2 anchor = anchorMin_ + (anchorMax_ - anchorMin_) * pivot_;
    return (anchor - parent->pivot_) * parent->Size();
}

Vec3 RectTransform::LocalPosition() const {
    const Vec2 position = AnchorPointInParent() + anchoredPosition_;
    return {position.x, position.y, z_};
}

void RectTransform::SetLocalPosition(Vec3 position) {
    z_ = position.z;
    SetAnchoredPosition(Vec2{position.x, position.y} - AnchorPointInParent());
}

Vec3 RectTransform::WorldPosition() const { return {ToWorld().tx, ToWorld().ty, z_}; }

void RectTransform::SetWorldPosition(Vec3 position) {
    const RectTransform* parent = ParentRect();
    const Vec2 worldPoint{position.x, position.y};
    // ToWorld adds the parent's childrenOffset_ to the position, so it has to come off here.
    const Vec2 local = parent ? parent->ToLocal(worldPoint) - parent->childrenOffset_ : worldPoint;
    SetLocalPosition({local.x, local.y, position.z});
}

void RectTransform::SetScale(Vec3 scale) {
    const bool isVisiblyChanged = scale.x != scale_.x || scale.y != scale_.y;
    scale_ = scale;
    if (isVisiblyChanged) OnMoved(false);
}

float RectTransform::Rotation() const { return rotation_; }

void RectTransform::SetRotation(float degrees) {
    if (NormalizeDegrees(degrees) == rotation_) return;
    rotation_ = NormalizeDegrees(degrees);
    OnMoved(false);
}

float RectTransform::WorldRotation() const {
    const RectTransform* parent = ParentRect();
    return NormalizeDegrees(rotation_ + (parent ? parent->WorldRotation() : 0));
}

void RectTransform::SetWorldRotation(float degrees) {
    const RectTransform* parent = ParentRect();
    SetRotation(degrees - (parent ? parent->WorldRotation() : 0));
}

void RectTransform::SetChildrenOffset(Vec2 offset) {
    if (offset == childrenOffset_) return;
    childrenOffset_ = offset;
    OnMoved(false);
}

const Affine& RectTransform::ToWorld() const {
    if (worldKnown_) return world_;
    // The result is not needed: the call fills the size cache, so a filled matrix goes with a
    // filled size.
    Size();
    const RectTransform* parent = ParentRect();
    Vec2 position = AnchorPointInParent() + anchoredPosition_;
    if (parent) position = position + parent->childrenOffset_;
    // Exact for quarter turns, so that a picture rotated by 180 degrees can still be drawn as a plain copy.
    const float radians = rotation_ * 3.14159265358979f / 180;
    // In float arithmetic std::cos of 90 degrees gives a tiny number, not 0. The comparisons rely
    // on rotation_ being normalised, so that -90 arrives as 270.
    const float cosine = rotation_ == 90 || rotation_ == 270 ? 0 : std::cos(radians);
    const float sine = rotation_ == 0 || rotation_ == 180 ? 0 : std::sin(radians);
    // Scales first, then turns anticlockwise: at 90 degrees and scale (2, 1), the local point (1,
    // 0) goes to (0, 2) before the position is added.
    const Affine toParent{cosine * scale_.x, sine * scale_.x, -sine * scale_.y,
                          cosine * scale_.y, position.x,      position.y};
    world_ = parent ? parent->ToWorld() * toParent : toParent;
    worldKnown_ = true;
    return world_;
}

std::array<Vec2, 4> RectTransform::WorldCorners() const {
    const Box box = LocalBox();
    const Affine& world = ToWorld();
    return {world({box.x, box.y}), world({box.x, box.Top()}), world({box.Right(), box.Top()}),
            world({box.Right(), box.y})};
}

Box RectTransform::WorldBox() const {
    const auto corners = WorldCorners();
    Vec2 min = corners[0], max = corners[0];
    for (const Vec2 corner : corners) {
        min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
        max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

void RectTransform::SetParent(Node* parent, bool keepWorldPosition) {
    if (!keepWorldPosition) return GetNode()->SetParent(parent);
    const auto worldScale = [](const RectTransform* rect) {
        Vec2 scale{1, 1};
        for (; rect; rect = rect->ParentRect()) scale = scale * Vec2{rect->scale_.x, rect->scale_.y};
        return scale;
    };
    // World values must be read before the parent changes, since they are worked out through the
    // current one.
    const Vec3 position = WorldPosition();
    const Vec2 size = Size(), scale = worldScale(this);
    const float rotation = WorldRotation();
    GetNode()->SetParent(parent);
    const Vec2 parentScale = worldScale(ParentRect());
    // Divides out the scale of the new parents: 2 under a parent scale of 4 becomes 0.5. An axis
    // scaled to 0 can't be undone, so the scale becomes 0 instead of a division by zero.
    SetScale(
        {parentScale.x == 0 ? 0 : scale.x / parentScale.x, parentScale.y == 0 ? 0 : scale.y / parentScale.y, scale_.z});
    SetWorldRotation(rotation);
    SetWidth(size.x);
    SetHeight(size.y);
    SetWorldPosition(position);
}

void RectTransform::CopyFrom(const Component& original, const CopyMap&) {
    const auto& other = static_cast<const RectTransform&>(original);
    anchorMin_ = other.anchorMin_;
    anchorMax_ = other.anchorMax_;
    pivot_ = other.pivot_;
    anchoredPosition_ = other.anchoredPosition_;
    sizeDelta_ = other.sizeDelta_;
    scale_ = other.scale_;
    rotation_ = other.rotation_;
    z_ = other.z_;
    // The fields are set directly, so that one call reports them all.
    OnMoved(true);
}

template class Field<RectTransform>;
template class FieldList<RectTransform>;
