/*
 * Passes requests to open and close screens on to the one UIFrame, logging them on the way.
 * OnStart creates that frame; until then frame_ is null and requests change no screen. ShowPanel
 * and OpenWindow both end in ShowScreen, which finds out itself whether the id belongs to a panel
 * or a window.
 */
#include "ui/framework/UIController.h"

#include "core/GolfDebug.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "services/BuglyLogManager.h"

void UIController::OnStart() {
    frame_ = defaultUISettings.CreateUIInstance(true);
    if (defaultUISettings.firstScreen.empty()) return;
    ShowPanel(defaultUISettings.firstScreen);
}

InterfaceCamera& UIController::uiCamera() const { return Canvas::Camera(); }

// Returns the id even if there is no frame or the screen can't be loaded, so the result doesn't
// prove success.
std::string UIController::ShowPanel(const std::string& screenId, const ScreenPropertiesPtr& screenProperties) {
    GolfDebug::Log("ShowPanel , screenId = " + screenId);
    if (frame_) frame_->ShowScreen(screenId, screenProperties);
    return screenId;
}

void UIController::OpenWindow(const std::string& screenId, const ScreenPropertiesPtr& winProperties) {
    GolfDebug::Log("OpenWindow , screenId = " + screenId);
    if (frame_) frame_->ShowScreen(screenId, winProperties);
}

void UIController::HidePanel(const std::string& screenId, bool) {
    if (screenId.empty()) {
        Log::Warning("screenId is null");
        return;
    }
    GolfDebug::Log("HidePanel , screenId = " + screenId);
    BuglyLogManager::LogWindowClose(screenId);
    if (frame_) frame_->HidePanel(screenId);
}

void UIController::CloseWindow(const std::string& screenId) {
    GolfDebug::Log("CloseWindow , screenId = " + screenId);
    BuglyLogManager::LogWindowClose(screenId);
    if (frame_) frame_->HideScreen(screenId);
}

void UIController::CloseAll() {
    BuglyLogManager::LogOther("CloseAll");
    if (!frame_) return;
    frame_->HideAll(false);
    frame_->CloseAllWindows(true);
}

void UIController::SetClosePanelToMainAnim(RectTransform* fitPanelMain, RectTransform* nextBtnMain) {
    FitPanelMain = fitPanelMain;
    NextBtnMain = nextBtnMain;
}

Coroutine UIController::SetScreenShootToMainAminSafe() {
    // The picture is taken after the wait, so ScreenshotToMain still holds its old value when the
    // call returns.
    co_await Wait::EndOfFrame();
    ScreenshotToMain = Canvas::Camera().TakeScreenshot();
}

// The header declares this instantiation extern, so the program wouldn't link without it.
template class VantorSingleton<UIController>;
