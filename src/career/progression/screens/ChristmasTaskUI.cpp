/*
 * Fills the task rows from the task table and shows the gift pack with its price. OnPropertiesSet
 * rebuilds the whole window from the tables and the saved role, and it runs again after a
 * successful claim and after a pack purchase, so that rows and pack are not updated one by one. A
 * press on a ready row goes to Claim, where the manager decides the outcome.
 */
#include "career/progression/screens/ChristmasTaskUI.h"

#include "career/progression/XmasManager.h"
#include "core/ActionManager.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "facade/Goals.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "services/ReportLogManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/UIUtil.h"

void ChristmasTaskUI::OnPropertiesSet() {
    ownPanel->SetData({Xmas::MakeSingleItem(ConfGoodsEnum::XMAS_CANDY)});
    auto& xmas = GameLogic::XmasMgr();
    // Null unless the golfer has retired. Otherwise this key replaces the usual tip on the rows
    // that are not ready.
    const char* const careerOver = Refusal::ReasonKeyIfGolferRetired();
    const auto& tasks = ConfTable<ConfXmasTask>().GetList();
    // The number of rows comes from the layout, not from the table. With 4 rows and 3 tasks, i = 3
    // gives a null task, so no reward and a hidden row; tasks beyond the last row are not shown.
    for (int i = 0; i < christmasTaskItemList.Count(); ++i) {
        const ConfXmasTask* const task = i < static_cast<int>(tasks.size()) ? &tasks[i] : nullptr;
        const auto reward = task ? ItemDataExtensions::ToSingleItemData(task->Reward) : std::nullopt;
        christmasTaskItemList[i]->GetNode()->SetActive(reward.has_value());
        if (!reward) continue;
        using enum ChristmasItemData::State;
        // Only this task shows its progress on the button: after 7 matches the text begins with
        // "7/".
        const bool isMatchTask = task->Id == static_cast<int>(ConfXmasTaskEnum::FINISH_MATCH20);
        // Claimed is tested before finished, so a task that is both cannot be offered again.
        christmasTaskItemList[i]->SetData(
            {.nameInCrashReports = "ChristmasTaskItem",
             .reward = *reward,
             .text = task->Desc,
             .state = xmas.IsTaskClaimed(task->Id)    ? Claimed
                      : xmas.IsTaskFinished(task->Id) ? Ready
                                                      : NotReady,
             .notReadyText = isMatchTask ? Utility::SafeFormat("{0}/{1}", FastLink::RoleData().XmasMatchCount,
                                                               GameLogic::XmasManager::kMatchesForTask)
                                         : UIUtil::Local("cs_claim"),
             .notReadyTip = careerOver ? careerOver : "cs_christmas_tree_task_ui_can_not_get_tip",
             .onGet = [this, id = task->Id] { Claim(id); }});
    }

    // The pack may be absent from the shop table; the reward cells then get an empty list.
    const ConfShop* const pack = ConfTable<ConfShop>().GetByID(ConfConst::XMAS_SHOP_GIFT_ID);
    RewardUtil::SetItemDataListToFixRewardItemList(
        pack ? ItemDataExtensions::ToItemDataList(pack->Reward) : std::vector<ItemData>(), rewardItemList, false);
    darkImage->SetActive(FastLink::RoleData().XmasGiftBought);
    priceText->text = PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, ConfConst::XMAS_SHOP_GIFT_ID);
}

void ChristmasTaskUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndCloseWindow<ChristmasTaskUI>);
    On(puechaseBtn, [this] { OnClickPurchase(); });
    // OnClickPurchase only starts the purchase. This event redraws the window afterwards,
    // including darkImage.
    On(ActionManager::ChristmasTreeUI::AfterPurchasePack, [this] { OnPropertiesSet(); });
}

void ChristmasTaskUI::Claim(int taskId) {
    std::vector<ItemData> rewards;
    switch (GameLogic::XmasMgr().ClaimTask(static_cast<ConfXmasTaskEnum>(taskId), rewards)) {
        case XmasError::Success:
            ReportLogManager::LogXmasTask(taskId);
            // This replaces the data of the row whose callback is still running, which works
            // because ChristmasItem calls a copy of onGet.
            OnPropertiesSet();
            return Xmas::ShowRewards(rewards);
        case XmasError::NotOpen: return Xmas::ShowAndLogTip("cs_xmas_not_open");
        case XmasError::TaskNotFinished: return Xmas::ShowAndLogTip("cs_christmas_tree_task_ui_not_finished");
        case XmasError::TaskAlreadyClaimed: return Xmas::ShowAndLogTip("cs_christmas_tree_task_ui_already_claimed");
        default: return Xmas::ShowAndLogTip("cs_christmas_tree_task_ui_no_conf");
    }
}

void ChristmasTaskUI::OnClickPurchase() {
    UIUtil::PlayClick();
    // Checked before the purchase starts, so a press on a pack already bought only shows a tip.
    if (FastLink::RoleData().XmasGiftBought) {
        return UIUtil::ShowTip(UIUtil::Local("cs_christmas_tree_task_ui_purchase_limit_tip"));
    }
    PurchaseManager::Purchase(PurchaseConfigEnum::Shop, ConfConst::XMAS_SHOP_GIFT_ID);
}
