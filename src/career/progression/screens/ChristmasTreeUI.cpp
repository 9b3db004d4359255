#include "career/progression/screens/ChristmasTreeUI.h"

#include <cmath>

#include "career/progression/RedDotManager.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "facade/GameLogic.h"
#include "facade/RewardUtil.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

namespace {
UIController& Screens() { return UIController::Instance(); }

ItemData Goods(ConfGoodsEnum kind) { return {ConfItemTypeEnum::GOODS, static_cast<int>(kind), 1}; }

// Also left as a trail: the page should not have offered it.
void Refuse(const char* key) {
    BuglyLogManager::AddCrashLog(key);
    UIUtil::ShowTip(UIUtil::Local(key));
}

void Rewarded(const std::vector<ItemData>& items) {
    UIUtil::ShowRewards(items);
    ActionManager::Common::RefreshRedDot.Raise();
}

// To and fro for ever, slowly.
Sequence Swing(RectTransform* rect, float from, float to) {
    constexpr float kTime = 5, kRest = 0.1f;
    rect->SetRotation(from);
    const Sequence sequence = Tweens::NewSequence(rect);
    sequence.Append(Motion::TurnTo(rect, to, kTime)).Interval(kRest);
    sequence.Append(Motion::TurnTo(rect, from, kTime)).Interval(kRest);
    sequence.SetLoops(kEndless);
    return sequence;
}
}  // namespace

// ── a lamp ──

void ChristmasTreeItem::OnCreate() {
    for (const auto* size : {normalItem.Get(), bigItem.Get()}) {
        size->itemIconImage->onClick.Attach([this] {
            UIUtil::PlayClick();
            BuglyLogManager::LogButtonTrig("ChristmasTreeItem", "OnClickChristmasTreeItemBtn");
            UIUtil::ShowTip(UIUtil::Local(lit_ ? "cs_xmas_lighted" : "cs_xmas_unlighted"));
        });
    }
}

void ChristmasTreeItem::SetData(const ConfXmasRewardPool& lamp) {
    lit_ = GameLogic::XmasMgr().IsTreeLight(&lamp);
    normalItem->GetNode()->SetActive(!lamp.IsBig);
    bigItem->GetNode()->SetActive(lamp.IsBig);
    const ChristmasTreeItemTypeItem& shown = lamp.IsBig ? *bigItem : *normalItem;
    shown.bgImage->SetActive(!lit_);
    shown.lightClip->GetNode()->SetActive(lit_);
    if (lit_) {  // they glow one after another
        const char* const clip = lamp.IsBig ? "ChristmasTreeItem/huangdneg" : "ChristmasTreeItem/zideng";
        shown.lightClip->Play(clip, true);
        const float begin = static_cast<float>(ConfConst::XMAS_ONEDAY_LIGHT - lamp.Day) * 0.4f;
        shown.lightClip->SetTime(std::fmod(begin, std::max(0.1f, ClipPlayer::Length(clip))));
    }
    constexpr float kAngle = 10;
    RectTransform* const rect = RectTransform::Of(GetNode());
    seq_.Kill();
    rect->SetRotation(0);
    if (!lit_) seq_ = Swing(rect, -kAngle, kAngle);
}

// ── a row ──

void ChristmasItem::OnCreate() {
    getBtn->onClick.Attach([this] {
        UIUtil::PlayClick();
        if (const auto get = data_.onGet) get();  // it may fill this row anew
    });
    canNotGetBtn->onClick.Attach([this] {
        UIUtil::PlayClick();
        UIUtil::ShowTip(UIUtil::Local(data_.openTip));
    });
}

void ChristmasItem::SetData(ChristmasItemData data) {
    using enum ChristmasItemData::State;
    data_ = std::move(data);
    inventoryItem->SetData(data_.reward, 0, false);
    taskTipText->text = data_.text;
    costPanel->SetData(data_.cost);
    canNotGetText->text = data_.openText;
    hasGetImage->SetActive(data_.state == Taken);
    getBtn->GetNode()->SetActive(data_.state == Ready);
    canNotGetBtn->GetNode()->SetActive(data_.state == Open);
}

// ── the tree ──

void ChristmasTreeUI::OnPropertiesSet() {
    changesMusic_ = changesMusic_ || !AudioManager::Instance().PlaysBgm(MusicId::CHRISTMAS_BGM);
    AudioManager::Instance().PlayBgm(MusicId::CHRISTMAS_BGM, true);
    GameLogic::XmasMgr().TryResetXmas(TimeUtils::UtcNow());
    GameLogic::XmasMgr().FinishTask(ConfXmasTaskEnum::LOGIN);
    day_ = TimeUtils::UtcNow().Midnight().ticks;
    Tweens::Kill(stickImage.Get());
    Swing(stickImage, stickMidRotZ - 4, stickMidRotZ + 2);
    ownPanel->SetData({Goods(ConfGoodsEnum::XMAS_CANDY), Goods(ConfGoodsEnum::XMAS_SOCK)});
    RefreshTree();
    RefreshRedDot();
    RefreshTime();
}

