#include "career/flow/screens/Studio.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/canvas/Motion.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/Typewriter.h"

using namespace RectTransformExtensions;

namespace {
// Units from the middle: hidden behind the board, and visible.
constexpr float kTop[] = {274, 474}, kWall[] = {211, 311};
constexpr float kLampTurn = -20;  // degrees; the lamps turn from here to 0 as the studio opens
constexpr float kLetter = 0.2f, kSyllable = 0.24f, kLongestLine = 2;  // seconds
}  // namespace

void Studio::Open(const Sequence& seq, Node* darkImage) {
    const std::vector<RectTransform*> parts = {topPad, leftPad, rightPad, moveCircleChair, moveCircleMan, sayPanel};
    seq.Call([=, this] {
        for (const RectTransform* part : parts) part->GetNode()->SetActive(false);
        closedMouth->SetActive(true);
        ShowAt(mainEnterPanel, 1);
        SetLocalScale(mainPad, 0);
    });
    seq.Append(
        Motion::Scale(mainPad, 1, 0.6f).SetEase(Ease::OutBack).OnComplete([this] { enterImageAnim->Play(1, 0, 1); }));
    seq.Join(FadeOut(darkImage, 0.5f));
    seq.Call([=, this] {
        for (const RectTransform* part : parts) part->GetNode()->SetActive(part != sayPanel);
        SetAnchoredPositionY(topPad, kTop[0]);
        SetAnchoredPositionX(leftPad, -kWall[0]);
        SetAnchoredPositionX(rightPad, kWall[0]);
        moveCircleChair->SetRotation(kLampTurn);
        moveCircleMan->SetRotation(kLampTurn);
    });
    seq.Interval(0);
    Slide(seq, true, Ease::OutBack, 0.8f);
}

void Studio::Slide(const Sequence& seq, bool out, Ease ease, float lampSeconds) {
    seq.Join(Motion::AnchoredY(topPad, kTop[out], 0.8f).SetEase(ease));
    seq.Join(Motion::AnchoredX(leftPad, -kWall[out], 0.8f).SetEase(ease));
    seq.Join(Motion::AnchoredX(rightPad, kWall[out], 0.8f).SetEase(ease));
    for (RectTransform* lamp : {moveCircleChair.Get(), moveCircleMan.Get()}) {
        seq.Join(Motion::TurnTo(lamp, out ? 0 : kLampTurn, lampSeconds).SetEase(ease));
    }
}

void Studio::Greet(const Sequence& seq) {
    seq.Call([this] {
        SetLocalScale(sayPanel, 0);
        sayPanel->GetNode()->SetActive(true);
        sayText->text = "";
    });
    seq.Append(Motion::Scale(sayPanel, 1, 0.8f).SetEase(Ease::OutBack));
}

Tween Studio::Type(const std::string& line) {
    const int letters = AnimationExtensions::GetTypewriterCharacterCount(line, sayText->tags);
    const float seconds = std::min(kLongestLine, kLetter * static_cast<float>(letters));
    return AnimationExtensions::DOTypewriter(sayText, line, seconds)
        .OnUpdate([this] { closedMouth->SetActive(std::fmod(Clock::Time(), kSyllable) < kSyllable / 2); })
        .OnComplete([this] { closedMouth->SetActive(true); });
}

void Studio::Say(const Sequence& seq, const std::string& line) {
    seq.Call([this] { sayText->text = ""; }).Append(Type(line));
}

void Studio::Close(const Sequence& seq, Node* darkImage, const std::string& lastLine) {
    Say(seq, lastLine);
    seq.Append(Motion::Scale(sayPanel, 0, 0.8f).SetEase(Ease::InBack));
    seq.Call([=] { ShowAt(darkImage, 0); });
    seq.Append(FadeIn(darkImage, 1.5f));
    Slide(seq, false, Ease::InBack, 1.5f);
}
