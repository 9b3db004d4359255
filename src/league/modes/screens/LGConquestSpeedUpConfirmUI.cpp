/*
 * Asks before a speed-up is spent and runs the action that belongs to the player's answer. The
 * choice not to be asked again is one flag in memory, shared by all openings of the window and
 * stored only when the player confirms. Each button ends in Close, which closes the window first
 * and then runs the action.
 */
#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/modes/screens/ConquestGoods.h"

namespace {
// Whether speed-ups are used without a question. Reset by each sign-in and sign-out, because another player may follow.
bool& IsConfirmationDisabled() {
    static bool isDisabled = false;
    // A static initializer runs once, so the handlers are attached at the first use of the flag
    // and not again. Before that use the flag is false anyway.
    [[maybe_unused]] static const bool isListening = [] {
        for (auto* const signIn :
             {&ActionManager::Login::OnPlatformLoginSuccess, &ActionManager::Login::OnPlatformLogOut})
            signIn->Attach([] { isDisabled = false; });
        return true;
    }();
    return isDisabled;
}
}  // namespace

bool LGConquestSpeedUpConfirmUI::ShouldSkipConfirmation() { return IsConfirmationDisabled(); }
void LGConquestSpeedUpConfirmUI::ResetConfirmationPreference() { IsConfirmationDisabled() = false; }

void LGConquestSpeedUpConfirmUI::OnPropertiesSet() {
    contentText->text = Utility::SafeFormat(UIUtil::Local("cs_conquest_confirm_tip"),
                                            MakeOneItem(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD).ItemName());
    speedUpCostText->text = "-1";
    // A tick left from an earlier opening that was cancelled must not count this time.
    notShowAgainToggle->on = false;
}

void LGConquestSpeedUpConfirmUI::AddListeners() {
    On(confirmBtn, [this] {
        // The toggle is read only here, so cancelling with it ticked changes nothing.
        if (notShowAgainToggle->on) IsConfirmationDisabled() = true;
        Close(Properties().confirmAction);
    });
    for (Button* const button : {cancelBtn.Get(), closeBtn.Get(), bg.Get()})
        On(button, [this] { Close(Properties().cancelAction); });
}

void LGConquestSpeedUpConfirmUI::Close(const std::function<void()>& action) {
    const auto actionCopy = action;  // a copy: `action` is replaced if it opens this window again
    UIUtil::PlayClickAndCloseWindow<LGConquestSpeedUpConfirmUI>();
    // The window is already closed here, so an action that opens it again does not have its new
    // window closed at once. An empty action means just closing.
    if (actionCopy) actionCopy();
}
