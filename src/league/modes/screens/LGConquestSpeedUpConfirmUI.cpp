#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"

#include "core/ActionManager.h"
#include "league/modes/screens/ConquestGoods.h"

namespace {
// Whether the player doesn't want to be asked. Reset by each sign-in and sign-out, since another player may follow.
bool& ShouldSkip() {
    static bool skips = false;
    [[maybe_unused]] static const bool listens = [] {
        for (auto* const signIn :
             {&ActionManager::Login::OnPlatformLoginSuccess, &ActionManager::Login::OnPlatformLogOut})
            signIn->Attach([] { skips = false; });
        return true;
    }();
    return skips;
}
}  // namespace

bool LGConquestSpeedUpConfirmUI::ShouldSkipConfirmation() { return ShouldSkip(); }
void LGConquestSpeedUpConfirmUI::ResetConfirmationPreference() { ShouldSkip() = false; }

void LGConquestSpeedUpConfirmUI::OnPropertiesSet() {
    contentText->text = Utility::SafeFormat(UIUtil::Local("cs_conquest_confirm_tip"),
                                            OneOf(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD).ItemName());
    speedUpCostText->text = "-1";
    notShowAgainToggle->on = false;
}

void LGConquestSpeedUpConfirmUI::AddListeners() {
    On(confirmBtn, [this] {
        if (notShowAgainToggle->on) ShouldSkip() = true;
        Close(Properties().confirmAction);
    });
    for (Button* const button : {cancelBtn.Get(), closeBtn.Get(), bg.Get()})
        On(button, [this] { Close(Properties().cancelAction); });
}

void LGConquestSpeedUpConfirmUI::Close(const std::function<void()>& action) {
    const auto held = action;  // a copy, as it may open this window again
    UIUtil::ClickToClose<LGConquestSpeedUpConfirmUI>();
    if (held) held();
}
