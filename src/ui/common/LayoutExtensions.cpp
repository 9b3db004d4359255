/*
 * Converts positions between rectangles, and adapts sizes and positions to the window or to
 * neighbouring nodes. GetScreenLerpT turns the window's shape into a fraction,
 * InterpolateForAspectRatio limits it and blends two values with it, and ScreenFitted::OnFrame
 * runs OnEnable again when the fraction changes. The width calculations use the current size of a
 * text or of children, so they must run again after that changes.
 */
#include "ui/common/LayoutExtensions.h"

#include <algorithm>
#include <cmath>

#include "core/FibraUtil.h"
#include "ui/common/RectTransformExtensions.h"

float Utility::GetScreenLerpT() {
    constexpr float kMinAspectRatio = 16.0f / 9, kMaxAspectRatio = 21.0f / 9;
    const InterfaceCamera& camera = Canvas::Camera();
    // A window of 1080 by 2160 has a ratio of 2, which gives about 0.4.
    return (static_cast<float>(camera.Height()) / static_cast<float>(camera.Width()) - kMinAspectRatio) /
           (kMaxAspectRatio - kMinAspectRatio);
}

Vec3 Utility::ConvertLocalPosition(const RectTransform* transform, Vec3 localPosition,
                                   const RectTransform* targetTransform) {
    const Vec2 position = targetTransform->ToLocal(transform->ToWorld()({localPosition.x, localPosition.y}));
    return {position.x, position.y, 0};
}

Vec3 Utility::ConvertScreenPositionToLocalPosition(const RectTransform* rect, Vec2 screenPoint,
                                                   const InterfaceCamera& camera) {
    const Vec2 position = rect->ToLocal(camera.WindowToWorld(screenPoint));
    return {position.x, position.y, 0};
}

void ScreenFitted::OnFrame() {
    const float screenT = Utility::GetScreenLerpT();
    // This is the virtual OnEnable, so a FixAnchoredPositionYByScreenTComponent with fixOnEnable
    // off is not moved here.
    if (std::exchange(screenT_, screenT) != screenT) OnEnable();  // fits it again
}

float ScreenFitted::InterpolateForAspectRatio(float at169, float at219) {
    const float value = at169 + (at219 - at169) * std::clamp(Utility::GetScreenLerpT(), 0.0f, 1.0f);
    // A window with neither width nor height makes the fraction NaN, which passes through the
    // clamp. The value for 16:9 is used then.
    return std::isnan(value) ? at169 : value;
}

float FixAnchoredPositionYByScreenTComponent::FixScreen() {
    RectTransformExtensions::SetAnchoredPositionY(Rect(), GetFixY());
    return fixY;
}

float FixScaleByScreenTComponent::FixScreen() {
    RectTransformExtensions::SetLocalScale(Rect(), scaleY = InterpolateForAspectRatio(scale169, scale219));
    return scaleY;
}

void FixTopByScreenTComponent::OnEnable() {
    RectTransformExtensions::SetTop(Rect(), InterpolateForAspectRatio(top169, top219));
}

void ForceRebuildLayout::DoRebuildImmediately() {
    Layout::RunNow(GetNode());
    if (GetNode()->Parent()) Layout::RunNow(GetNode()->Parent());
}

void ForceRebuildLayout::DoRebuildNextFrame() {
    // The component may be destroyed before the next frame, so a Ref is captured and checked.
    FibraUtil::RunNextFrame([self = Ref<ForceRebuildLayout>(this)] {
        if (self) self->DoRebuildImmediately();
    });
}

void ForceRebuildLayout::DoRebuildBoth() {
    DoRebuildImmediately();
    DoRebuildNextFrame();
}

void SetWidthByAnotherWidth::RefreshWidth() {
    if (!parent || !another) return;
    const float availableWidth = parent->Width();
    // A parent of 300, a text of 100 and a space of 20 give 180. A text that is too wide gives 0,
    // not a negative width.
    RectTransform::Of(GetNode())->SetWidth(
        std::clamp(availableWidth - another->PreferredWidth() - space, 0.0f, availableWidth));
}

void SettingSubTitleItem::ChangeLineWidth() {
    if (!settingSubTitleItem || !lineImageLeft || !lineImageRight || !subTitleText) return;
    const float availableWidth = settingSubTitleItem->Width();
    // With a row of 600, a text of 200 and a space of 60, each line gets 200 - 60 = 140.
    const float width =
        std::clamp((availableWidth - subTitleText->PreferredWidth()) * 0.5f - space, 0.0f, availableWidth);
    for (RectTransform* lineImage : {lineImageLeft.Get(), lineImageRight.Get()}) {
        RectTransformExtensions::SetSizeDeltaWidth(lineImage, width);
    }
}

void HorizontalAdapter::Calculate() {
    float totalWidth = 0;
    const auto& children = GetNode()->Children();
    // Positions belong to child indices. The list never shrinks, and new entries start at 0.
    targetPos.resize(std::max(targetPos.size(), children.size()));
    const float moveFraction = Animaction ? std::clamp(Speed.Get(), 0.0f, 1.0f) : 1;
    bool isFirst = true;
    for (std::size_t i = 0; i < children.size(); ++i) {
        if (!children[i]->IsActive()) continue;
        RectTransform* const rect = RectTransform::Of(children[i]);
        const float width = rect->Width();
        if (!std::exchange(isFirst, false)) totalWidth += Gap;
        totalWidth += width * rect->Scale().x;
        // With a share of 0.1, a child at 0 that belongs at 100 moves to 10, 19 and then 27.1.
        targetPos[i] += (totalWidth - width - targetPos[i]) * moveFraction;
        // Makes positions count from the parent's left edge. New anchors can change the width of a
        // stretched child, so the measured width is set again afterwards.
        rect->SetAnchors({0, rect->AnchorMin().y}, {0, rect->AnchorMax().y});
        rect->SetWidth(width);
        RectTransformExtensions::SetAnchoredPositionX(rect, targetPos[i] + width * rect->Pivot().x);
    }
    RectTransform::Of(GetNode())->SetWidth(totalWidth);
}

void AlphaTestImage::OnCreate() {
    if (Image* image = GetNode()->Get<Image>()) image->clearCorners = true;
}
