#include "engine/canvas/Canvas.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/canvas/Boxes.h"
#include "engine/canvas/Brush.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/Occluder.h"
#include "engine/canvas/Recording.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"

namespace {
constexpr float kDisabledAlpha = 0.5f;  // alpha of a button that is pale or not interactable

Ref<Canvas>& TheMainCanvas() {
    static Ref<Canvas> main;
    return main;
}

// ── the roles of components in the canvas, looked up once for each class ──
struct Role {
    bool graphic = false, layout = false, group = false, button = false, mask = false, canvas = false,
         meshModifier = false;
    bool occluder = false;  // an Occluder; IsNone() ignores this, because Occluders are always graphics, too
    bool IsNone() const { return !graphic && !layout && !group && !button && !mask && !canvas && !meshModifier; }
};
const Role& RoleOf(Component* component) {
    static std::unordered_map<const void*, Role> roles;
    const auto [found, isNew] = roles.try_emplace(component->ClassName().data());
    if (isNew) {
        found->second = {
            dynamic_cast<Graphic*>(component) != nullptr,      dynamic_cast<Layout*>(component) != nullptr,
            dynamic_cast<Group*>(component) != nullptr,        dynamic_cast<Button*>(component) != nullptr,
            dynamic_cast<Mask*>(component) != nullptr,         dynamic_cast<Canvas*>(component) != nullptr,
            dynamic_cast<MeshModifier*>(component) != nullptr, dynamic_cast<Occluder*>(component) != nullptr};
    }
    return found->second;
}

// ── the tree as flat lists, rebuilt only when the tree has changed ──
// A group or button, which fades everything on its node and below. `parent` is the index of the next one above or -1.
struct FadeEntry {
    const Group* group;
    const Button* button;
    int parent;
    float alpha = 1;  // in this frame, multiplied by the alpha of `parent`