void ChristmasTreeUI::AddListeners() {
    On(closeBtn, UIUtil::ClickToHide<ChristmasTreeUI>);
    const auto opens = [](const char* window) {
        return [window] {
            UIUtil::PlayClick();
            Screens().OpenWindow(window);
        };
    };
    On(taskButton, opens("ChristmasTaskUI"));
    On(helpButton, opens("ChristmasHelpUI"));
    On(sockExchangeButton, opens("ChristmasExchangeUI"));
    On(chargeOnceButton, [this] { OnClickChargeOnceButton(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTime(); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
}

// It may close by itself, at midnight or when the season ends: its windows and its tune go with it.
void ChristmasTreeUI::WhileHiding() {
    UIUtil::CloseOpen<ChristmasTaskUI, ChristmasExchangeUI, ChristmasHelpUI>();
    if (std::exchange(changesMusic_, false)) AudioManager::Instance().ResumeLastBgm();
}

void ChristmasTreeUI::RefreshTree() {
    std::vector<const ConfXmasRewardPool*> lamps;
    for (const ConfXmasRewardPool& lamp : ConfTable<ConfXmasRewardPool>().GetList()) lamps.push_back(&lamp);
    std::ranges::stable_sort(lamps, std::greater(), &ConfXmasRewardPool::Day);
    for (int i = 0; i < itemList.Count(); ++i) {
        const bool any = i < static_cast<int>(lamps.size());
        itemList[i]->GetNode()->SetActive(any);
        if (any) itemList[i]->SetData(*lamps[i]);
    }
    chargeOnceDarkImage->SetActive(!GameLogic::XmasMgr().AvaiableLightTree());
}

void ChristmasTreeUI::RefreshTime() {
    const auto left = ActivityManager::GetActivityRemainSeconds(ActivityID::christmas);
    leftTimeNumTextTotal->text = Utility::FormatLeftTime(static_cast<int>(left));
    refreshTimeNumTextTree->text =
        Utility::SafeFormat(UIUtil::Local("cs_christmas_tree_ui_tree_refresh_time"),
                            Utility::FormatLeftTime(ActivityManager::GetSecondsToNextUTCZero()));
    if (left >= 1 && TimeUtils::UtcNow().Midnight().ticks == day_) return;
    BuglyLogManager::AddCrashLog("leftTimeTotal <= 0 || leftTimeTree <= 0");
    Screens().HidePanel<ChristmasTreeUI>();
}

void ChristmasTreeUI::RefreshRedDot() {
    RedDotManager& dots = RedDotManager::Instance();
    sockExchangeButtonRedDot->SetActive(dots.IsHaveChristmasTreeExchangeRedDot());
    taskButtonRedDot->SetActive(dots.IsHaveChristmasTreeTaskRedDot());
    chargeOnceButtonRedDot->SetActive(dots.IsHaveChristmasTreeMainRedDot());
}

void ChristmasTreeUI::OnClickChargeOnceButton() {
    UIUtil::PlayClick();
    std::vector<ItemData> rewards;
    const XmasError answer = GameLogic::XmasMgr().LightTree(rewards);
    if (answer == XmasError::Success) {
        const int lit = GameLogic::XmasMgr().GetLightTreeCount();
        ReportLogManager::LogXmasLight(lit);
        RefreshTree();
        // The lamp first: what it brings would cover it.
        RectTransform* const lamp = RectTransform::Of(itemList[std::max(0, itemList.Count() - lit)]->GetNode());
        UIAnimUtil::ShowScaleShowAnim(lamp, 0.4f, 0, 1.4f).OnEnd([rewards] { Rewarded(rewards); });
        return;
    }
    if (answer == XmasError::LackGoods) {
        const std::string candy = Goods(ConfGoodsEnum::XMAS_CANDY).itemName;
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), candy));
    }
    if (answer == XmasError::TodayReachLimit) return UIUtil::ShowTip(UIUtil::Local("cs_xmas_reach_limit"));
    Refuse(answer == XmasError::NoConf ? "cs_xmas_no_conf" : "cs_xmas_not_open");
    Screens().HidePanel<ChristmasTreeUI>();
}

// ── tasks and the gift pack ──

