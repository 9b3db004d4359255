/*
 * Fills a list from the table of exchange offers and trades socks for the reward when a ready row
 * is pressed. A row's callback keeps only the offer's Id, so Exchange looks the offer up again,
 * lets the manager decide the outcome and, on success, rebinds the rows before it shows the
 * reward.
 */
#include "career/progression/screens/ChristmasExchangeUI.h"

#include "career/progression/screens/ChristmasItem.h"
#include "core/Utility.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "facade/Goals.h"
#include "facade/Refusal.h"
#include "services/ReportLogManager.h"
#include "ui/common/UIUtil.h"

void ChristmasExchangeUI::OnPropertiesSet() {
    ownPanel->SetData({Xmas::MakeSingleItem(ConfGoodsEnum::XMAS_SOCK)});
    const auto& offers = ConfTable<ConfXmasExchange>().GetList();
    christmasExchangeItemList->InitIfNeeded();
    christmasExchangeItemList->Show(static_cast<int>(offers.size()), [this](ListRow& row) {
        const ConfXmasExchange& offer = ConfTable<ConfXmasExchange>().GetList().at(row.index);
        const auto reward = ItemDataExtensions::ToSingleItemData(offer.TargetReward);
        // An offer whose reward does not convert to a single item only has its row hidden. It
        // still counts in the list's size, so that row.index stays the index in the table.
        row.root->SetActive(reward.has_value());
        if (!reward) return;
        const auto cost = ItemDataExtensions::ToItemDataList(offer.SrcReward);
        using enum ChristmasItemData::State;
        row.root->GetOrThrow<ChristmasItem>()->SetData(
            {.nameInCrashReports = "ChristmasExchangeItem",
             .reward = *reward,
             .text = reward->ItemName() + " x" + Utility::ChangeThousandsSeparator(reward->count),
             .cost = cost,
             .state = ItemDataExtensions::IsEnough(cost) ? Ready : NotReady,
             .getKey = "cs_xmas_swap_one",
             .notReadyText = UIUtil::Local("cs_xmas_swap_one"),
             .notReadyTip = "cs_christmas_tree_exchange_ui_need_more_sock_tip",
             .onGet = [this, id = offer.Id] { Exchange(id); }});
    });
}

void ChristmasExchangeUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndCloseWindow<ChristmasExchangeUI>); }

void ChristmasExchangeUI::Exchange(int id) {
    const auto reward = ItemDataExtensions::ToSingleItemData(ConfTable<ConfXmasExchange>().GetOrThrow(id).TargetReward);
    // A useless reward is refused before the manager is asked, so no socks are spent on it. A
    // reward that does not convert gives a null reason and goes on to the manager.
    if (const char* const reason = reward ? Refusal::ReasonKeyIfUseless(*reward) : nullptr)
        return UIUtil::ShowTip(UIUtil::Local(reason));
    // Filled by the manager and read only after Success, since it is empty until then.
    std::optional<ItemData> item;
    const XmasError result = GameLogic::XmasMgr().ExchangeItemBySock(id, item);
    if (result == XmasError::LackGoods) {
        const std::string sock = Xmas::MakeSingleItem(ConfGoodsEnum::XMAS_SOCK).itemName;
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), sock));
    }
    if (result != XmasError::Success) return Xmas::ShowAndLogTip("cs_xmas_not_open");
    ReportLogManager::LogXmasExchange(id);
    christmasExchangeItemList->RebindRows();  // fewer socks are left now
    Xmas::ShowRewards({*item});
}
