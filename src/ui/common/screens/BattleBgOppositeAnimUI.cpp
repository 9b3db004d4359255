#include "ui/common/screens/BattleBgOppositeAnimUI.h"

#include "engine/canvas/Motion.h"
#include "ui/common/screens/WipeCircle.h"
#include "ui/framework/UIController.h"

void BattleBgOppositeAnimUI::OnPropertiesSet() {
    showAnim_.Kill();
    RectTransform* mask = RectTransform::Of(otherUIMask->GetNode());
    const Vec3 start = WipeCircle::ComputeCenter(Properties(), mask->ParentRect());
    mask->SetLocalPosition(start);
    WipeCircle::FitToCoveredPanel(otherUIRawImage->Rect(), Properties());
    WipeCircle::ShowScreenshot(otherUIRawImage, Properties().screenshot);
    const float first =
        std::max(WipeCircle::kFullCircleSize, WipeCircle::Around(otherUIRawImage->Rect()->Size(), start));
    mask->SetSizeDelta({first, first});
    showAnim_ = Motion::Size(mask, {}, 0.8f).SetEase(Ease::OutCubic).OnComplete([this] { Finish(); });
}

void BattleBgOppositeAnimUI::Finish() {
    showAnim_ = {};
    const auto data = SharedProperties();
    const auto finished = data->OnAnimFinished;
    const bool goesOn = data->needCheckNextPop;
    ReleaseScreenshot();
    if (goesOn) CheckNextPop();
    // CheckNextPop may have started another wipe in this window.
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
    StopAllCoroutines();
    ReleaseScreenshot();
}