void ChristmasTaskUI::OnPropertiesSet() {
    ownPanel->SetData({Goods(ConfGoodsEnum::XMAS_CANDY)});
    auto& xmas = GameLogic::XmasMgr();
    const auto& tasks = ConfTable<ConfXmasTask>().GetList();
    for (int i = 0; i < christmasTaskItemList.Count(); ++i) {
        const ConfXmasTask* const task = i < static_cast<int>(tasks.size()) ? &tasks[i] : nullptr;
        const auto reward = task ? ItemDataExtensions::ToSingleItemData(task->Reward) : std::nullopt;
        christmasTaskItemList[i]->GetNode()->SetActive(reward.has_value());
        if (!reward) continue;
        using enum ChristmasItemData::State;
        const bool counts = task->Id == static_cast<int>(ConfXmasTaskEnum::FINISH_MATCH20);
        christmasTaskItemList[i]->SetData(
            {.reward = *reward,
             .text = task->Desc,
             .state = xmas.IsTaskClaimed(task->Id)    ? Taken
                      : xmas.IsTaskFinished(task->Id) ? Ready
                                                      : Open,
             .openText = counts ? Utility::SafeFormat("{0}/{1}", FastLink::RoleData().XmasMatchCount, 20)
                                : UIUtil::Local("cs_claim"),
             .openTip = "cs_christmas_tree_task_ui_can_not_get_tip",
             .onGet = [this, id = task->Id] { Claim(id); }});
    }

    const ConfShop* const pack = ConfTable<ConfShop>().GetByID(ConfConst::XMAS_SHOP_GIFT_ID);
    RewardUtil::SetItemDataListToFixRewardItemList(
        pack ? ItemDataExtensions::ToItemDataList(pack->Reward) : std::vector<ItemData>(), rewardItemList, false);
    darkImage->SetActive(FastLink::RoleData().XmasGiftBought);
    priceText->text = PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, ConfConst::XMAS_SHOP_GIFT_ID);
}

void ChristmasTaskUI::AddListeners() {
    On(closeBtn, UIUtil::ClickToClose<ChristmasTaskUI>);
    On(puechaseBtn, [this] { OnClickPurchase(); });
    On(ActionManager::ChristmasTreeUI::AfterPurchasePack, [this] { OnPropertiesSet(); });
}

void ChristmasTaskUI::Claim(int task) {
    std::vector<ItemData> rewards;
    switch (GameLogic::XmasMgr().ClaimTask(static_cast<ConfXmasTaskEnum>(task), rewards)) {
        case XmasError::Success:
            ReportLogManager::LogXmasTask(task);
            OnPropertiesSet();
            return Rewarded(rewards);
        case XmasError::NotOpen: return Refuse("cs_xmas_not_open");
        case XmasError::TaskNotFinished: return Refuse("cs_christmas_tree_task_ui_not_finished");
        case XmasError::TaskAlreadyClaimed: return Refuse("cs_christmas_tree_task_ui_already_claimed");
        default: return Refuse("cs_christmas_tree_task_ui_no_conf");
    }
}

void ChristmasTaskUI::OnClickPurchase() {
    UIUtil::PlayClick();
    if (FastLink::RoleData().XmasGiftBought) {
        return UIUtil::ShowTip(UIUtil::Local("cs_christmas_tree_task_ui_purchase_limit_tip"));
    }
    PurchaseManager::Purchase(PurchaseConfigEnum::Shop, ConfConst::XMAS_SHOP_GIFT_ID);
}

// ── socks ──

void ChristmasExchangeUI::OnPropertiesSet() {
    ownPanel->SetData({Goods(ConfGoodsEnum::XMAS_SOCK)});
    const auto& offers = ConfTable<ConfXmasExchange>().GetList();
    christmasExchangeItemList->MakeReady();
    christmasExchangeItemList->Show(static_cast<int>(offers.size()), [this](ListRow& row) {
        const ConfXmasExchange& offer = ConfTable<ConfXmasExchange>().GetList().at(row.index);
        const auto reward = ItemDataExtensions::ToSingleItemData(offer.TargetReward);
        row.root->SetActive(reward.has_value());
        if (!reward) return;
        const auto cost = ItemDataExtensions::ToItemDataList(offer.SrcReward);
        using enum ChristmasItemData::State;
        row.root->Need<ChristmasItem>()->SetData(
            {.reward = *reward,
             .text = reward->ItemName() + " x" + Utility::ChangeThousandsSeparator(reward->count),
             .cost = cost,
             .state = ItemDataExtensions::IsEnough(cost) ? Ready : Open,
             .openText = UIUtil::Local("cs_claim"),
             .openTip = "cs_christmas_tree_exchange_ui_need_more_sock_tip",
             .onGet = [this, id = offer.Id] { Exchange(id); }});
    });
}

void ChristmasExchangeUI::AddListeners() { On(closeBtn, UIUtil::ClickToClose<ChristmasExchangeUI>); }

void ChristmasExchangeUI::Exchange(int id) {
    std::optional<ItemData> item;
    const XmasError answer = GameLogic::XmasMgr().ExchangeItemBySock(id, item);
    if (answer == XmasError::LackGoods) {
        const std::string sock = Goods(ConfGoodsEnum::XMAS_SOCK).itemName;
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), sock));
    }
    if (answer != XmasError::Success) return Refuse("cs_xmas_not_open");
    ReportLogManager::LogXmasExchange(id);
    christmasExchangeItemList->Rebind();  // the socks are fewer now
    Rewarded({*item});
}

// ── how it goes ──

void ChristmasHelpUI::AddListeners() { On(closeBtn, UIUtil::ClickToClose<ChristmasHelpUI>); }
