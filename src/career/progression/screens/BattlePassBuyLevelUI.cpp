/*
 * Shows the points missing to the next level and their price in diamonds, and buys the level on
 * confirmation.
 */
#include "career/progression/screens/BattlePassBuyLevelUI.h"

#include "core/ActionManager.h"
#include "core/Utility.h"
#include "facade/Goals.h"
#include "ui/common/UIUtil.h"

void BattlePassBuyLevelUI::OnPropertiesSet() {
    expNeedNumText->text = Utility::ChangeThousandsSeparator(GameLogic::BattlePass().GetUpgradePointNeed());
    confirmCostText->text = Utility::ChangeThousandsSeparator(GameLogic::BattlePass().GetUpgradeDiamondNeed());
}

void BattlePassBuyLevelUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndCloseWindow<BattlePassBuyLevelUI>);
    On(confirmBtn, [] {
        UIUtil::PlayClick();
        // A refused purchase leaves the window open, with a tip that diamonds are lacking.
        if (!GameLogic::BattlePass().UpgradeBattlePass()) return UIUtil::ShowTip(UIUtil::Local("cs_lack_diamond"));
        UIController::Instance().CloseWindow<BattlePassBuyLevelUI>();
        ActionManager::BattlePass::AfterBuyLevel.Raise();
        // The battle pass page listens to this event and rebuilds its header and rows for the new
        // level.
        ActionManager::BattlePass::OnPointChange.Raise();
    });
}
