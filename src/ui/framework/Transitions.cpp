/*
 * Plays the animations with which screens open or close. The callback given to Animate waits in a
 * member until the animation ends, so that a later call can still deliver it. SimpleFadeTransition
 * counts down in OnFrame, while the other two wait in a coroutine. The fade and the clip end a
 * pending run before they start a new one; WindowFX lets its current entrance go on.
 */
#include "ui/framework/Transitions.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Motion.h"

namespace Pellan::UIFramework {

// The member is emptied before the call, so a callback that starts the next fade finds nothing
// pending, and the action it stores isn't wiped afterwards.
void SimpleFadeTransition::Finish() {
    if (const auto action = std::exchange(currentAction_, nullptr)) action();
}

void SimpleFadeTransition::Animate(Node* target, std::function<void()> callWhenFinished) {
    if (currentAction_) {
        // The interrupted fade jumps to its end value, because its callback may rely on a finished
        // fade.
        if (canvasGroup_) canvasGroup_->alpha = fadeOut ? 0.0f : 1.0f;
        Finish();
    }
    canvasGroup_ = Group::Of(target);
    currentAction_ = std::move(callWhenFinished);
    timer_ = fadeDuration;
    canvasGroup_->alpha = fadeOut ? 1.0f : 0.0f;
    shouldAnimate_ = true;
}

void SimpleFadeTransition::OnFrame() {
    if (!shouldAnimate_) return;
    if (timer_ > 0) {
        timer_ -= Clock::DeltaTime();
        // With a fadeDuration of 0.5 and 0.2 seconds left, remaining is 0.4: alpha is 0.4 when
        // fading out and 0.6 when fading in. The clamp catches the last step, which can take the
        // timer below zero. A duration of 0 never gets here, so nothing is divided by zero.
        const float remaining = std::clamp(timer_ / fadeDuration, 0.0f, 1.0f);
        if (canvasGroup_) canvasGroup_->alpha = fadeOut ? remaining : 1 - remaining;
        return;
    }
    if (canvasGroup_) canvasGroup_->alpha = 1;  // also after fading out: it must be opaque when shown again
    shouldAnimate_ = false;
    Finish();
}

void Examples::LegacyAnimationScreenTransition::FinishPrevious() {
    if (const auto callback = std::exchange(previousCallbackWhenFinished_, nullptr)) callback();
    // Without this, the old Play would wake up later and call the next run's callback too early.
    StopAllCoroutines();
}

void Examples::LegacyAnimationScreenTransition::Animate(Node* target, std::function<void()> callWhenFinished) {
    FinishPrevious();
    auto* player = target->Get<ClipPlayer>();
    if (!player) {
        Log::Error("[LegacyAnimationScreenTransition] No Animation component in " + target->Name());
        // The caller still gets its callback, so it doesn't wait for an animation that can't play.
        return callWhenFinished();
    }
    StartCoroutine(Play(player, std::move(callWhenFinished)));
}

Coroutine Examples::LegacyAnimationScreenTransition::Play(ClipPlayer* player, std::function<void()> callWhenFinished) {
    // Kept in the member and not only in the coroutine, so that FinishPrevious can call it if a
    // new run cuts this one short.
    previousCallbackWhenFinished_ = std::move(callWhenFinished);
    player->Clear();
    player->backwards = playReverse;
    player->Play(clip);
    co_await Wait::Seconds(ClipPlayer::Length(clip));
    if (const auto callback = std::exchange(previousCallbackWhenFinished_, nullptr)) callback();
}

}  // namespace Pellan::UIFramework

void WindowFX::Animate(Node*, std::function<void()> callWhenFinished) {
    if (riseCoroutine_.IsRunning()) {  // already playing: both callbacks are called at its end
        pendingCallbacks_.push_back(std::move(callWhenFinished));
        return;
    }
    if (panel) {
        // A tween that is still running would overwrite the start value set next.
        Tweens::Kill(panel.Get());
        panel->SetScale({startSize, startSize, startSize});
        Motion::Scale(panel, 1, showTime);
    }
    if (!isNeedJumpDarkFade) {
        Group* group = Group::Of(GetNode());
        Tweens::Kill(group);
        group->alpha = 0;
        Motion::Alpha(group, 1, showTime);
    }
    PlayButtonAnim(std::move(callWhenFinished), true);
}

std::vector<RectTransform*> WindowFX::AnimatedElements() const {
    std::vector<RectTransform*> elements;
    for (const auto* list : {&buttons, &showItems}) {
        for (const auto& element : *list) elements.push_back(element.Get());
    }
    return elements;
}

// Callbacks of a run that is stopped here stay in pendingCallbacks_ and are called when the new
// run ends.
void WindowFX::PlayButtonAnim(std::function<void()> callWhenFinished, bool rebuildShowlist) {
    StopCoroutine(riseCoroutine_);
    if (rebuildShowlist) rise_.SetElements(AnimatedElements());
    if (callWhenFinished) pendingCallbacks_.push_back(std::move(callWhenFinished));
    riseCoroutine_ = StartCoroutine(rise_.Run(showTime, showTime, [this] {
        // The list is emptied first, so a callback may start another run and add to the list
        // without disturbing this loop.
        for (const auto& callback : std::exchange(pendingCallbacks_, {})) callback();
    }));
}

bool WindowFX::IsPlaying() const {
    std::vector<RectTransform*> elements = AnimatedElements();
    elements.push_back(RectTransform::Of(GetNode()));
    return riseCoroutine_.IsRunning() || std::any_of(elements.begin(), elements.end(), [](const RectTransform* rect) {
               return rect && (Tweens::IsTweening(rect) || Tweens::IsTweening(rect->GetNode()->Get<Group>()));
           });
}

void WindowFX::OnDisable() {
    rise_.Finish();
    pendingCallbacks_.clear();  // a hidden screen would ignore these callbacks
}