    float LocalAlpha() const {
        if (button) return button->interactable && !button->pale ? 1 : kDisabledAlpha;
        return std::clamp(group->alpha.Get(), 0.0f, 1.0f);
    }
};
// A mask. `parent` is the index of the mask around it or -1, `depth` the number of masks around it.
struct MaskEntry {
    const Mask* mask;
    int parent, depth;
    enum { Unknown, Everything, Nothing, Clip, Shape } state = Unknown;  // what the mask does in this frame
};
struct Item {
    Graphic* graphic;
    const RectTransform* rect;
    const Canvas* canvas = nullptr;
    const Occluder* occluder = nullptr;
    MeshModifier* meshModifier = nullptr;
    int fade = -1, maskIndex = -1;  // -1: none
};
struct FlatTree {
    std::vector<Item> items;       // in drawing order
    std::vector<FadeEntry> fades;  // parents come first
    std::vector<MaskEntry> masks;
    std::vector<Layout*> layouts;  // parents come first
    unsigned version = 0;
    Ref<Canvas> root;
};

void AddSubtree(FlatTree& flat, Node* node, const Canvas* canvas, int fade, int maskIndex, bool& hasNestedCanvas) {
    if (!node->IsActive()) return;
    const Mask* mask = nullptr;
    MeshModifier* meshModifier = nullptr;
    const std::size_t first = flat.items.size();
    // Loop by index, because RectTransform::Of may add a component to this list.
    for (std::size_t i = 0; i < node->Components().size(); ++i) {
        Component* const component = node->Components()[i];
        if (!component->IsEnabled()) continue;
        const Role& role = RoleOf(component);
        if (role.IsNone()) continue;
        if (role.graphic) {
            flat.items.push_back({static_cast<Graphic*>(component), RectTransform::Of(node)});
            if (role.occluder) flat.items.back().occluder = dynamic_cast<const Occluder*>(component);
        } else if (role.layout) {
            flat.layouts.push_back(static_cast<Layout*>(component));
        } else if (role.group) {
            flat.fades.push_back({static_cast<const Group*>(component), nullptr, fade});
            fade = static_cast<int>(flat.fades.size()) - 1;
        } else if (role.button) {
            flat.fades.push_back({nullptr, static_cast<const Button*>(component), fade});
            fade = static_cast<int>(flat.fades.size()) - 1;
        } else if (role.mask) {
            mask = static_cast<const Mask*>(component);
        } else if (role.meshModifier) {
            meshModifier = dynamic_cast<MeshModifier*>(component);
        } else {
            hasNestedCanvas |= canvas && canvas != component;
            canvas = static_cast<const Canvas*>(component);
        }
    }
    for (std::size_t i = first; i < flat.items.size(); ++i) {
        flat.items[i].canvas = canvas;
        flat.items[i].meshModifier = meshModifier;
        flat.items[i].fade = fade;
        flat.items[i].maskIndex = maskIndex;
    }
    if (mask) {
        flat.masks.push_back({mask, maskIndex, maskIndex < 0 ? 0 : flat.masks[maskIndex].depth + 1});
        maskIndex = static_cast<int>(flat.masks.size()) - 1;
    }
    for (Node* child : node->Children()) AddSubtree(flat, child, canvas, fade, maskIndex, hasNestedCanvas);
}

bool canvasOrderChanged = false;  // the `order` of a canvas may have changed

FlatTree& TheFlatTree() {
    static FlatTree flat;
    const auto& main = TheMainCanvas();
    if (flat.version == Scene::Version() && flat.root == main && !canvasOrderChanged) return flat;
    canvasOrderChanged = false;
    flat.items.clear();
    flat.fades.clear();
    flat.masks.clear();
    flat.layouts.clear();
    flat.root = main;
    bool hasNestedCanvas = false;
    if (main) AddSubtree(flat, main->GetNode(), nullptr, -1, -1, hasNestedCanvas);
    if (hasNestedCanvas) {
        std::stable_sort(flat.items.begin(), flat.items.end(),
                         [](const Item& a, const Item& b) { return a.canvas->order < b.canvas->order; });
    }
    flat.version = Scene::Version();
    return flat;
}

// ── drawing ──
class Drawing {
public:
    Drawing(Painter& painter, const InterfaceCamera& camera, FlatTree& flat) : painter_(painter), flat_(flat) {
        const float scale = camera.PixelsPerUnit();
        window_ = {0, 0, static_cast<float>(camera.Width()), static_cast<float>(camera.Height())};
        toPixels_ = {scale, 0, 0, -scale, window_.width / 2, window_.height / 2};
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}})
            windowCorners_.push_back(camera.ViewToWorld(corner));
        visibleBoxes_ = {window_};
    }

    void Run() {
        for (FadeEntry& fade : flat_.fades) {
            fade.alpha = fade.LocalAlpha() * (fade.parent < 0 ? 1 : flat_.fades[fade.parent].alpha);
        }
        for (MaskEntry& entry : flat_.masks) entry.state = MaskEntry::Unknown;
        // From the topmost graphic down to one that fills the window: all behind that one is invisible.
        std::size_t first = flat_.items.size();
        while (first > 0) {
            const Box opaque = OpaqueBoxOf(flat_.items[--first]);
            if (Covers(opaque, window_)) break;
            if (opaque.width > 0) covers_.push_back({first, opaque});
        }
        for (; first < flat_.items.size(); ++first) {
            while (!covers_.empty() && covers_.back().itemIndex <= first) covers_.pop_back();
            DrawItem(flat_.items[first]);
        }
        SwitchToMask(-1);
    }

