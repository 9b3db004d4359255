#include "career/progression/screens/ChristmasExchangeUI.h"

#include "career/progression/screens/ChristmasItem.h"
#include "core/Utility.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "facade/GameLogic.h"
#include "services/ReportLogManager.h"
#include "ui/common/UIUtil.h"

void ChristmasExchangeUI::OnPropertiesSet() {
    ownPanel->SetData({Xmas::Goods(ConfGoodsEnum::XMAS_SOCK)});
    const auto& offers = ConfTable<ConfXmasExchange>().GetList();
    christmasExchangeItemList->MakeReady();
    christmasExchangeItemList->Show(static_cast<int>(offers.size()), [this](ListRow& row) {
        const ConfXmasExchange& offer = ConfTable<ConfXmasExchange>().GetList().at(row.index);
        const auto reward = ItemDataExtensions::ToSingleItemData(offer.TargetReward);
        row.root->SetActive(reward.has_value());
        if (!reward) return;
        const auto cost = ItemDataExtensions::ToItemDataList(offer.SrcReward);
        using enum ChristmasItemData::State;
        row.root->GetOrThrow<ChristmasItem>()->SetData(
            {.nameInCrashReports = "ChristmasExchangeItem",
             .reward = *reward,
             .text = reward->ItemName() + " x" + Utility::ChangeThousandsSeparator(reward->count),
             .cost = cost,
             .state = ItemDataExtensions::IsEnough(cost) ? Ready : Open,
             .openText = UIUtil::Local("cs_claim"),
             .openTip = "cs_christmas_tree_exchange_ui_need_more_sock_tip",
             .onGet = [this, id = offer.Id] { Exchange(id); }});
    });
}

void ChristmasExchangeUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndClose<ChristmasExchangeUI>); }

void ChristmasExchangeUI::Exchange(int id) {
    std::optional<ItemData> item;
    const XmasError answer = GameLogic::XmasMgr().ExchangeItemBySock(id, item);
    if (answer == XmasError::LackGoods) {
        const std::string sock = Xmas::Goods(ConfGoodsEnum::XMAS_SOCK).itemName;
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), sock));
    }
    if (answer != XmasError::Success) return Xmas::Refuse("cs_xmas_not_open");
    ReportLogManager::LogXmasExchange(id);
    christmasExchangeItemList->Rebind();  // fewer socks are left now
    Xmas::Rewarded({*item});
}
