/*
 * Opens either the lucky ball offers or the page of the running boost, and takes a buyer on to
 * that page.
 */
#include "career/progression/screens/LuckyBallUI.h"

#include "data/conf/ConfConst.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/framework/UIController.h"

class LuckyBallWorkingUI;

LuckyBallUI::LuckyBallUI() : OfferUI(ConfConst::LUCKYBALL_EXCHANGE_IDS, ItemChangeReason::BuyLuckyBall) {}
void LuckyBallUI::OnBought(const ItemData&) { UIController::Instance().ShowPanel<LuckyBallWorkingUI>(); }

void ShowLuckyBall() {
    // The rounds left decide alone: at 0 the offers open, whatever AddRate holds.
    const bool isBoostRunning = FastLink::RoleData().luckyBallData.LeftCount > 0;
    UIController::Instance().ShowPanel(isBoostRunning ? "LuckyBallWorkingUI" : "LuckyBallUI");
}
