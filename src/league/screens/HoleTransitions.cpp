/*
 * Runs the animated change of screens into a hole and out of it. On the way in, a wipe window
 * covers the old screen and its callback swaps the screens underneath. On the way out, a coroutine
 * takes a picture, lets the caller swap the screens, and hands the picture to a second window that
 * shrinks it into the target.
 */
#include "league/screens/HoleTransitions.h"

#include "ui/common/PopUpData.h"
#include "ui/framework/UIController.h"

class BattleBgAnimUI;
class BattleBgOppositeAnimUI;
class LGFightUI;

namespace {
Coroutine PlayLeaveTransition(std::function<ShrinkTarget()> swapScreens, std::function<void()> onFinished) {
    const CoroutineHandle screenshotCoroutine =
        UIController::Instance().StartCoroutine(UIController::Instance().SetScreenShootToMainAminSafe());
    co_await Wait::For(screenshotCoroutine);
    // The swap has to wait until the screenshot coroutine has ended, because it closes the hole
    // that the picture shows.
    const ShrinkTarget shrinkTarget = swapScreens();
    // Taking the picture out of the controller leaves null there, so a later transition can't pick
    // up this one.
    const TexturePtr screenshot = std::exchange(UIController::Instance().ScreenshotToMain, nullptr);
    if (!screenshot || !shrinkTarget.fitPanel || !(shrinkTarget.target || shrinkTarget.position)) {
        if (onFinished) onFinished();
        co_return;
    }
    // A position takes precedence over a widget when both are set. From here on the window holds
    // `onFinished`.
    UIController::Instance().OpenWindow<BattleBgOppositeAnimUI>(
        shrinkTarget.position
            ? std::make_shared<BattleBgOppositeAnimData>(shrinkTarget.fitPanel.Get(), *shrinkTarget.position,
                                                         screenshot, false, std::move(onFinished))
            : std::make_shared<BattleBgOppositeAnimData>(shrinkTarget.fitPanel.Get(), shrinkTarget.target.Get(),
                                                         screenshot, false, std::move(onFinished)));
}
}  // namespace

void OpenHoleWithWipe(const IUIScreenController& from, const Component* pressedButton) {
    // The callback copies the screen's id instead of keeping a reference to `from`. The wipe
    // window closes last, after the hole has been shown below it.
    UIController::Instance().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(
        RectTransform::Of(from.GetNode()), RectTransform::Of(pressedButton->GetNode()), [from = from.ScreenId] {
            if (from != "LGMainUI") UIController::Instance().HidePanel(from);  // the lobby stays open below the hole
            if (LGMatchManager::Instance().HasCurrentGame())  // otherwise a new login is under way, and opens the hole
                UIController::Instance().ShowPanel<LGFightUI>(std::make_shared<LGFightUIProperties>(true));
            UIController::Instance().CloseWindow<BattleBgAnimUI>();
        }));
}

// Runs on UIController, because the screen that calls it closes on the way.
void LeaveHoleScreen(std::function<ShrinkTarget()> swapScreens, std::function<void()> onFinished) {
    UIController::Instance().StartCoroutine(PlayLeaveTransition(std::move(swapScreens), std::move(onFinished)));
}
