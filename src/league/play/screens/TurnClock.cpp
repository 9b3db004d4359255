/*
 * Shows the seconds left until the stroke's deadline, computed anew from server time on each tick
 * rather than counted down, so that delays don't add up. PlayCountDownAnim starts the ticks; Hide
 * and Clear stop them and remove the panel, with and without a fade.
 */
#include "league/play/screens/TurnClock.h"

#include <algorithm>

#include "engine/canvas/Motion.h"
#include "league/LG.h"

void TurnClock::PlayCountDownAnim() {
    ClearCountDownAnim();
    if (!LG::Match().HasCurrentGame() || LG::Match().IsAllEnd()) return;
    Motion::Alpha(countDownPanel.Get(), 1, 0.2f);
    // The sequence first ticks after a second, so the panel is filled here. This first tick stays
    // green even with 8 s left.
    OnCountDownOnce(true);
    countDownSeq_ = Tweens::NewSequence(this);
    countDownSeq_.AppendInterval(1).AppendCallback([this] { OnCountDownOnce(false); }).SetLoops(kEndless);
}

void TurnClock::OnCountDownOnce(bool isFirst) {
    if (!LG::Match().HasCurrentGame()) return;  // a new login is under way
    constexpr std::int64_t kUrgentSeconds = 10, kMaxShownSeconds = 60;
    // Division truncates towards zero: -500 ms still gives 0, and the ticks end from -1000 ms on.
    const std::int64_t remainingSeconds = (LG::Match().GetHitEndTimeEx() - LG::Time().ServerTimeEx()) / 1000;
    const bool isUrgent = remainingSeconds <= kUrgentSeconds && !isFirst;
    countDownImage->fill =
        static_cast<float>(std::clamp<std::int64_t>(remainingSeconds, 0, kMaxShownSeconds)) / kMaxShownSeconds;
    countDownText->text = std::to_string(std::clamp<std::int64_t>(remainingSeconds, 0, kMaxShownSeconds));
    countDownText->color = countDownImage->color = isUrgent ? countDownRedColor.Get() : countDownGreenColor.Get();
    if (remainingSeconds < 0) return ClearCountDownAnim();
    if (!isUrgent) return;
    // Completes the previous pulse, so that the next starts at normal size.
    redSeq_.Kill(true);
    RectTransform* const rect = RectTransform::Of(countDownPanel->GetNode());
    redSeq_ = Tweens::NewSequence(this);
    redSeq_.Append(Motion::Scale(rect, 1.2f, 0.1f).SetEase(Ease::Linear))
        .Append(Motion::Scale(rect, 1, 0.1f).SetEase(Ease::Linear));
}

void TurnClock::ClearCountDownAnim() {
    countDownSeq_.Kill();
    redSeq_.Kill();
    RectTransform::Of(countDownPanel->GetNode())->SetScale({1, 1, 1});
}

void TurnClock::Hide() {
    ClearCountDownAnim();
    // Stops a fade-in that may still be running against this fade-out.
    Tweens::Kill(countDownPanel.Get());
    Motion::Alpha(countDownPanel.Get(), 0, 0.2f);
}

void TurnClock::Clear() {
    ClearCountDownAnim();
    Tweens::Kill(countDownPanel.Get());
    countDownPanel->alpha = 0;
}
