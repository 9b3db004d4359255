#include "ui/common/LayoutExtensions.h"

#include <algorithm>
#include <cmath>

#include "core/FibraUtil.h"
#include "ui/common/RectTransformExtensions.h"

float Utility::GetScreenLerpT() {
    constexpr float kMinAspectRatio = 16.0f / 9, kMaxAspectRatio = 21.0f / 9;
    const InterfaceCamera& camera = Canvas::Camera();
    return (static_cast<float>(camera.Height()) / static_cast<float>(camera.Width()) - kMinAspectRatio) /
           (kMaxAspectRatio - kMinAspectRatio);
}

Vec3 Utility::ConvertLocalPosition(const RectTransform* transform, Vec3 localPosition,
                                   const RectTransform* targetTransform) {
    const Vec2 place = targetTransform->ToLocal(transform->ToWorld()({localPosition.x, localPosition.y}));
    return {place.x, place.y, 0};
}

Vec3 Utility::ConvertScreenPositionToLocalPosition(const RectTransform* rect, Vec2 screenPoint,
                                                   const InterfaceCamera& camera) {
    const Vec2 place = rect->ToLocal(camera.WindowToWorld(screenPoint));
    return {place.x, place.y, 0};
}

float ScreenFitted::Fit(float at169, float at219) {
    const float fitted = at169 + (at219 - at169) * std::clamp(Utility::GetScreenLerpT(), 0.0f, 1.0f);
    return std::isnan(fitted) ? at169 : fitted;
}

float FixAnchoredPositionYByScreenTComponent::FixScreen() {
    RectTransformExtensions::SetAnchoredPositionY(Rect(), GetFixY());
    return fixY;
}

float FixScaleByScreenTComponent::FixScreen() {
    RectTransformExtensions::SetLocalScale(Rect(), scaleY = Fit(scale169, scale219));
    return scaleY;
}

void FixTopByScreenTComponent::OnEnable() { RectTransformExtensions::SetTop(Rect(), Fit(top169, top219)); }

void ForceRebuildLayout::DoRebuildImmediately() {
    Layout::Now(GetNode());
    if (GetNode()->Parent()) Layout::Now(GetNode()->Parent());
}

void ForceRebuildLayout::DoRebuildNextFrame() {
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
    const float room = parent->Width();
    RectTransform::Of(GetNode())->SetWidth(std::clamp(room - another->PreferredWidth() - space, 0.0f, room));
}

void SettingSubTitleItem::ChangeLineWidth() {
    if (!settingSubTitleItem || !lineImageLeft || !lineImageRight || !subTitleText) return;
    const float room = settingSubTitleItem->Width();
    const float width = std::clamp((room - subTitleText->PreferredWidth()) * 0.5f - space, 0.0f, room);
    for (RectTransform* line : {lineImageLeft.Get(), lineImageRight.Get()}) {
        RectTransformExtensions::SetSizeDeltaWidth(line, width);
    }
}

void HorizontalAdapter::Calculate() {
    float sum = 0;
    const auto& children = GetNode()->Children();
    targetPos.resize(std::max(targetPos.size(), children.size()));
    const float share = Animaction ? std::clamp(Speed.Get(), 0.0f, 1.0f) : 1;
    bool first = true;
    for (std::size_t i = 0; i < children.size(); ++i) {
        if (!children[i]->Active()) continue;
        RectTransform* const rect = RectTransform::Of(children[i]);
        const float width = rect->Width();
        if (!std::exchange(first, false)) sum += Gap;
        sum += width * rect->Scale().x;
        targetPos[i] += (sum - width - targetPos[i]) * share;
        rect->SetAnchors({0, rect->AnchorMin().y}, {0, rect->AnchorMax().y});
        rect->SetWidth(width);
        RectTransformExtensions::SetAnchoredPositionX(rect, targetPos[i] + width * rect->Pivot().x);
    }
    RectTransform::Of(GetNode())->SetWidth(sum);
}

void AlphaTestImage::OnCreate() {
    if (Image* image = GetNode()->Get<Image>()) image->clearCorners = true;
}
