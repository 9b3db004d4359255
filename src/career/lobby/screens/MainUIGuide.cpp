#include "career/lobby/screens/MainUIGuide.h"

#include "engine/canvas/Motion.h"
#include "facade/CareerStep.h"
#include "ui/common/Extensions.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/UIUtil.h"

void MainUIGuide::PlayGuideStep() {
    GetNode()->SetActive(true);
    SetNextButtonParent(buttonRoot);
    RectTransform* const button = RectTransform::Of(nextBtn->GetNode());
    handPos->SetLocalPosition(Utility::ConvertLocalPosition(button, {0, 150, 0}, handPos->ParentRect()));

    guideCircleImage->GetNode()->SetActive(true);
    guideCircleImage->Rect()->SetScale({3, 3, 3});
    Extensions::SetAlpha(guideCircleImage, 0);
    Extensions::SetAlpha(handImage, 0);
    seq_.Kill();
    seq_ = Tweens::NewSequence(this);
    seq_.Append(Motion::Alpha(guideCircleImage, 1, 0.3f));
    seq_.Join(Motion::Scale(guideCircleImage->Rect(), 0.97f, 0.3f));
    seq_.Append(Motion::Alpha(handImage, 1, 0.7f));
}

// The same click makes the home page start a career step, which owns the account until it ends. So the guide is marked
// as finished afterwards. The button returns to its place immediately, as the transition grows from there.
void MainUIGuide::OnClickNext() {
    UIUtil::PlayClick();
    CareerStep::RunWhenIdle([type = guideType()] { GameLogic::Guide().FinishStarterGuide(type); });
    GetNode()->SetActive(false);
}

void MainUIGuide::OnDisable() {
    nextBtn->onClick.Detach(this, &MainUIGuide::OnClickNext);
    seq_.Kill();
    SetNextButtonParent(nextPanel);
    guideCircleImage->GetNode()->SetActive(false);
    // If the whole home page was hidden, the dark would otherwise cover it when another golfer opens it.
    GetNode()->SetActive(false);
}

// Changes the button's parent, but not its position on the screen. In its usual parent, it gets its usual place, which
// may have moved with the window's size.
void MainUIGuide::SetNextButtonParent(RectTransform* parent) {
    RectTransform* const button = RectTransform::Of(nextBtn->GetNode());
    if (button->ParentRect() == parent) return;
    if (parent != nextPanel) usualPlace_ = button->AnchoredPosition();
    const Vec3 position = Utility::ConvertLocalPosition(button, {}, parent);
    button->GetNode()->SetParent(parent->GetNode());
    button->SetLocalPosition(position);
    if (parent == nextPanel) button->SetAnchoredPosition(usualPlace_);
}
