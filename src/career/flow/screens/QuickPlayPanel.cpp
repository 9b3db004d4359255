/*
 * Speeds up a ceremony for as long as a finger is down: a press passes true to the OnQuickPlay
 * callback, a release false. Chevrons pulse in place of the tip meanwhile. Both states change the
 * same tip text, so each kills its tween first.
 */
#include "career/flow/screens/QuickPlayPanel.h"

#include "engine/canvas/Motion.h"

namespace {
constexpr float kTipAlpha = 0.5f, kDimAlpha = 0.4f, kFadeSeconds = 0.3f;
}

void QuickPlayPanel::OnEnable() {
    dragActionComponent->PointerDownAction = [this](Touch&) { StartQuickPlay(); };
    dragActionComponent->PointerUpAction = dragActionComponent->PointerExitAction = [this](Touch&) { StopQuickPlay(); };
}

void QuickPlayPanel::StartQuickPlay() {
    PlayQuickPlayAnim();
    if (OnQuickPlay) OnQuickPlay(true);
}

void QuickPlayPanel::StopQuickPlay() {
    ClearQuickPlayAnim();
    if (OnQuickPlay) OnQuickPlay(false);
}

void QuickPlayPanel::PlayShowTip() {
    Tweens::Kill(quickPlayTipText);
    quickPlayTipText->SetAlpha(0);
    Motion::Alpha(quickPlayTipText, kTipAlpha, kFadeSeconds).SetDelay(5);
}

// The chevrons light up one after another, each once a second.
void QuickPlayPanel::PlayQuickPlayAnim() {
    Tweens::Kill(quickPlayTipText);
    quickPlayTipText->GetNode()->SetActive(false);
    quickPlayItem->SetActive(true);
    for (int i = 0; i < playImageList.Count(); ++i) {
        Image* const chevron = playImageList[i];
        const float delaySeconds = 0.2f * static_cast<float>(i);
        Tweens::Kill(chevron);
        chevron->SetAlpha(kDimAlpha);
        const Sequence sequence = Tweens::NewSequence(chevron);
        sequence.AppendInterval(delaySeconds)
            .Append(Motion::Alpha(chevron, 1, kFadeSeconds))
            .Append(Motion::Alpha(chevron, kDimAlpha, kFadeSeconds));
        // The rest fills each cycle up to one second, which keeps the chevrons in step: for the
        // second one 0.2 + 0.3 + 0.3 + 0.2. The third has a rest of 0, so there is no room for a
        // fourth.
        sequence.AppendInterval(0.4f - delaySeconds).SetLoops(kEndless);
    }
}

void QuickPlayPanel::ClearQuickPlayAnim() {
    Tweens::Kill(quickPlayTipText);
    // A press during the tip's delay of five seconds cancels that delay, so the tip stands at its
    // final alpha right after the release.
    quickPlayTipText->SetAlpha(kTipAlpha);
    quickPlayTipText->GetNode()->SetActive(true);
    quickPlayItem->SetActive(false);
    for (const auto& chevron : playImageList) Tweens::Kill(chevron.Get());
}
