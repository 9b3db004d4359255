#include "career/flow/screens/RetireUI.h"

#include "career/flow/RetireData.h"
#include "career/flow/screens/CeremonyUI.h"
#include "core/Utility.h"
#include "engine/canvas/Motion.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/Typewriter.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

using namespace RectTransformExtensions;

void RetireUI::OnPropertiesSet() {
    ClearAnim();
    constexpr float kEntranceStartX = 250;
    SetAnchoredPositionX(personImage->Rect(), kEntranceStartX);
    personImage->SetAlpha(0);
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
    for (Sequence* sequence : {&farewell_, &result_, &skip_, &end_}) sequence->Kill();
}

void RetireUI::PlayEnterAnim() {
    const RetireData data = MakeRetireData();
    contentText->text = data.highlights;

    farewell_ = Tweens::NewSequence(this);
    farewell_.Append(FadeOut(darkImage, darkEnterTime));
    farewell_.Append(Motion::Alpha(personImage, 1, showPersonTime));
    farewell_.Join(Motion::AnchoredX(personImage->Rect(), 0, showPersonTime));
    for (int flash = 0; flash < cameraLightFlashTimes; ++flash) {
        farewell_.Call([this] {
            RectTransform* const rect = RectTransform::Of(flashLightImage);
            SetAnchoredPositionX(rect, -rect->AnchoredPosition().x);
            ShowWithAlpha(flashLightImage, 0);
        });
        farewell_.Append(FadeIn(flashLightImage, cameraLightInTime));
        farewell_.Append(FadeOut(flashLightImage, cameraLightOutTime)).AppendInterval(cameraLightWaitTime);
    }
    farewell_.Call([this] {
        tipText->text = "";
        messagePanel->GetNode()->SetActive(true);
    });
    farewell_.Append(Motion::ScaleY(messagePanel, 1, messagePanelInTime).SetEase(Ease::OutBack));
    for (const std::string& line : data.speech) {
        const auto letters = static_cast<float>(AnimationExtensions::GetTypewriterCharacterCount(line, tipText->tags));
        farewell_.Append(AnimationExtensions::DOTypewriter(tipText, line, letters * messageEachCharTime));
        farewell_.AppendInterval(messageLineWaitTime);
    }
    farewell_.Call([] { AudioManager::Instance().PlaySound(SoundId::CHEER); });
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

void RetireUI::ShowSkipButton() {
    if (skip_.Alive()) return;
    UIUtil::PlayClick();
    Node* const button = skipResultButton->GetNode();
    ShowWithAlpha(button, 0);
    SetLocalScale(RectTransform::Of(button), 0);
    skip_ = Tweens::NewSequence(this);
    skip_.Append(FadeIn(button, 0.2f)).Join(Motion::Scale(RectTransform::Of(button), 1, 0.2f).SetEase(Ease::OutBack));
    skip_.AppendInterval(2).Append(FadeOut(button, 0.2f));
}

void RetireUI::OnResultEnd() {
    if (end_.Alive()) return;
    end_ = Tweens::NewSequence(this);
    ShowWithAlpha(darkImage, 0);
    end_.Append(FadeIn(darkImage, 1.5f)).Call([] {
        AudioManager::Instance().PlaySound(SoundId::NEXT_STEP);
        UIController::Instance().HidePanel<RetireUI>();
        UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_new_golfer_begins"), UIUtil::Local("cs_home_settings"),
                                            UIUtil::Local("cs_set_change_role")));
    });
}