private:
    // What the graphic hides of all behind it, in pixels; empty if that is nothing.
    Box OpaqueBoxOf(const Item& item) {
        if (!item.occluder || !item.graphic->drawn) return {};
        if (item.graphic->Alpha() * (item.fade < 0 ? 1 : flat_.fades[item.fade].alpha) < 1) return {};
        for (int index = item.maskIndex; index >= 0; index = flat_.masks[index].parent) {
            if (StateOf(flat_.masks[index]) != MaskEntry::Everything) return {};
        }
        const Affine matrix = toPixels_ * item.rect->ToWorld();
        return matrix.b == 0 && matrix.c == 0 ? BoundingBox(matrix, item.occluder->OpaqueBox()) : Box();
    }
    static bool Covers(const Box& outer, const Box& inner) {
        constexpr float kTinyError = 1 / 300.0f;  // pixels by which two calculations of the same edge may differ
        return outer.x <= inner.x + kTinyError && outer.y <= inner.y + kTinyError &&
               outer.Right() >= inner.Right() - kTinyError && outer.Top() >= inner.Top() - kTinyError;
    }
    bool IsCovered(const Box& box) const {
        const Box visible = Intersection(box, window_);
        return std::ranges::any_of(covers_, [&](const Cover& cover) { return Covers(cover.box, visible); });
    }

    void DrawItem(const Item& item) {
        Graphic& graphic = *item.graphic;
        if (!graphic.drawn) return;
        Paint paint{graphic.color, graphic.grey, graphic.glow};
        if (item.fade >= 0) paint.tint.a *= flat_.fades[item.fade].alpha;
        if (paint.tint.a <= 0 || !CanMaskShowAnything(item.maskIndex)) return;
        const Affine matrix = toPixels_ * item.rect->ToWorld();
        if (matrix.IsDegenerate()) return;
        const bool inside = graphic.IsConfinedToRect();
        const Box box = BoundingBox(matrix, item.rect->LocalBox());
        if (inside && (!Overlaps(box, window_) || IsCovered(box))) return;
        SwitchToMask(item.maskIndex);
        if (inside && !Overlaps(box, visibleBoxes_.back())) return;
        Brush brush(painter_, matrix, paint);
        brush.meshModifier = item.meshModifier;
        graphic.Draw(brush);
        if (graphic.shine) DrawShine(graphic, box, brush);
    }

    // Lets a narrow band of light run over the graphic by drawing it again in stripes. The middle one is the brightest.
    void DrawShine(Graphic& graphic, const Box& box, Brush& brush) {
        constexpr double kShineIntervalSeconds = 2.4, kShineSeconds = 0.7;
        constexpr float kStripeGlow[] = {0.15f, 0.35f, 0.5f, 0.35f, 0.15f};
        const double time = std::fmod(Clock::Time(), kShineIntervalSeconds) / kShineSeconds;
        if (time >= 1) return;
        const float stripeWidth = std::round(std::max(box.width / 30, 2.0f));  // whole pixels: stripes must not overlap
        float x = std::round(box.x + static_cast<float>(time) * (box.width + 5 * stripeWidth)) - 5 * stripeWidth;
        for (const float glow : kStripeGlow) {
            const Box stripeBox = Intersection({x, box.y, stripeWidth, box.height}, box);
            x += stripeWidth;
            if (stripeBox.width <= 0) continue;
            painter_.PushClip(stripeBox);
            brush.paint.glow = glow;
            graphic.Draw(brush);
            painter_.PopClip();
        }
    }

    bool CanMaskShowAnything(int index) {
        if (index < 0) return true;
        MaskEntry& entry = flat_.masks[index];
        return StateOf(entry) != MaskEntry::Nothing && CanMaskShowAnything(entry.parent);
    }
    decltype(MaskEntry::state) StateOf(MaskEntry& entry) const {
        if (entry.state == MaskEntry::Unknown) entry.state = ComputeState(entry);
        return entry.state;
    }

    // A mask that shows the whole window, or nothing of it, needs no clipping.
    decltype(MaskEntry::state) ComputeState(const MaskEntry& entry) const {
        const Mask& mask = *entry.mask;
        const RectTransform* area = mask.Area();
        const bool visible = !area->ToWorld().IsDegenerate() &&
                             Overlaps(BoundingBox(toPixels_ * area->ToWorld(), area->LocalBox()), window_);
        if (!visible) return mask.inverse ? MaskEntry::Everything : MaskEntry::Nothing;
        const auto inside = [&](Vec2 corner) { return mask.Shows(corner) != mask.inverse; };
        if (std::all_of(windowCorners_.begin(), windowCorners_.end(), inside))
            return mask.inverse ? MaskEntry::Nothing : MaskEntry::Everything;
        return mask.shape == MaskShape::Box && !mask.inverse ? MaskEntry::Clip : MaskEntry::Shape;
    }

    int MaskDepth(int index) const { return index < 0 ? -1 : flat_.masks[index].depth; }

    // Leaves the masks that the next graphic is not in and enters those that it is in.
    void SwitchToMask(int index) {
        masksToEnter_.clear();
        while (index != currentMask_) {
            const bool isShallower =
                MaskDepth(index)<MaskDepth(currentMask_), isDeeper = MaskDepth(index)> MaskDepth(currentMask_);
            if (!isShallower) {
                masksToEnter_.push_back(index);
                index = flat_.masks[index].parent;
            }
            if (!isDeeper) LeaveMask();
        }
        for (auto next = masksToEnter_.rbegin(); next != masksToEnter_.rend(); ++next) EnterMask(*next);
    }
    void EnterMask(int index) {
        const MaskEntry& entry = flat_.masks[index];
        const RectTransform* area = entry.mask->Area();
        const Affine matrix = toPixels_ * area->ToWorld();
        const Box box = BoundingBox(matrix, area->LocalBox());
        if (entry.state == MaskEntry::Clip) painter_.PushClip(box);
        if (entry.state == MaskEntry::Shape) {
            const float radius = entry.mask->radius * std::hypot(matrix.a, matrix.b);
            painter_.PushMask(box, entry.mask->shape, radius, entry.mask->inverse);
        }
        const bool isClipping = entry.state != MaskEntry::Everything && !entry.mask->inverse;
        visibleBoxes_.push_back(isClipping ? Intersection(box, visibleBoxes_.back()) : visibleBoxes_.back());
        currentMask_ = index;
    }
    void LeaveMask() {
        const MaskEntry& entry = flat_.masks[currentMask_];
        if (entry.state == MaskEntry::Clip) painter_.PopClip();
        if (entry.state == MaskEntry::Shape) painter_.PopMask();
        visibleBoxes_.pop_back();
        currentMask_ = entry.parent;
    }

    struct Cover {
        std::size_t itemIndex;
        Box box;
    };

    Painter& painter_;
    FlatTree& flat_;
    std::vector<Cover> covers_;  // opaque boxes above the graphic that is being drawn, the topmost one first
    Box window_;
    Affine toPixels_;
    std::vector<Vec2> windowCorners_;  // corners of the window in the world
    std::vector<Box> visibleBoxes_;    // the part of the window that is still visible inside each open mask
    std::vector<int> masksToEnter_;
    int currentMask_ = -1;
};

