/*
 * Shows each message in a pooled TipItem. An item pops in, drifts upward, then fades, moving from
 * Waiting through Hiding to Disable. A new message makes the older items fade early, and every
 * item reports its end to OnTipEnd, which returns it to the pool and closes the window after the
 * last one.
 */
#include "ui/common/screens/TipsUI.h"

#include <algorithm>
#include <cmath>

#include "core/AudioManager.h"
#include "engine/canvas/Motion.h"
#include "ui/framework/UIController.h"

void TipItem::SetText(const std::string& message) {
    tipText->text = message;
    const RectTransform* text = tipText->Rect();
    // A size delta of (-40, -20) means margins of (40, 20); the text then wraps at 620 - 40 = 580
    // with the default greatestWidth.
    const Vec2 margins = text->SizeDelta() * -1;  // the text fills the capsule except for these margins
    float width = std::min(std::ceil(tipText->PreferredWidth()), greatestWidth - margins.x);
    const float height = std::ceil(tipText->PreferredHeight(width));
    // Make it as narrow as the number of lines allows, so that no single word is left on the last line.
    constexpr float kStep = 10;
    while (width > kStep && std::ceil(tipText->PreferredHeight(width - kStep)) == height) width -= kStep;
    tipItem->SetSizeDelta(Vec2{width, height} + margins);
}

void TipItem::PlayAnim(std::function<void(TipItem*)> callback) {
    playEndCallBack_ = std::move(callback);
    // Items are reused, so sequences left from an earlier run must not go on moving this one.
    waitSequence_.Kill();
    hideSequence_.Kill();
    RectTransform* rect = RectTransform::Of(GetNode());
    rect->SetScale({0.7f, 0.7f, 0.7f});
    rect->SetLocalPosition({});
    Group::Of(tipItem->GetNode())->alpha = 1;
    animState_ = AnimState::Waiting;

    waitSequence_ = Tweens::NewSequence(this);
    waitSequence_.Append(Motion::Scale(rect, 1, showTime).SetEase(Ease::OutBack));
    waitSequence_.Append(Motion::LocalY(tipItem, 20, stayTime).SetEase(Ease::Linear));
    waitSequence_.AppendCallback([this] { CheckQuickHide(); });
}

void TipItem::CheckQuickHide() {
    // Reached both when the waiting ends and when a newer tip arrives; only the first call starts
    // the fade.
    if (animState_ != AnimState::Waiting) return;
    waitSequence_.Kill();
    PlayHideAnim();
}

void TipItem::PlayHideAnim() {
    animState_ = AnimState::Hiding;
    hideSequence_ = Tweens::NewSequence(this);
    hideSequence_.Append(Motion::LocalY(tipItem, 130, fadeoutTime));
    hideSequence_.Join(Motion::Alpha(Group::Of(tipItem->GetNode()), 0, fadeoutTime));
    hideSequence_.AppendCallback([this] {
        animState_ = AnimState::Disable;
        hideSequence_.Kill();
        // Empties the member before the call, so the callback runs once and one set during the
        // call isn't lost.
        if (const auto callback = std::exchange(playEndCallBack_, nullptr)) callback(this);
    });
}

void TipsUI::OnCreate() { tipItemPool_.InitComponentPool(tipTemplate, 3, tipParent); }

void TipsUI::OnPropertiesSet() {
    AudioManager::Instance().PlaySound(SoundId::TIPS_POPUP);
    // Taken before the new item leaves the pool, so that the new tip isn't told to fade as well.
    const auto visibleTips = tipItemPool_.GetOutComponentSet();
    for (const auto& olderTip : visibleTips) {
        if (olderTip) olderTip->CheckQuickHide();
    }
    TipItem* tip = tipItemPool_.GetComponentFormPool();
    if (!tip) return;
    tip->GetNode()->SetAsLastSibling();
    tip->SetText(Properties().message);
    tip->PlayAnim([this](TipItem* endedTip) { OnTipEnd(endedTip); });
}

void TipsUI::OnTipEnd(TipItem* tip) {
    tipItemPool_.ReturnComponentToPool(tip, true);
    // Must follow the return to the pool, or the ended tip would still count as visible.
    if (tipItemPool_.GetOutComponentSet().empty()) UIController::Instance().CloseWindow<TipsUI>();
}
