/*
 * Shows the scene for the result and, for winners, sets the name and the prize and delays confetti
 * and cheering until the cup lands.
 */
#include "league/play/screens/MatchEndShow.h"

#include "core/AudioManager.h"
#include "league/LG.h"

void MatchEndShow::Play(bool hasWon) {
    (hasWon ? wonScene : lostScene)->SetActive(true);
    if (!hasWon) return;
    constexpr float kCupLandsSeconds = 0.8f;  // as in the clip
    const bool isPlayoff = fight->extraGame.HasStarted();
    towel->SetActive(!isPlayoff);
    tape->SetActive(isPlayoff);
    if (const proto::Role* const me = LG::Match().MyRole()) winnerText->text = me->name();
    cheer_ = Tweens::NewSequence(this);
    cheer_.AppendInterval(kCupLandsSeconds).AppendCallback([this] {
        confetti->Play();
        AudioManager::Instance().PlaySoundMixing(SoundId::CHEER);
    });
}

void MatchEndShow::Clear() {
    // Stopped first, or the cheering could still start after the scenes have been hidden.
    cheer_.Kill();
    wonScene->SetActive(false);
    lostScene->SetActive(false);
}