// The last frame that was drawn. The next frame draws only what has changed, or nothing at all, which saves a phone's
// battery.
struct FrameCache {
    Recording last, next;
    const Painter* painter = nullptr;  // the painter that still holds the last frame, or null
};
FrameCache& TheFrameCache() {
    static FrameCache& frames = *new FrameCache;
    return frames;
}
}  // namespace

// ── camera ──
float InterfaceCamera::PixelsPerUnit() const {
    return std::min(static_cast<float>(width_) / kDesignSize.x, static_cast<float>(height_) / kDesignSize.y);
}
Vec2 InterfaceCamera::WindowToView(Vec2 window) const {
    return {window.x / static_cast<float>(width_), window.y / static_cast<float>(height_)};
}
Vec2 InterfaceCamera::ViewToWindow(Vec2 view) const {
    return {view.x * static_cast<float>(width_), view.y * static_cast<float>(height_)};
}
Vec2 InterfaceCamera::WindowToWorld(Vec2 window) const {
    return (window - ViewToWindow({0.5f, 0.5f})) * (1 / PixelsPerUnit());
}
Vec2 InterfaceCamera::WorldToWindow(Vec2 world) const { return world * PixelsPerUnit() + ViewToWindow({0.5f, 0.5f}); }

TexturePtr InterfaceCamera::TakeScreenshot() const {
    TexturePtr picture;
    if (Painter* painter = CanvasBackend::ThePainter()) {
        TheFrameCache().painter = nullptr;
        painter->Begin(width_, height_, true);
        Drawing(*painter, *this, TheFlatTree()).Run();
        picture = painter->Snapshot();
        painter->End();
    }
    if (!picture) {  // without a painter, callers get an empty picture and can go on
        picture = std::make_shared<Texture>();
        picture->width = width_;
        picture->height = height_;
    }
    return picture;
}

// ── canvas ──
InterfaceCamera& Canvas::Camera() {
    static InterfaceCamera camera;
    return camera;
}

