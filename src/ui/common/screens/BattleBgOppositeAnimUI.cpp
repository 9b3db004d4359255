/*
 * Shrinks a circle holding a picture of the match until the lobby beneath is uncovered. New
 * properties place the mask and the picture and start the tween; its end leads to Finish, which
 * gives up the screenshot, lets the next pop-up open and only then calls back.
 */
#include "ui/common/screens/BattleBgOppositeAnimUI.h"

#include "engine/canvas/Motion.h"
#include "ui/common/screens/WipeCircle.h"
#include "ui/framework/UIController.h"

void BattleBgOppositeAnimUI::OnPropertiesSet() {
    showAnim_.Kill();
    RectTransform* mask = RectTransform::Of(otherUIMask->GetNode());
    const Vec3 center = WipeCircle::ComputeCenter(Properties(), mask->ParentRect());
    mask->SetLocalPosition(center);
    WipeCircle::FitToCoveredPanel(otherUIRawImage->Rect(), Properties());
    WipeCircle::ShowScreenshot(otherUIRawImage, Properties().screenshot);
    // At least kFullCircleSize, and more where the panel needs it, so that the whole picture shows
    // at first.
    const float initialSize =
        std::max(WipeCircle::kFullCircleSize, WipeCircle::CoveringDiameter(otherUIRawImage->Rect()->Size(), center));
    mask->SetSizeDelta({initialSize, initialSize});
    showAnim_ = Motion::Size(mask, {}, 0.8f).SetEase(Ease::OutCubic).OnComplete([this] { Finish(); });
}

void BattleBgOppositeAnimUI::Finish() {
    showAnim_ = {};
    // Kept in locals because CheckNextPop may replace the properties; the comparison below needs
    // the old pointer.
    const auto data = PropertiesPtr();
    const auto onFinished = data->OnAnimFinished;
    const bool needsNextPop = data->needCheckNextPop;
    ReleaseScreenshot();
    if (needsNextPop) CheckNextPop();
    // CheckNextPop may have started another wipe in this window.
    if (data == PropertiesPtr()) UIController::Instance().CloseWindow<BattleBgOppositeAnimUI>();
    if (onFinished) onFinished();
}

void BattleBgOppositeAnimUI::ReleaseScreenshot() {
    const TexturePtr screenshot = std::exchange(Properties().screenshot, nullptr);
    otherUIRawImage->texture = nullptr;
    auto& controller = UIController::Instance();
    // Another picture may be in ScreenshotToMain by now, and that one stays.
    if (screenshot && controller.ScreenshotToMain == screenshot) controller.ScreenshotToMain = nullptr;
}

void BattleBgOppositeAnimUI::OnDisable() {
    showAnim_.Kill();
    StopAllCoroutines();
    ReleaseScreenshot();
}
