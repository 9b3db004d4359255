/*
 * Shows how many points are missing to the next level and what they cost, and buys that level on
 * confirmation. The figures are refreshed every second and with each change of the pass. The
 * missing points last shown are kept as the quote, and a purchase only starts while they still
 * match the current progress.
 */
#include "league/clubhouse/screens/LGBattlePassBuyLevelUI.h"

#include "core/ActionManager.h"
#include "league/LGBattlePassManager.h"
#include "league/LGBattlePassProgress.h"
#include "league/screens/PlayClickAndLog.h"

namespace {
std::int64_t MissingPoints(const LGBattlePassProgress& progress) {
    return progress.requiredPoint - progress.progressPoint;
}
}  // namespace

void LGBattlePassBuyLevelUI::AddListeners() {
    On(closeBtn, [] {
        PlayClickAndLog("LGBattlePassBuyLevelUI", "OnClickCloseButton");
        UIController::Instance().CloseWindow<LGBattlePassBuyLevelUI>();
    });
    On(confirmBtn, [this] { OnClickConfirmButton(); });
    On(ActionManager::UpdateData::RefreshBattlePass, [this] { Refresh(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { Refresh(); });
}

void LGBattlePassBuyLevelUI::Refresh() {
    const auto progress = LGBattlePassProgress::Now();
    quotedPoints_ = MissingPoints(progress);
    expNeedNumText->text = Utility::ChangeThousandsSeparator(quotedPoints_);
    confirmCostText->text = Utility::ChangeThousandsSeparator(progress.CanBuyLevel() ? progress.NextLevelPrice() : 0);
    // Blocked while the manager is busy; the refresh every second frees the button again
    // afterwards.
    confirmBtn->interactable = progress.CanBuyLevel() && !LGBattlePassManager::Instance().IsBusy();
}

void LGBattlePassBuyLevelUI::OnClickConfirmButton() {
    PlayClickAndLog("LGBattlePassBuyLevelUI", "OnClickConfirmButton");
    if (MissingPoints(LGBattlePassProgress::Now()) != quotedPoints_)
        return Refresh();  // the price has changed: show it first
    // The player may have closed the window before the reply, hence the check whether it is open.
    LGBattlePassManager::Instance().Upgrade([] { UIUtil::CloseWindowsIfOpen<LGBattlePassBuyLevelUI>(); });
}
