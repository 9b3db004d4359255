/*
 * Runs the countdown as a chain of tween callbacks: Play queues the digits, then ShowTimer lifts
 * the clock out of its parent, and FlyTimerBack starts a second sequence that ends in Stop.
 * Prepare must come first, because it stores the clock that the later steps move. Stop is the one
 * way out, both for a finished flight and for an early end, so restoring the clock and calling
 * `onFinished_` happen only there.
 */
#include "league/green/screens/GreenOpening.h"

#include "core/AudioManager.h"
#include "engine/canvas/RectTransform.h"

namespace {
Tween ScaleTo(RectTransform* rect, Vec3 scale, float seconds) {
    return Tweens::To(
        rect, [rect] { return rect->Scale(); }, [rect](Vec3 value) { rect->SetScale(value); }, scale, seconds);
}
}  // namespace

void GreenOpening::Prepare(RectTransform* timer) {
    timer_ = timer;
    GetNode()->SetActive(true);
    GetNode()->SetAsLastSibling();
    openingCountdownText->GetNode()->SetActive(false);
    timer->GetNode()->SetActive(false);
}

void GreenOpening::Play(std::function<void()> onFinished) {
    onFinished_ = std::move(onFinished);
    openingCountdownText->GetNode()->SetActive(true);
    RectTransform* const digit = openingCountdownText->Rect();
    sequence_ = Tweens::NewSequence(this);
    // Each digit takes one second, 0.2 to shrink and 0.8 to wait, so the clock appears after 3 s,
    // starts its flight at 3.2 s and lands at 3.7 s.
    for (const int number : {3, 2, 1}) {
        sequence_.AppendCallback([this, number] { ShowDigit(number); });
        sequence_.Append(ScaleTo(digit, {1, 1, 1}, 0.2f).SetEase(Ease::OutBack)).AppendInterval(0.8f);
    }
    sequence_.AppendCallback([this] { ShowTimer(); }).AppendInterval(0.2f).AppendCallback([this] { FlyTimerBack(); });
    sequence_.SetUnscaledTime();
}

void GreenOpening::ShowDigit(int digit) {
    openingCountdownText->text = std::to_string(digit);
    openingCountdownText->Rect()->SetScale({1.25f, 1.25f, 1});
    AudioManager::Instance().PlaySound(SoundId::CUTDOWN);
    isSoundPlaying_ = true;
}

void GreenOpening::ShowTimer() {
    AudioManager::Instance().PlaySound(SoundId::CUTDOWN, false, 1.3f);
    openingCountdownText->GetNode()->SetActive(false);
    Node* const timer = timer_->GetNode();
    timer->SetActive(true);
    // Saved before the clock is moved, since SetParent and the lines after it overwrite these
    // values.
    originalPlacement_ = {timer_->WorldPosition(), timer_->Scale(), timer_->AnchoredPosition(), timer->SiblingIndex(),
                          Ref<Node>(timer->Parent())};
    isTimerMoved_ = true;
    timer_->SetParent(GetNode(), true);
    timer_->SetWorldPosition(RectTransform::Of(GetNode())->WorldPosition());
    timer_->SetScale({originalPlacement_.scale.x * 2, originalPlacement_.scale.y * 2, 1});
}

void GreenOpening::FlyTimerBack() {
    RectTransform* const timer = timer_.Get();
    const Tween flight = Tweens::To(
        timer, [timer] { return timer->WorldPosition(); }, [timer](Vec3 value) { timer->SetWorldPosition(value); },
        originalPlacement_.position, 0.5f);
    // The flight needs the position that ShowTimer saved, so it can't be queued in Play and gets
    // its own sequence.
    sequence_ = Tweens::NewSequence(this);
    sequence_.Append(flight.SetEase(Ease::InOutCubic))
        .Join(ScaleTo(timer, originalPlacement_.scale, 0.5f).SetEase(Ease::InOutCubic));
    sequence_.SetUnscaledTime().OnComplete([this] { Stop(); });
}

void GreenOpening::Stop() {
    sequence_.Kill();
    if (std::exchange(isSoundPlaying_, false)) AudioManager::Instance().StopSound(SoundId::CUTDOWN);
    if (timer_) {
        // The parent comes first: sibling index, scale and anchored position all relate to it.
        if (std::exchange(isTimerMoved_, false) && originalPlacement_.parent) {
            timer_->SetParent(originalPlacement_.parent.Get(), true);
            timer_->GetNode()->SetSiblingIndex(originalPlacement_.siblingIndex);
            timer_->SetScale(originalPlacement_.scale);
            timer_->SetAnchoredPosition(originalPlacement_.anchoredPosition);
        }
        timer_->GetNode()->SetActive(true);
    }
    GetNode()->SetActive(false);
    // Emptied before the call, so that a second Stop, such as the one from OnDisable, doesn't call
    // it again.
    if (const auto finished = std::exchange(onFinished_, nullptr)) finished();
}
