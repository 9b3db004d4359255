#include "career/flow/screens/RetireUI.h"

#include "career/flow/RetireData.h"
#include "core/AudioManager.h"
#include "engine/canvas/Motion.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/Typewriter.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

using namespace RectTransformExtensions;

void RetireUI::OnPropertiesSet() {
    ClearAnim();
    constexpr float kEntersFrom = 250;
    SetAnchoredPositionX(personImage->Rect(), kEntersFrom);
    personImage->SetAlpha(0);
    flashLightImage->SetAlpha(0);
    darkImage->SetAlpha(1);
    messagePanel->GetNode()->SetActive(false);
    messagePanel->SetScale({1, 0, 1});
    resultPanel->SetActive(false);
    skipResultButton->GetNode()->SetActive(false);
}

void RetireUI::AddListeners() {
    On(resultDarkButton, [this] { OfferSkip(); });
    On(skipResultButton, [this] {
        UIUtil::PlayClick();
        OnResultEnd();
    });
}

void RetireUI::ClearAnim() {
    for (Sequence* sequence : {&farewell_, &result_, &skip_, &end_}) sequence->Kill();
}

void RetireUI::PlayEnterAnim() {
    const RetireData data = MakeRetireData();
    contentText->text = data.highlights;

    farewell_ = Tweens::NewSequence(this);
    farewell_.Append(Motion::Alpha(darkImage, 0, darkEnterTime));
    farewell_.Append(Motion::Alpha(personImage, 1, showPersonTime));
    farewell_.Join(Motion::AnchoredX(personImage->Rect(), 0, showPersonTime));
    for (int flash = 0; flash < cameraLightFlashTimes; ++flash) {
        farewell_.Call([rect = flashLightImage->Rect()] { SetAnchoredPositionX(rect, -rect->AnchoredPosition().x); });
        farewell_.Append(Motion::Alpha(flashLightImage, 1, cameraLightInTime));
        farewell_.Append(Motion::Alpha(flashLightImage, 0, cameraLightOutTime)).Interval(cameraLightWaitTime);
    }
    farewell_.Call([this] {
        tipText->text = "";
        messagePanel->GetNode()->SetActive(true);
    });
    farewell_.Append(Motion::ScaleY(messagePanel, 1, messagePanelInTime).SetEase(Ease::OutBack));
    for (const std::string& line : data.speech) {
        const auto letters = static_cast<float>(AnimationExtensions::GetTypewriterCharacterCount(line, tipText->tags));
        farewell_.Append(AnimationExtensions::DOTypewriter(tipText, line, letters * messageEachCharTime));
        farewell_.Interval(messageLineWaitTime);
    }
    farewell_.Append(Motion::ScaleY(messagePanel, 0, messagePanelInTime).SetEase(Ease::InBack));
    farewell_.Call([this] { EnterResult(); });
}

void RetireUI::EnterResult() {
    resultPanel->SetActive(true);
    RectTransform* const text = contentText->Rect();
    const float window = resultMask->Height(), height = contentText->PreferredHeight();
    text->SetHeight(height);
    SetAnchoredPositionY(text, -window);
    resultDarkImage->SetAlpha(0);
    result_ = Tweens::NewSequence(this);
    result_.Append(Motion::Alpha(resultDarkImage, 0.8f, 0.5f));
    result_.Append(Motion::AnchoredY(text, height, (window + height) * messagePixcelMoveTime).SetEase(Ease::Linear));
    result_.Call([this] { OnResultEnd(); });
}

void RetireUI::OfferSkip() {
    if (skip_.Alive()) return;
    UIUtil::PlayClick();
    RectTransform* const button = RectTransform::Of(skipResultButton->GetNode());
    Group* const group = Group::Of(skipResultButton->GetNode());
    skipResultButton->GetNode()->SetActive(true);
    group->alpha = 0;
    button->SetScale({0, 0, 1});
    skip_ = Tweens::NewSequence(this);
    skip_.Append(Motion::Alpha(group, 1, 0.2f)).Join(Motion::Scale(button, 1, 0.2f).SetEase(Ease::OutBack));
    skip_.Interval(2).Append(Motion::Alpha(group, 0, 0.2f));
    skip_.Call([this] { skipResultButton->GetNode()->SetActive(false); });
}

void RetireUI::OnResultEnd() {
    if (end_.Alive()) return;
    end_ = Tweens::NewSequence(this);
    end_.Append(Motion::Alpha(darkImage, 1, 1.5f)).Call([] {
        AudioManager::Instance().PlaySound(SoundId::NEXT_STEP);
        UIController::Instance().HidePanel<RetireUI>();
    });
}
