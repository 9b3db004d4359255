/*
 * Plays one of two circle transitions, chosen by whether the properties carry a screenshot.
 * Without one, a masked background grows from a small circle until it covers the screen. With one,
 * the screenshot covers the screen and a growing hole uncovers the panel beneath; OnPropertiesSet
 * prepares this and AfterActive starts it. Both ways end in Finish, which drops the screenshot and
 * calls OnAnimFinished once, while Stop ends them without that call.
 */
#include "ui/common/screens/BattleBgAnimUI.h"

#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Motion.h"
#include "ui/common/screens/WipeCircle.h"
#include "ui/framework/Transitions.h"

namespace {
constexpr float kInitialCircleSize = 150;
constexpr float kMaxRevealWaitSeconds = 3;  // for the panel that is to be revealed
}  // namespace

void BattleBgAnimUI::OnPropertiesSet() {
    Stop();
    Properties().screenshot ? PrepareReveal() : PlayCircleWipe();
}

void BattleBgAnimUI::AfterActive() {
    // Only PrepareReveal sets ownedScreenshot_, so the circle wipe starts no coroutine.
    if (ownedScreenshot_) StartCoroutine(Reveal());
}

void BattleBgAnimUI::OnDisable() {
    Stop();
    Properties().OnAnimFinished = {};  // otherwise it would keep alive what it captured
}

void BattleBgAnimUI::Stop() {
    StopAllCoroutines();
    showAnim_.Kill();
    ReleaseScreenshot();
}

void BattleBgAnimUI::PlayCircleWipe() {
    if (screenshotPanel_) screenshotPanel_->GetNode()->SetActive(false);
    battleAnimMask->GetNode()->SetActive(true);
    RectTransform* mask = RectTransform::Of(battleAnimMask->GetNode());
    const Vec3 center = WipeCircle::ComputeCenter(Properties(), mask->ParentRect());
    mask->SetLocalPosition(center);
    mask->SetSizeDelta({kInitialCircleSize, kInitialCircleSize});
    // Has to precede finalSize, which is worked out from the size of this panel.
    WipeCircle::FitToCoveredPanel(battleAnimBgPanel, Properties());
    // A circle of the normal size would not cover a very tall screen.
    const float finalSize =
        std::max(WipeCircle::kFullCircleSize, WipeCircle::CoveringDiameter(battleAnimBgPanel->Size(), center));
    showAnim_ =
        Motion::Size(mask, {finalSize, finalSize}, 0.4f).SetEase(Ease::InCubic).OnComplete([this] { Finish(); });
}

void BattleBgAnimUI::PrepareReveal() {
    battleAnimMask->GetNode()->SetActive(false);
    // These nodes are built on first use and kept for later reveals.
    if (!screenshotPanel_) {
        screenshotPanel_ = RectTransform::Create("EntryScreenshot", GetNode(), {});
        revealCircle_ = RectTransform::Create("RevealCircle", screenshotPanel_->GetNode(), {});
        screenshotImage_ = RectTransform::Create("Screenshot", screenshotPanel_->GetNode())->GetNode()->Add<RawImage>();
        screenshotImage_->takesTouches = false;
        auto* mask = screenshotPanel_->GetNode()->Add<Mask>();
        mask->shape = MaskShape::Circle;
        // Inverse: the screenshot is drawn outside the circle, so the circle is a hole in it.
        mask->inverse = true;
        mask->area.Set(revealCircle_.Get());
    }
    screenshotPanel_->GetNode()->SetActive(true);
    WipeCircle::FitToCoveredPanel(screenshotPanel_.Get(), Properties());
    // With size zero there is no hole yet, and the screenshot hides everything until Reveal lets
    // it grow.
    revealCircle_->SetSizeDelta({});
    revealCircle_->SetLocalPosition(WipeCircle::ComputeCenter(Properties(), screenshotPanel_.Get()));
    ownedScreenshot_ = Properties().screenshot;
    WipeCircle::ShowScreenshot(screenshotImage_.Get(), ownedScreenshot_);
}

bool BattleBgAnimUI::IsRevealPanelReady() const {
    const IPanelController* panel = Properties().revealPanel.Get();
    // Without an active panel there is nothing to wait for; Reveal checks afterwards whether it
    // has something to uncover.
    if (!panel || !panel->GetNode()->IsActive()) return true;
    if (!panel->IsVisible()) return false;
    const auto* entrance = dynamic_cast<const WindowFX*>(panel->animIn.Get());
    // A visible panel is ready once its WindowFX entrance is over. An entrance of another kind, or
    // none, isn't waited for.
    return !entrance || !entrance->IsPlaying();
}

Coroutine BattleBgAnimUI::Reveal() {
    const double deadline = Clock::Time() + kMaxRevealWaitSeconds;
    while (!IsRevealPanelReady() && Clock::Time() < deadline) co_await Wait::NextFrame();
    // Asked again because the loop also ends at the deadline, and a panel that became ready just
    // then still gets its reveal.
    const bool isReady = IsRevealPanelReady();
    Canvas::LayOut();
    co_await Wait::EndOfFrame();
    // The panel may also have gone during the wait for the end of the frame. The callback still
    // runs, only without the animation.
    if (!isReady || !Properties().revealPanel || !Properties().revealPanel->IsVisible()) {
        Finish();
        co_return;
    }
    Canvas::LayOut();
    const float finalSize = WipeCircle::CoveringDiameter(screenshotPanel_->Size(), revealCircle_->LocalPosition());
    showAnim_ =
        Motion::Size(revealCircle_.Get(), {finalSize, finalSize}, 0.4f).SetEase(Ease::InCubic).OnComplete([this] {
            Finish();
        });
}

void BattleBgAnimUI::Finish() {
    showAnim_ = {};
    ReleaseScreenshot();
    // The callback is moved out before it is called, so it can't run twice, even if it hides this
    // panel or shows it again.
    if (const auto onFinished = std::exchange(Properties().OnAnimFinished, {})) onFinished();
}

void BattleBgAnimUI::ReleaseScreenshot() {
    if (screenshotImage_) screenshotImage_->texture = nullptr;
    // On a new showing, the properties may already hold the next screenshot, which must survive
    // the release of the old one.
    if (Properties().screenshot == ownedScreenshot_) Properties().screenshot = nullptr;
    ownedScreenshot_ = nullptr;
}
