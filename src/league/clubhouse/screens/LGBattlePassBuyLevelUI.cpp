#include "league/clubhouse/screens/LGBattlePassBuyLevelUI.h"

#include "core/ActionManager.h"
#include "league/LGBattlePassManager.h"
#include "league/LGBattlePassProgress.h"
#include "league/screens/Press.h"

namespace {
std::int64_t Missing(const LGBattlePassProgress& progress) { return progress.requiredPoint - progress.progressPoint; }
}  // namespace

void LGBattlePassBuyLevelUI::AddListeners() {
    On(closeBtn, [] {
        Press("LGBattlePassBuyLevelUI", "OnClickCloseButton");
        UIController::Instance().CloseWindow<LGBattlePassBuyLevelUI>();
    });
    On(confirmBtn, [this] { OnClickConfirmButton(); });
    On(ActionManager::UpdateData::RefreshBattlePass, [this] { Refresh(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { Refresh(); });
}

void LGBattlePassBuyLevelUI::Refresh() {
    const auto progress = LGBattlePassProgress::Now();
    quotedPoint_ = Missing(progress);
    expNeedNumText->text = Utility::ChangeThousandsSeparator(quotedPoint_);
    confirmCostText->text = Utility::ChangeThousandsSeparator(progress.CanBuyLevel() ? progress.Price() : 0);
    confirmBtn->interactable = progress.CanBuyLevel() && !LGBattlePassManager::Instance().IsBusy();
}

void LGBattlePassBuyLevelUI::OnClickConfirmButton() {
    Press("LGBattlePassBuyLevelUI", "OnClickConfirmButton");
    if (Missing(LGBattlePassProgress::Now()) != quotedPoint_) return Refresh();  // the price has changed: show it first
    LGBattlePassManager::Instance().Upgrade([] { UIUtil::CloseWindowsIfOpen<LGBattlePassBuyLevelUI>(); });
}
