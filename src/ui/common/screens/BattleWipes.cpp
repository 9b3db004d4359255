/*
 * Plays the circular wipes between lobby and match. On the way in a circle grows from the start
 * point or, with a screenshot, a growing hole in the old picture reveals the new screen; on the
 * way back a circle with the old picture shrinks to nothing. New properties first end the running
 * animation and then set up the next one. The end of a wipe and the disabling of the window both
 * release the picture, but only the end calls back.
 */
#include "ui/common/screens/BattleWipes.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Motion.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/framework/Transitions.h"
#include "ui/framework/UIController.h"

namespace {
constexpr float kSmallCircle = 150, kLargeCircle = 3000;
constexpr float kLongestWait = 3;  // seconds, for the panel that is to be revealed

// The wipe's starting point in the space of `parent`.
Vec3 StartIn(const BattleAnimData& data, const RectTransform* parent) {
    // The local position counts only with a panel to convert it from. Otherwise the wipe starts at
    // the button's origin or, without a button, at the parent's.
    if (data.useTargetLocalPosition && data.fitPanel)
        return Utility::ConvertLocalPosition(data.fitPanel.Get(), data.targetLocalPosition, parent);
    return data.nextBtn ? Utility::ConvertLocalPosition(data.nextBtn.Get(), {}, parent) : Vec3{};
}

// Lays a rectangle exactly over the one that the wipe covers.
void Cover(RectTransform* rect, const BattleAnimData& data) {
    if (!data.fitPanel) return;
    const Box box = data.fitPanel->LocalBox();
    // The box need not be centred on the panel's origin: x = -100 and a width of 300 give a middle
    // of 50.
    const Vec3 middle{box.x + box.width / 2, box.y + box.height / 2, 0};
    rect->SetSizeDelta({box.width, box.height});
    rect->SetLocalPosition(Utility::ConvertLocalPosition(data.fitPanel.Get(), middle, rect->ParentRect()));
}

// The circle around `middle` that holds all of a box around (0, 0).
float CircleAround(Vec2 size, Vec3 middle) {
    // Adding the offset to half the size reaches the farthest corner. A box of 600 by 800 needs
    // hypot(300, 400) = 500, so 1002 across; from a middle at (300, 400) it needs 2002.
    return 2 * std::hypot(size.x / 2 + std::abs(middle.x), size.y / 2 + std::abs(middle.y)) + 2;
}

// A picture of the whole window, cut to what lay under the rectangle.
void ShowPicture(RawImage* image, const TexturePtr& screenshot) {
    const auto& camera = Canvas::Camera();
    // The rectangle must already be in place, since its corners choose the part of the picture:
    // 0.25 and 0.75 give a part that begins at 0.25 and is 0.5 wide.
    const Box world = image->Rect()->WorldBox();
    const Vec2 from = camera.WorldToView({world.x, world.y}), to = camera.WorldToView({world.Right(), world.Top()});
    image->part = Box{from.x, from.y, to.x - from.x, to.y - from.y};
    image->texture = screenshot;
}
}  // namespace

// ── into a match ──
void BattleBgAnimUI::OnPropertiesSet() {
    // Has to come first, because it clears ownedScreenshot_, which PrepareReveal sets anew.
    Stop();
    Properties().screenshot ? PrepareReveal() : PlayCircle();
}

void BattleBgAnimUI::AfterActive() {
    // Only a prepared reveal owns a screenshot; the plain circle already runs since
    // OnPropertiesSet.
    if (ownedScreenshot_) Start(Reveal());
}

void BattleBgAnimUI::OnDisable() {
    Stop();
    Properties().OnAnimFinished = {};  // it may hold what waits for the wipe
}

void BattleBgAnimUI::Stop() {
    StopSteps();
    showAnim_.Kill();
    ReleaseScreenshot();
}

void BattleBgAnimUI::PlayCircle() {
    if (screenshotPanel_) screenshotPanel_->GetNode()->SetActive(false);
    battleAnimMask->GetNode()->SetActive(true);
    RectTransform* mask = RectTransform::Of(battleAnimMask->GetNode());
    const Vec3 start = StartIn(Properties(), mask->ParentRect());
    mask->SetLocalPosition(start);
    mask->SetSizeDelta({kSmallCircle, kSmallCircle});
    // Sets the size from which the end of the circle is worked out below.
    Cover(battleAnimBgPanel, Properties());
    // From a corner of a very high screen the usual circle would not reach the opposite one.
    const float end = std::max(kLargeCircle, CircleAround(battleAnimBgPanel->Size(), start));
    showAnim_ = Motion::Size(mask, {end, end}, 0.4f).SetEase(Ease::InCubic).OnComplete([this] { Finish(); });
}