Canvas& Canvas::Main() {
    static const bool hooked = [] {
        // A press between two frames may have opened a screen whose coroutines read the positions of elements. Their
        // first wait may be over after one long frame, so the screen must be laid out before they go on.
        Scene::OnInput().Attach(&Canvas::LayOut);
        Scene::OnLayout().Attach(&Canvas::LayOut);
        Scene::OnDraw().Attach(&Canvas::Draw);
        return true;
    }();
    auto& main = TheMainCanvas();
    if (!main && hooked) {
        RectTransform* root = RectTransform::Create("Canvas", nullptr, kDesignSize);
        main = root->GetNode()->Add<Canvas>();
        main->content_ = RectTransform::Create("UIContent", root->GetNode(), kDesignSize);
        SetWindowSize(Camera().width_, Camera().height_);
        main->FitContentToWindow();
    }
    return *main;
}

void Canvas::SetWindowSize(int width, int height) {
    if (width < 1 || height < 1) return;  // a minimised window keeps its last size
    TheFrameCache().painter = nullptr;    // the window may have lost what was drawn
    InterfaceCamera& camera = Camera();
    const bool isResized = width != camera.width_ || height != camera.height_;
    camera.width_ = width;
    camera.height_ = height;
    if (!TheMainCanvas()) return;
    const float scale = camera.PixelsPerUnit();
    RectTransform::Of(TheMainCanvas()->GetNode())
        ->SetSizeDelta({static_cast<float>(width) / scale, static_cast<float>(height) / scale});
    if (isResized) TheMainCanvas()->FitContentToWindow();
}

void Canvas::FitContentToWindow(float maxHeight) {
    const float height = static_cast<float>(Camera().height_) / static_cast<float>(Camera().width_) * kDesignSize.x;
    const float upperLimit = std::max(kDesignSize.y, maxHeight);
    if (content_) content_->SetSizeDelta({kDesignSize.x, std::clamp(height, kDesignSize.y, upperLimit)});
}

void Canvas::LayOut() { Layout::Refresh(TheFlatTree().layouts); }

void Canvas::Draw() {
    Painter* painter = CanvasBackend::ThePainter();
    FrameCache& frames = TheFrameCache();
    if (!painter || !painter->IsWindowVisible() || !TheMainCanvas()) {
        frames = {};
        return;
    }
    const int width = Camera().Width(), height = Camera().Height();
    frames.next.Begin(width, height, false);
    Drawing(frames.next, Camera(), TheFlatTree()).Run();
    const Box window{0, 0, static_cast<float>(width), static_cast<float>(height)};
    const auto changed = frames.painter == painter ? frames.next.Differences(frames.last) : std::vector<Box>{window};
    std::swap(frames.last, frames.next);
    if (changed.empty()) return;
    frames.painter = painter;
    painter->Begin(width, height, false);
    for (const Box& box : changed) {
        painter->BeginRedraw(box);
        frames.last.Draw(*painter);
    }
    painter->End();
}

Graphic* Canvas::HitTest(Vec2 world) {
    const FlatTree& flat = TheFlatTree();
    const auto letsTouchesThrough = [&](int fade) {
        for (; fade >= 0; fade = flat.fades[fade].parent) {
            const Group* group = flat.fades[fade].group;
            if (group && !group->takesTouches) return true;
        }
        return false;
    };
    const auto isMasked = [&](int index) {
        for (; index >= 0; index = flat.masks[index].parent) {
            if (!flat.masks[index].mask->Shows(world)) return true;
        }
        return false;
    };
    for (auto item = flat.items.rbegin(); item != flat.items.rend(); ++item) {
        const Graphic& graphic = *item->graphic;
        if (!graphic.takesTouches || !item->canvas->takesTouches || item->rect->ToWorld().IsDegenerate()) continue;
        const Vec2 localPoint = item->rect->ToLocal(world);
        if (!item->rect->LocalBox().Contains(localPoint) || letsTouchesThrough(item->fade) || isMasked(item->maskIndex))
            continue;
        if (graphic.IsTouchableAt(localPoint)) return item->graphic;
    }
    return nullptr;
}

void Canvas::OnValueChanged() {
    canvasOrderChanged = true;
    if (!takesTouches) Touches::CancelClicks();
}
