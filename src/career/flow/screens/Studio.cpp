/*
 * Animates the studio around a ceremony: the board grows, title, walls and lamps come out from
 * behind it, and lines are typed into a speech bubble. Open comes first, then OpenSpeechBubble,
 * then the Say calls, and Close last. These functions build a timeline rather than act at once, so
 * changes of state along the way sit in callbacks.
 */
#include "career/flow/screens/Studio.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/canvas/Motion.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/Typewriter.h"

using namespace RectTransformExtensions;

namespace {
// Distance of the title and the walls from the middle, in units: while hidden behind the board, and while visible.
constexpr float kTitleY[] = {274, 474}, kWallX[] = {211, 311};
constexpr float kLampStartDegrees = -20;  // the lamps turn from here to 0 as the studio opens
constexpr float kSecondsPerLetter = 0.2f, kSecondsPerSyllable = 0.24f, kMaxSecondsPerLine = 2;
}  // namespace

void Studio::Open(const Sequence& seq, Node* darkImage) {
    // The callbacks copy this list, since they run after Open has returned.
    const std::vector<RectTransform*> parts = {topPad, leftPad, rightPad, moveCircleChair, moveCircleMan, sayPanel};
    seq.AppendCallback([=, this] {
        for (const RectTransform* part : parts) part->GetNode()->SetActive(false);
        closedMouth->SetActive(true);
        ShowWithAlpha(mainEnterPanel, 1);
        SetLocalScale(mainPad, 0);
    });
    seq.Append(
        Motion::Scale(mainPad, 1, 0.6f).SetEase(Ease::OutBack).OnComplete([this] { enterImageAnim->Play(1, 0, 1); }));
    seq.Join(FadeOut(darkImage, 0.5f));
    seq.AppendCallback([=, this] {
        for (const RectTransform* part : parts) part->GetNode()->SetActive(part != sayPanel);
        SetAnchoredPositionY(topPad, kTitleY[0]);
        SetAnchoredPositionX(leftPad, -kWallX[0]);
        SetAnchoredPositionX(rightPad, kWallX[0]);
        moveCircleChair->SetRotation(kLampStartDegrees);
        moveCircleMan->SetRotation(kLampStartDegrees);
    });
    // MoveWallsAndLamps only joins, so this empty item gives its tweens a common start after the
    // parts have been placed.
    seq.AppendInterval(0);
    MoveWallsAndLamps(seq, true, Ease::OutBack, 0.8f);
}

// The flag serves as an index: true is 1 and sends the title out to 474, false is 0 and brings it
// back to 274. The tweens join the last item of the sequence, so the caller must append the one
// they are to start with.
void Studio::MoveWallsAndLamps(const Sequence& seq, bool isOpening, Ease ease, float lampSeconds) {
    seq.Join(Motion::AnchoredY(topPad, kTitleY[isOpening], 0.8f).SetEase(ease));
    seq.Join(Motion::AnchoredX(leftPad, -kWallX[isOpening], 0.8f).SetEase(ease));
    seq.Join(Motion::AnchoredX(rightPad, kWallX[isOpening], 0.8f).SetEase(ease));
    for (RectTransform* lamp : {moveCircleChair.Get(), moveCircleMan.Get()}) {
        seq.Join(Motion::RotateTo(lamp, isOpening ? 0 : kLampStartDegrees, lampSeconds).SetEase(ease));
    }
}

void Studio::OpenSpeechBubble(const Sequence& seq) {
    seq.AppendCallback([this] {
        SetLocalScale(sayPanel, 0);
        sayPanel->GetNode()->SetActive(true);
        sayText->text = "";
    });
    seq.Append(Motion::Scale(sayPanel, 1, 0.8f).SetEase(Ease::OutBack));
}

Tween Studio::TypeLine(const std::string& line) {
    const int letterCount = AnimationExtensions::GetTypewriterCharacterCount(line, sayText->tags);
    // Five letters take 1 second. From ten letters on the limit of 2 seconds holds, and longer
    // lines are typed faster.
    const float seconds = std::min(kMaxSecondsPerLine, kSecondsPerLetter * static_cast<float>(letterCount));
    // The mouth is closed in the first half of each 0.24 seconds: at 0.30 the remainder is 0.06,
    // closed; at 0.40 it is 0.16, open. Completion leaves it closed, whatever the half.
    return AnimationExtensions::DOTypewriter(sayText, line, seconds)
        .OnUpdate(
            [this] { closedMouth->SetActive(std::fmod(Clock::Time(), kSecondsPerSyllable) < kSecondsPerSyllable / 2); })
        .OnComplete([this] { closedMouth->SetActive(true); });
}

void Studio::Say(const Sequence& seq, const std::string& line) {
    seq.AppendCallback([this] { sayText->text = ""; }).Append(TypeLine(line));
}

void Studio::Close(const Sequence& seq, Node* darkImage, const std::string& lastLine) {
    Say(seq, lastLine);
    seq.Append(Motion::Scale(sayPanel, 0, 0.8f).SetEase(Ease::InBack));
    seq.AppendCallback([=] { ShowWithAlpha(darkImage, 0); });
    seq.Append(FadeIn(darkImage, 1.5f));
    // Runs beside the fade of 1.5 seconds above: the lamps turn throughout, while the walls are
    // back after 0.8.
    MoveWallsAndLamps(seq, false, Ease::InBack, 1.5f);
}
