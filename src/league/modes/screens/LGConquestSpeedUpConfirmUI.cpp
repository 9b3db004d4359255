#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"

#include "core/ActionManager.h"
#include "league/modes/screens/ConquestGoods.h"

namespace {
// Whether speed-ups are used without a question. Reset by each sign-in and sign-out, because another player may follow.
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
                                            SingleItem(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD).ItemName());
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
    const auto held = action;  // a copy: `action` is replaced if it opens this window again
    UIUtil::PlayClickAndClose<LGConquestSpeedUpConfirmUI>();
    if (held) held();
}
