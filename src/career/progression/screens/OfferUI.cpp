#include "career/progression/screens/OfferUI.h"

#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/GameLogic.h"
#include "facade/RewardUtil.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Transitions.h"

namespace {
std::string Effect(const ItemData& item) {
    if (item.type != ConfItemTypeEnum::EXP_BUFF) return Utility::ChangeThousandsSeparator(item.count);
    return Utility::SafeFormat(UIUtil::Local("cs_exp_add_percent"), item.id) + "\n" +
           Utility::SafeFormat(UIUtil::Local("cs_exp_last_round"), item.count);
}

// False when it was refused; then the player knows why.
bool Exchange(int diamonds, const ItemData& reward, ItemChangeReason reason) {
    const ItemData cost = RewardUtil::DiamondToData(diamonds);
    if (GameLogic::Item().ExchangeItem(cost, reward, reason)) return true;
    UIUtil::ShowTip(cost.IsEnough() ? UIUtil::Local("cs_claim_fail") : GameLogic::Item().GetLackOfStr(cost));
    return false;
}
}  // namespace

// ── offers ──

void OfferItem::SetData(const ConfExchange& offer, const ItemData& reward) {
    icon->sprite = IconUtil::GetItemIcon(reward);
    itemName->text = offer.Name;
    effectText->text = Effect(reward);
    diamondValue->text = Utility::ChangeThousandsSeparator(DecodeUtilExtension::Decode(offer.Diamond));
}

void OfferUI::OnPropertiesSet() {
    for (int i = 0; i < offerItems.Count(); ++i) offerItems[i]->GetNode()->SetActive(false);
    int card = 0;
    for (const int id : offerIds_) {
        const auto* const offer = ConfTable<ConfExchange>().GetByID(id);
        const auto reward = offer ? RewardUtil::StrToReward(offer->Reward) : std::nullopt;
        if (card >= offerItems.Count()) return GolfDebug::LogError(ScreenId, ":AfterActive: i >= sponsorItems.Length");
        if (!offer) GolfDebug::LogError("ConfExchange is null, id = ", id);
        if (reward) {
            offerItems[card]->GetNode()->SetActive(true);
            offerItems[card]->SetData(*offer, *reward);
        }
        ++card;
    }
}

void OfferUI::AddListeners() {
    On(closeBtn, [this] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel(ScreenId);
        ActionManager::Common::RefreshMainUI.Raise();
    });
    for (int i = 0; i < std::min(offerItems.Count(), static_cast<int>(offerIds_.size())); ++i) {
        On(offerItems[i]->btn, [this, i] { Buy(offerIds_[i]); });
    }
}

void OfferUI::Buy(int id) {
    UIUtil::PlayClick();
    const ConfExchange& offer = ConfTable<ConfExchange>().Need(id);
    const auto reward = RewardUtil::StrToReward(offer.Reward);
    if (!reward || !Exchange(DecodeUtilExtension::Decode(offer.Diamond), *reward, reason_)) return;
    UIController::Instance().HidePanel(ScreenId);
    OnBought(*reward);
}

SponsorUI::SponsorUI() : OfferUI(ConfConst::SPONSOR_EXCHANGE_IDS, ItemChangeReason::BuyAdvocate) {}
void SponsorUI::OnBought(const ItemData& reward) { UIUtil::ShowRewards(reward); }

LuckyBallUI::LuckyBallUI() : OfferUI(ConfConst::LUCKYBALL_EXCHANGE_IDS, ItemChangeReason::BuyLuckyBall) {}
void LuckyBallUI::OnBought(const ItemData&) { UIController::Instance().ShowPanel<LuckyBallWorkingUI>(); }

// ── the running boost ──

void ShowLuckyBall() {
    const bool runs = FastLink::RoleData().luckyBallData.LeftCount > 0;
    UIController::Instance().ShowPanel(runs ? "LuckyBallWorkingUI" : "LuckyBallUI");
}

void LuckyBallBoostItem::SetData(const ItemData& boost, const std::string& name) {
    icon->sprite = IconUtil::GetItemIcon(boost);
    effectText->text = Effect(boost);
    nameText->text = name;
}

void LuckyBallWorkingUI::OnPropertiesSet() {
    const LuckyBallData& running = FastLink::RoleData().luckyBallData;
    const ItemData now(ConfItemTypeEnum::EXP_BUFF, running.AddRate, running.LeftCount);
    lastRoundText->text = Utility::SafeFormat(UIUtil::Local("cs_luckyball_last_round"), running.LeftCount);
    std::string name = now.itemName;  // of a boost that no offer sells
    for (const int id : ConfConst::LUCKYBALL_EXCHANGE_IDS) {
        const auto* const offer = ConfTable<ConfExchange>().GetByID(id);
        const auto boost = offer ? RewardUtil::StrToReward(offer->Reward) : std::nullopt;
        if (boost && boost->id == running.AddRate) name = offer->Name;
    }
    nowCheerItem->SetData(now, name);

    int resCode = 0, nextId = 0;
    const int price = GameLogic::Item().GetUpgardeCheering_Diamond(resCode, nextId);
    const auto* const next = resCode == 0 ? ConfTable<ConfExchange>().GetByID(nextId) : nullptr;
    const auto better = next ? RewardUtil::StrToReward(next->Reward) : std::nullopt;
    nextCheerItem->GetNode()->SetActive(better.has_value());
    arrow->GetNode()->SetActive(better.has_value());
    upgradeBtn->GetNode()->SetActive(better.has_value());
    confirmBtn->GetNode()->SetActive(!better);
    if (!better) return;
    nextCheerItem->SetData(*better, next->Name);
    upgradeCostText->text = "-" + Utility::ChangeThousandsSeparator(price);
    upgradeCostText->color = GameLogic::Item().CheckDiamondEnough(price) ? enoughColor : notEnoughColor;
}

void LuckyBallWorkingUI::AddListeners() {
    On(closeBtn, UIUtil::ClickToHide<LuckyBallWorkingUI>);
    On(confirmBtn, UIUtil::ClickToHide<LuckyBallWorkingUI>);
    On(upgradeBtn, [this] { OnClickUpgrade(); });
}

void LuckyBallWorkingUI::OnClickUpgrade() {
    UIUtil::PlayClick();
    int resCode = 0, nextId = 0;
    const int price = GameLogic::Item().GetUpgardeCheering_Diamond(resCode, nextId);
    if (resCode != 0) return GolfDebug::LogError("OnClickUpgrade , code != 0");
    const auto reward = RewardUtil::StrToReward(ConfTable<ConfExchange>().Need(nextId).Reward);
    if (!reward || !Exchange(price, *reward, ItemChangeReason::BuyLuckyBall)) return;
    OnPropertiesSet();
    if (auto* const entrance = GetNode()->Get<WindowFX>()) entrance->PlayButtonAnim({}, true);
}
