/*
 * Plays the wipes between a screen and a hole. Going in, the hole is shown from the wipe's
 * callback. Coming back, a coroutine photographs the hole, calls the caller's function to change
 * screens, and shrinks the photograph into the place which that function returns.
 */
#include "league/screens/HoleWays.h"

#include "ui/common/PopUpData.h"
#include "ui/framework/UIController.h"

class BattleBgAnimUI;
class BattleBgOppositeAnimUI;
class LGFightUI;

namespace {
// `swapScreens` is called without a check and must not be empty, whereas `finished` may be.
Coroutine Leave(std::function<ShrinkTarget()> swapScreens, std::function<void()> finished) {
    const CoroutineHandle picture =
        UIController::Instance().Start(UIController::Instance().SetScreenShootToMainAminSafe());
    co_await Wait::For(picture);
    const ShrinkTarget back = swapScreens();
    // The controller's slot is emptied even when the wipe is then skipped, so no old picture stays
    // behind for the next one.
    const TexturePtr screenshot = std::exchange(UIController::Instance().ScreenshotToMain, nullptr);
    // Without a picture, a panel or a place to shrink to there is no animation, and `finished`
    // runs at once so that the caller's next step still happens.
    if (!screenshot || !back.fitPanel || !(back.target || back.position)) {
        if (finished) finished();
        co_return;
    }
    UIController::Instance().OpenWindow<BattleBgOppositeAnimUI>(
        back.position ? std::make_shared<BattleBgOppositeAnimData>(back.fitPanel.Get(), *back.position, screenshot,
                                                                   false, std::move(finished))
                      : std::make_shared<BattleBgOppositeAnimData>(back.fitPanel.Get(), back.target.Get(), screenshot,
                                                                   false, std::move(finished)));
}
}  // namespace

void OpenHoleWithWipe(const IUIScreenController& from, const Component* pressed) {
    UIController::Instance().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(
        RectTransform::Of(from.GetNode()), RectTransform::Of(pressed->GetNode()), [from = from.ScreenId] {
            // The id was copied into the callback, which therefore needs nothing from the `from`
            // screen when it runs.
            if (from != "LGMainUI") UIController::Instance().HidePanel(from);  // the lobby stays open below the hole
            UIController::Instance().ShowPanel<LGFightUI>(std::make_shared<LGFightUIProperties>(true));
            UIController::Instance().CloseWindow<BattleBgAnimUI>();
        }));
}

// Runs on UIController, because the screen that calls it closes on the way.
void LeaveHole(std::function<ShrinkTarget()> swapScreens, std::function<void()> finished) {
    UIController::Instance().Start(Leave(std::move(swapScreens), std::move(finished)));
}
