/*
 * Covers the screen during a request, at first invisibly, then with images that light up in turn.
 * Each opening renews the start time, while a single timeout check keeps running and closes the
 * window once the latest opening is too old. Hiding stops both coroutines and the animation, so
 * that the next opening begins afresh.
 */
#include "ui/common/screens/NetworkMaskUI.h"

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Motion.h"
#include "ui/framework/UIController.h"

namespace {
constexpr float kInvisibleSeconds = 0.3f;  // before the mask appears, so that quick replies don't make it flicker
constexpr float kImageFadeSeconds = 0.1f;  // for an image to fade in, and again to fade out
}  // namespace

void NetworkMaskUI::OnPropertiesSet() {
    const std::string& tip = Properties().tipContent;
    const bool hasTip = !IsBlank(tip);
    tipText->GetNode()->SetActive(hasTip);
    if (hasTip) tipText->text = tip;
}

void NetworkMaskUI::AfterActive() {
    // An opening during the invisible wait starts that wait again.
    StopCoroutine(appearCoroutine_);
    startTime_ = Clock::Time();
    GolfDebug::Log("OpenWindow<NetworkMaskUI> , Refresh start time , startTime = ", startTime_,
                   " , hideTimeInSeconds = ", Properties().hideTimeInSeconds);
    // When the mask is opened again while it is open, the check that is running continues.
    if (!timeoutCoroutine_.IsRunning()) timeoutCoroutine_ = StartCoroutine(CloseAfterTimeout());
    // The images are already moving, so a further opening must not hide the mask again.
    if (sequence_.Alive()) return;
    if (!Properties().waitNetwork) return Appear();
    // The window is open during the wait; only its alpha is zero.
    Group::Of(GetNode())->alpha = 0;
    appearCoroutine_ = StartCoroutine(AppearLater());
}

Coroutine NetworkMaskUI::AppearLater() {
    co_await Wait::RealSeconds(kInvisibleSeconds);
    Appear();
}

void NetworkMaskUI::Appear() {
    Group::Of(GetNode())->alpha = 1;
    sequence_ = Tweens::NewSequence(this);
    // Each image takes 0.2 seconds, so five of them would make a round of one second.
    for (const auto& image : spriteSequence) {
        sequence_.Append(Motion::Alpha(image.Get(), 1, kImageFadeSeconds))
            .Append(Motion::Alpha(image.Get(), 0, kImageFadeSeconds));
    }
    sequence_.SetLoops(kEndless);
}

Coroutine NetworkMaskUI::CloseAfterTimeout() {
    for (double nextCheck = Clock::Time();;) {
        nextCheck += 1;
        co_await Wait::Until([nextCheck] { return Clock::Time() >= nextCheck; });
        // Reads the start time and the limit afresh every second. Opened at 100 with a limit of 5
        // and again at 103.5, the mask is still there at the check at 108 and closes at the one at
        // 109.
        if (Clock::Time() - startTime_ > Properties().hideTimeInSeconds) break;
    }
    GolfDebug::Log("CloseWindow<NetworkMaskUI>");
    UIController::Instance().CloseWindow<NetworkMaskUI>();
}

void NetworkMaskUI::StopAnim() {
    GolfDebug::Log("StopAnim<NetworkMaskUI>");
    StopCoroutine(appearCoroutine_);
    StopCoroutine(timeoutCoroutine_);
    sequence_.Kill();
    // Appear expects dark images, and the killed sequence may have left one half lit.
    for (const auto& image : spriteSequence) image->SetAlpha(0);
}
