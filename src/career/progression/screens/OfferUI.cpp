/*
 * Fills a screen of offer cards from a list of ids and sells the reward of the pressed card for
 * diamonds. Cards and ids are matched by position, so OnPropertiesSet and AddListeners must keep
 * to the same order. A press goes through Buy to BuyForDiamonds, and after a successful exchange
 * the screen closes and the subclass gets the reward in OnBought.
 */
#include "career/progression/screens/OfferUI.h"

#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "facade/Belongings.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

std::string OfferEffectText(const ItemData& item) {
    if (item.type != ConfItemTypeEnum::EXP_BUFF) return Utility::ChangeThousandsSeparator(item.count);
    // For EXP_BUFF the id holds the percentage and the count holds the rounds: id 20 with count 3
    // puts 20 in the first line and 3 in the second.
    return Utility::SafeFormat(UIUtil::Local("cs_exp_add_percent"), item.id) + "\n" +
           Utility::SafeFormat(UIUtil::Local("cs_exp_last_round"), item.count);
}

bool BuyForDiamonds(int diamonds, const ItemData& reward, ItemChangeReason reason) {
    const ItemData cost = RewardUtil::DiamondToData(diamonds);
    if (GameLogic::Item().ExchangeItem(cost, reward, reason)) return true;
    UIUtil::ShowTip(Refusal::ReasonText(cost, reward));
    return false;
}

void OfferItem::SetData(const ConfExchange& offer, const ItemData& reward) {
    icon->sprite = IconUtil::GetItemIcon(reward);
    itemName->text = offer.Name;
    effectText->text = OfferEffectText(reward);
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
        // Advances even when the offer was skipped, since AddListeners ties card i to
        // offerIds_[i]. If the second of three ids has no row, the third id still fills the third
        // card.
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
    const ConfExchange& offer = ConfTable<ConfExchange>().GetOrThrow(id);
    const auto reward = RewardUtil::StrToReward(offer.Reward);
    // A reward that can't be read or a refused exchange leaves the screen open.
    if (!reward || !BuyForDiamonds(DecodeUtilExtension::Decode(offer.Diamond), *reward, reason_)) return;
    UIController::Instance().HidePanel(ScreenId);
    OnBought(*reward);
}