void BattleBgAnimUI::PrepareReveal() {
    battleAnimMask->GetNode()->SetActive(false);
    // Built once and then reused. The mask is inverse, so the picture shows outside the circle.
    if (!screenshotPanel_) {
        screenshotPanel_ = RectTransform::Create("EntryScreenshot", GetNode(), {});
        revealCircle_ = RectTransform::Create("RevealCircle", screenshotPanel_->GetNode(), {});
        screenshotImage_ = RectTransform::Create("Screenshot", screenshotPanel_->GetNode())->GetNode()->Add<RawImage>();
        screenshotImage_->takesTouches = false;
        auto* hole = screenshotPanel_->GetNode()->Add<Mask>();
        hole->shape = MaskShape::Circle;
        hole->inverse = true;
        hole->area.Set(revealCircle_.Get());
    }
    screenshotPanel_->GetNode()->SetActive(true);
    Cover(screenshotPanel_.Get(), Properties());
    // With a circle of size zero the whole picture stays visible while Reveal waits.
    revealCircle_->SetSizeDelta({});
    revealCircle_->SetLocalPosition(StartIn(Properties(), screenshotPanel_.Get()));
    ownedScreenshot_ = Properties().screenshot;
    ShowPicture(screenshotImage_.Get(), ownedScreenshot_);
}

bool BattleBgAnimUI::RevealPanelIsReady() const {
    const IPanelController* panel = Properties().revealPanel.Get();
    // A missing or inactive panel counts as ready, so that Reveal does not spend its time limit on
    // it.
    if (!panel || !panel->GetNode()->Active()) return true;
    if (!panel->IsVisible()) return false;
    const auto* entrance = dynamic_cast<const WindowFX*>(panel->animIn.Get());
    return !entrance || !entrance->Moves();
}

Steps BattleBgAnimUI::Reveal() {
    const double longest = Clock::Time() + kLongestWait;
    while (!RevealPanelIsReady() && Clock::Time() < longest) co_await Wait::NextFrame();
    // Asked again because the loop also ends when the time is up; then the wipe is skipped and
    // Finish runs at once.
    const bool ready = RevealPanelIsReady();
    Canvas::LayOut();
    co_await Wait::EndOfFrame();
    // The panel may have gone while the frame ended.
    if (!ready || !Properties().revealPanel || !Properties().revealPanel->IsVisible()) {
        Finish();
        co_return;
    }
    Canvas::LayOut();
    const float end = CircleAround(screenshotPanel_->Size(), revealCircle_->LocalPosition());
    showAnim_ =
        Motion::Size(revealCircle_.Get(), {end, end}, 0.4f).SetEase(Ease::InCubic).OnComplete([this] { Finish(); });
}

void BattleBgAnimUI::Finish() {
    showAnim_ = {};
    ReleaseScreenshot();
    // Taken out before the call, so that it runs once and a callback set for a following wipe is
    // not cleared.
    if (const auto finished = std::exchange(Properties().OnAnimFinished, {})) finished();
}

void BattleBgAnimUI::ReleaseScreenshot() {
    if (screenshotImage_) screenshotImage_->texture = nullptr;
    // New properties may already hold another picture, which has to survive Stop.
    if (Properties().screenshot == ownedScreenshot_) Properties().screenshot = nullptr;
    ownedScreenshot_ = nullptr;
}

// ── back to a lobby ──
void BattleBgOppositeAnimUI::OnPropertiesSet() {
    showAnim_.Kill();
    RectTransform* mask = RectTransform::Of(otherUIMask->GetNode());
    const Vec3 start = StartIn(Properties(), mask->ParentRect());
    mask->SetLocalPosition(start);
    Cover(otherUIRawImage->Rect(), Properties());
    ShowPicture(otherUIRawImage, Properties().screenshot);
    const float first = std::max(kLargeCircle, CircleAround(otherUIRawImage->Rect()->Size(), start));
    mask->SetSizeDelta({first, first});
    showAnim_ = Motion::Size(mask, {}, 0.8f).SetEase(Ease::OutCubic).OnComplete([this] { Finish(); });
}

void BattleBgOppositeAnimUI::Finish() {
    showAnim_ = {};
    const auto data = SharedProperties();
    // Read before CheckNextPop, which may put the properties of another wipe in their place.
    const auto finished = data->OnAnimFinished;
    const bool goesOn = data->needCheckNextPop;
    ReleaseScreenshot();
    if (goesOn) CheckNextPop();
    // The walk may have opened the next wipe, which plays in this window.
    if (data == SharedProperties()) UIController::Instance().CloseWindow<BattleBgOppositeAnimUI>();
    if (finished) finished();
}

void BattleBgOppositeAnimUI::ReleaseScreenshot() {
    const TexturePtr old = std::exchange(Properties().screenshot, nullptr);
    otherUIRawImage->texture = nullptr;
    auto& controller = UIController::Instance();
    if (old && controller.ScreenshotToMain == old) controller.ScreenshotToMain = nullptr;
}

void BattleBgOppositeAnimUI::OnDisable() {
    showAnim_.Kill();
    StopSteps();
    ReleaseScreenshot();
}
