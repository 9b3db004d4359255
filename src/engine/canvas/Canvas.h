// The interface as a whole: how it lies in the window, its layout, its drawing, and what a touch hits.
// World units are design units; the middle of the window is (0, 0).
#pragma once

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"

class Graphic;

constexpr Vec2 kDesignSize{720, 1280};

// Turns places: window (pixels, y up from the left-bottom corner), view (0 to 1 over the window) and world.
class InterfaceCamera {
public:
    int Width() const { return width_; }  // of the window, pixels
    int Height() const { return height_; }
    float PixelsPerUnit() const;  // min(width / 720, height / 1280)
    Vec2 WindowToWorld(Vec2 window) const;
    Vec2 WorldToWindow(Vec2 world) const;
    Vec2 WindowToView(Vec2 window) const;
    Vec2 ViewToWindow(Vec2 view) const;
    Vec2 WorldToView(Vec2 world) const { return WindowToView(WorldToWindow(world)); }
    Vec2 ViewToWorld(Vec2 view) const { return WindowToWorld(ViewToWindow(view)); }

    // The interface as it lies now, in the window's size, without alpha; also headless and minimised. Call it at the
    // end of a frame. Whoever takes it owns it.
    TexturePtr TakePicture() const;

private:
    friend class Canvas;
    int width_ = 720, height_ = 1280;
};

// The main canvas is the root of all that is drawn. A further one on a node below it lifts that node out of the order
// of the tree: a higher order lies above, for touches too.
class Canvas final : public Component {
public:
    // The root "Canvas" with its child "UIContent"; made on first use.
    static Canvas& Main();
    static InterfaceCamera& Camera();
    // The window layer and drive files: the size in pixels, at the start and after each change.
    static void SetWindow(int width, int height);

    Value<int> order{this, "order", 0};
    Value<bool> takesTouches{this, "takesTouches", true};  // off: nothing here is hit, and no running touch clicks

    // 720 wide, in the middle; its height follows the window between 1280 and this greatest height.
    RectTransform* Content() const { return content_.Get(); }
    void FitContent(float greatestHeight = 1680);

    // What each frame does; tests may call them alone.
    static void LayOut();
    static void Draw();
    // The topmost drawn graphic that takes touches at this place of the world.
    static Graphic* Hit(Vec2 world);

    void OnValue() override;

private:
    Ref<RectTransform> content_;
};
