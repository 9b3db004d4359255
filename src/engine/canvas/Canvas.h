// The whole interface: its position in the window, its layout and drawing, and what a touch hits. World coordinates are
// in units, of which the window always shows at least 720 x 1280; (0, 0) is its middle.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Sprites.h"
#include "engine/scene/Field.h"

class Graphic;

constexpr Vec2 kDesignSize{720, 1280};

// Converts between positions in the window (pixels, y up from the bottom-left corner), in the view (0 to 1 across the
// window) and in the world.
class InterfaceCamera {
public:
    int Width() const { return width_; }  // the window's width in pixels
    int Height() const { return height_; }
    float PixelsPerUnit() const;  // min(width / 720, height / 1280)
    Vec2 WindowToWorld(Vec2 window) const;
    Vec2 WorldToWindow(Vec2 world) const;
    Vec2 WindowToView(Vec2 window) const;
    Vec2 ViewToWindow(Vec2 view) const;
    Vec2 WorldToView(Vec2 world) const { return WindowToView(WorldToWindow(world)); }
    Vec2 ViewToWorld(Vec2 view) const { return WindowToWorld(ViewToWindow(view)); }

    // Draws the interface as it is now into a texture of the window's size, without alpha. Also works headless and
    // minimised. Call it at the end of a frame, when the layout is done.
    TexturePtr TakeScreenshot() const;

private:
    friend class Canvas;
    int width_ = 720, height_ = 1280;
};

// The main canvas is the root of everything that is drawn. Another canvas on a node below it takes that node out of the
// tree's drawing order: a higher `order` lies on top, for touches too.
class Canvas final : public Component {
public:
    // The root "Canvas" with its child "UIContent"; made on first use.
    static Canvas& Main();
    static InterfaceCamera& Camera();
    // The window layer and drive files call this at the start and whenever the size (pixels) has changed.
    static void SetWindowSize(int width, int height);

    Value<int> order{this, "order", 0};
    // False: nothing on this canvas can be touched, and touches that are already down will not click.
    Value<bool> takesTouches{this, "takesTouches", true};

    // The area for screens: centred, 720 wide, as high as the window but at least 1280 and at most `maxHeight`.
    RectTransform* Content() const { return content_.Get(); }
    void FitContentToWindow(float maxHeight = 1680);

    // These are called in every frame. Tests may call them directly.
    static void LayOut();
    static void Draw();
    // The topmost graphic that takes touches at this position, drawn or not; null when there is none.
    static Graphic* HitTest(Vec2 world);

    void OnValueChanged() override;

private:
    Ref<RectTransform> content_;
};
