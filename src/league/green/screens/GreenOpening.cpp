#include "league/green/screens/GreenOpening.h"

#include "core/AudioManager.h"
#include "engine/canvas/RectTransform.h"

namespace {
Tween ScaleTo(RectTransform* rect, Vec3 scale, float seconds) {
    return Tweens::To(
        rect, [rect] { return rect->Scale(); }, [rect](Vec3 now) { rect->SetScale(now); }, scale, seconds);
}
}  // namespace

void GreenOpening::Prepare(RectTransform* timer) {
    timer_ = timer;
    GetNode()->SetActive(true);
    GetNode()->SetAsLastSibling();
    openingCountdownText->GetNode()->SetActive(false);
    timer->GetNode()->SetActive(false);
}

void GreenOpening::Play(std::function<void()> finished) {
    finished_ = std::move(finished);
    openingCountdownText->GetNode()->SetActive(true);
    RectTransform* const digit = openingCountdownText->Rect();
    sequence_ = Tweens::NewSequence(this);
    for (const int number : {3, 2, 1}) {
        sequence_.Call([this, number] { Count(number); });
        sequence_.Append(ScaleTo(digit, {1, 1, 1}, 0.2f).SetEase(Ease::OutBack)).AppendInterval(0.8f);
    }
    sequence_.Call([this] { ShowTimer(); }).AppendInterval(0.2f).Call([this] { FlyTimerBack(); });
    sequence_.SetUnscaledTime();
}

void GreenOpening::Count(int digit) {
    openingCountdownText->text = std::to_string(digit);
    openingCountdownText->Rect()->SetScale({1.25f, 1.25f, 1});
    AudioManager::Instance().PlaySound(SoundId::CUTDOWN);
    soundPlays_ = true;
}

void GreenOpening::ShowTimer() {
    AudioManager::Instance().PlaySound(SoundId::CUTDOWN, false, 1.3f);
    openingCountdownText->GetNode()->SetActive(false);
    Node* const timer = timer_->GetNode();
    timer->SetActive(true);
    home_ = {timer_->Position(), timer_->Scale(), timer->SiblingIndex(), Ref<Node>(timer->Parent())};
    isAway_ = true;
    timer_->SetParent(GetNode(), true);
    timer_->SetPosition(RectTransform::Of(GetNode())->Position());
    timer_->SetScale({home_.scale.x * 2, home_.scale.y * 2, 1});
}

void GreenOpening::FlyTimerBack() {
    RectTransform* const timer = timer_.Get();
    const Tween flight = Tweens::To(
        timer, [timer] { return timer->Position(); }, [timer](Vec3 now) { timer->SetPosition(now); }, home_.position,
        0.5f);
    sequence_ = Tweens::NewSequence(this);
    sequence_.Append(flight.SetEase(Ease::InOutCubic))
        .Join(ScaleTo(timer, home_.scale, 0.5f).SetEase(Ease::InOutCubic));
    sequence_.SetUnscaledTime().OnComplete([this] { Stop(); });
}

void GreenOpening::Stop() {
    sequence_.Kill();
    if (std::exchange(soundPlays_, false)) AudioManager::Instance().StopSound(SoundId::CUTDOWN);
    if (timer_) {
        if (std::exchange(isAway_, false) && home_.parent) {
            timer_->SetParent(home_.parent.Get(), true);
            timer_->GetNode()->SetSiblingIndex(home_.sibling);
            timer_->SetScale(home_.scale);
            timer_->SetPosition(home_.position);
        }
        timer_->GetNode()->SetActive(true);
    }
    GetNode()->SetActive(false);
    if (const auto finished = std::exchange(finished_, nullptr)) finished();
}
