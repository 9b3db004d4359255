// Converts positions between rectangles. Below are components that a template can put on a node. Most of them fit the
// node to the shape of the screen, or to a text beside it:
//     <Node><Component class="FixTopByScreenTComponent" top169="20" top219="80"/></Node>
// Values ending in 169 are for a screen of 16:9, those ending in 219 for one of 21:9. Between these, they are
// interpolated; "ScreenT" stands for the way from one to the other.
#pragma once

#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/template/LocalText.h"

namespace Utility {
float GetScreenLerpT();  // 0 for a window of 9:16, 1 for one of 9:21; not clamped
inline float GetScreenLerpT(const Node*) { return GetScreenLerpT(); }
// Converts a position in one rectangle to one in another. Both are measured from the pivot.
Vec3 ConvertLocalPosition(const RectTransform* transform, Vec3 localPosition, const RectTransform* targetTransform);
// Converts a position in the window (pixels, y up) to one in a rectangle, measured from its pivot. z is 0.
Vec3 ConvertScreenPositionToLocalPosition(const RectTransform* rect, Vec2 screenPoint,
                                          const InterfaceCamera& camera = Canvas::Camera());
}  // namespace Utility

// The base class of components that fit a rectangle to the screen, again when the window's shape changes. That is
// `rectTransform` if the template sets it, else the rectangle of the component's own node.
class ScreenFitted : public Component {
public:
    Field<RectTransform> rectTransform{this, "rectTransform", kOptional};
    void OnFrame() override;

protected:
    RectTransform* Rect() const { return rectTransform ? rectTransform.Get() : RectTransform::Of(GetNode()); }
    static float InterpolateForAspectRatio(float at169, float at219);

private:
    float screenT_ = Utility::GetScreenLerpT();  // in the last frame
};

class FixAnchoredPositionYByScreenTComponent final : public ScreenFitted {
public:
    Value<float> y219{this, "y219", 190}, y169{this, "y169", 180};
    Value<bool> fixOnEnable{this, "fixOnEnable", true};
    float fixY = 0;  // the latest result of GetFixY

    float FixScreen();
    float GetFixY() { return fixY = InterpolateForAspectRatio(y169, y219); }
    void OnEnable() override {
        if (fixOnEnable) FixScreen();
    }
};

class FixHeightByScreenTComponent final : public ScreenFitted {
public:
    Value<float> height219{this, "height219", 190}, height169{this, "height169", 180};
    void OnEnable() override { Rect()->SetHeight(InterpolateForAspectRatio(height169, height219)); }
};

class FixScaleByScreenTComponent final : public ScreenFitted {
public:
    Value<float> scale219{this, "scale219", 1}, scale169{this, "scale169", 1};
    float scaleY = 1;  // result of the last FixScreen

    float FixScreen();
    void OnEnable() override { FixScreen(); }
};

class FixTopByScreenTComponent final : public ScreenFitted {
public:
    Value<float> top219{this, "top219", 0}, top169{this, "top169", 0};
    void OnEnable() override;
};

// Lays out its node and then the parent, for texts that are set while a screen opens.
class ForceRebuildLayout final : public Component {
public:
    Value<bool> doRebildOnEnable{this, "doRebildOnEnable", true};

    void DoRebuildImmediately();
    void DoRebuildNextFrame();
    void DoRebuildBoth();
    void OnEnable() override {
        if (doRebildOnEnable) DoRebuildBoth();
    }
};

// Makes its node as wide as the space that the text `another` leaves in `parent`.
class SetWidthByAnotherWidth final : public Component {
public:
    Field<RectTransform> parent{this, "parent", kOptional};
    Field<Text> another{this, "another", kOptional};
    Value<float> space{this, "space", 0};

    void RefreshWidth();
};

// A title with a line on each side. The lines fill the rest of the row.
class SettingSubTitleItem final : public Component, public TextListener {
public:
    Field<RectTransform> settingSubTitleItem{this, "settingSubTitleItem", kOptional};  // the whole row
    Field<RectTransform> lineImageLeft{this, "lineImageLeft", kOptional},
        lineImageRight{this, "lineImageRight", kOptional};
    Field<Text> subTitleText{this, "subTitleText", kOptional};
    Value<float> space{this, "space", 60};

    void ChangeLineWidth();
    void OnTextChanged() override { ChangeLineWidth(); }
};

// Puts its children in a row. When one is shown or hidden, the others glide to their new positions.
class HorizontalAdapter final : public Component {
public:
    Value<bool> CalculateEveryFrame{this, "CalculateEveryFrame", true}, Animaction{this, "Animaction", true};
    Value<float> Gap{this, "Gap", 0}, Speed{this, "Speed", 0.1f};  // Speed: share of the remaining distance per frame
    std::vector<float> targetPos;                                  // current x of each child, not yet its final one

    void Calculate();
    void OnFrame() override {
        if (CalculateEveryFrame) Calculate();
    }
};

// Lets touches fall through the transparent parts of its node's Image.
class AlphaTestImage final : public Component {
public:
    void OnCreate() override;
};
