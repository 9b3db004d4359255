/*
 * Plays the farewell as a chain of sequences: PlayEnterAnim runs the entrance, the flashes and the
 * speech, then calls EnterResult, which scrolls the highlights. The end of the scroll and the skip
 * button both arrive at OnResultEnd, which darkens the screen and hides it. OnPropertiesSet has to
 * restore the starting values first, because most tweens are given only a target.
 */
#include "career/flow/screens/RetireUI.h"

#include "career/flow/RetireData.h"
#include "career/flow/screens/CeremonyUI.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/Typewriter.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

using namespace RectTransformExtensions;

void RetireUI::OnPropertiesSet() {
    // Comes first, or sequences still running would overwrite the starting values set below.
    ClearAnim();
    constexpr float kEntranceStartX = 250;
    SetAnchoredPositionX(personImage->Rect(), kEntranceStartX);
    personImage->SetAlpha(0);
    personImage->sprite = IconUtil::GetRetiringGolfer(FastLink::RoleMiniData().icon);
    flashLightImage->SetActive(false);
    ShowWithAlpha(darkImage, 1);
    messagePanel->GetNode()->SetActive(false);
    messagePanel->SetScale({1, 0, 1});
    resultPanel->SetActive(false);
    skipResultButton->GetNode()->SetActive(false);
}

void RetireUI::AddListeners() {
    On(resultDarkButton, [this] { ShowSkipButton(); });
    On(skipResultButton, [this] {
        UIUtil::PlayClick();
        OnResultEnd();
    });
}

void RetireUI::ClearAnim() {
    for (Sequence* sequence : {&farewellSeq_, &highlightsSeq_, &skipButtonSeq_, &endSeq_}) sequence->Kill();
}

void RetireUI::PlayEnterAnim() {
    const RetireData data = CollectRetireData();
    // Filled in long before it is seen, as EnterResult measures this text to size and time the
    // scroll.
    contentText->text = data.highlights;

    farewellSeq_ = Tweens::NewSequence(this);
    farewellSeq_.Append(FadeOut(darkImage, darkEnterTime));
    farewellSeq_.Append(Motion::Alpha(personImage, 1, showPersonTime));
    farewellSeq_.Join(Motion::AnchoredX(personImage->Rect(), 0, showPersonTime));
    for (int flash = 0; flash < cameraLightFlashTimes; ++flash) {
        farewellSeq_.AppendCallback([this] {
            RectTransform* const rect = RectTransform::Of(flashLightImage);
            // Mirrors the flash before it lights up, say from x = 300 to -300 and next time back
            // to 300. The position is read when the callback runs; read while building, it would
            // be the same for each flash.
            SetAnchoredPositionX(rect, -rect->AnchoredPosition().x);
            ShowWithAlpha(flashLightImage, 0);
        });
        farewellSeq_.Append(FadeIn(flashLightImage, cameraLightInTime));
        farewellSeq_.Append(FadeOut(flashLightImage, cameraLightOutTime)).AppendInterval(cameraLightWaitTime);
    }
    farewellSeq_.AppendCallback([this] {
        tipText->text = "";
        messagePanel->GetNode()->SetActive(true);
    });
    farewellSeq_.Append(Motion::ScaleY(messagePanel, 1, messagePanelInTime).SetEase(Ease::OutBack));
    for (const std::string& line : data.speech) {
        // The time follows the number of letters, so the speech keeps one pace: 40 letters at the
        // default 0.05 take 2 seconds.
        const auto letterCount =
            static_cast<float>(AnimationExtensions::GetTypewriterCharacterCount(line, tipText->tags));
        farewellSeq_.Append(AnimationExtensions::DOTypewriter(tipText, line, letterCount * messageEachCharTime));
        farewellSeq_.AppendInterval(messageLineWaitTime);
    }
    farewellSeq_.AppendCallback([] { AudioManager::Instance().PlaySound(SoundId::CHEER); });
    farewellSeq_.Append(Motion::ScaleY(messagePanel, 0, messagePanelInTime).SetEase(Ease::InBack));
    farewellSeq_.AppendCallback([this] { EnterResult(); });
}

void RetireUI::EnterResult() {
    resultPanel->SetActive(true);
    RectTransform* const text = contentText->Rect();
    const float visibleHeight = resultMask->Height(), textHeight = contentText->PreferredHeight();
    text->SetHeight(textHeight);
    SetAnchoredPositionY(text, -visibleHeight);
    resultDarkImage->SetAlpha(0);
    highlightsSeq_ = Tweens::NewSequence(this);
    highlightsSeq_.Append(Motion::Alpha(resultDarkImage, 0.8f, 0.5f));
    // The duration grows with the distance, so the speed is the same for any length of text: 600
    // units visible and 1400 of text make 2000, or 20 seconds at the default 0.01.
    highlightsSeq_.Append(Motion::AnchoredY(text, textHeight, (visibleHeight + textHeight) * messagePixcelMoveTime)
                              .SetEase(Ease::Linear));
    highlightsSeq_.AppendCallback([this] { OnResultEnd(); });
}

void RetireUI::ShowSkipButton() {
    // Ignores taps for the 2.4 seconds in which the button fades in, stays and fades out (0.2 + 2
    // + 0.2), so its animation does not start over.
    if (skipButtonSeq_.Alive()) return;
    UIUtil::PlayClick();
    Node* const button = skipResultButton->GetNode();
    ShowWithAlpha(button, 0);
    SetLocalScale(RectTransform::Of(button), 0);
    skipButtonSeq_ = Tweens::NewSequence(this);
    skipButtonSeq_.Append(FadeIn(button, 0.2f))
        .Join(Motion::Scale(RectTransform::Of(button), 1, 0.2f).SetEase(Ease::OutBack));
    skipButtonSeq_.AppendInterval(2).Append(FadeOut(button, 0.2f));
}

void RetireUI::OnResultEnd() {
    // The highlights scroll on beneath the fade and may reach their end during it. Only the first
    // call starts the closing.
    if (endSeq_.Alive()) return;
    endSeq_ = Tweens::NewSequence(this);
    ShowWithAlpha(darkImage, 0);
    endSeq_.Append(FadeIn(darkImage, 1.5f)).AppendCallback([] {
        AudioManager::Instance().PlaySound(SoundId::NEXT_STEP);
        UIController::Instance().HidePanel<RetireUI>();
    });
}
