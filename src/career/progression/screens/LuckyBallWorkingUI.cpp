/*
 * Shows the boost saved in the role's luckyBallData beside the next stronger offer, and sells that
 * offer for diamonds. OnPropertiesSet rebuilds the whole page from the saved data, so opening, a
 * change of resources and a purchase all go through it. The price and the offer aren't kept
 * between drawing and buying: OnClickUpgrade asks for them again.
 */
#include "career/progression/screens/LuckyBallWorkingUI.h"

#include "career/progression/screens/OfferUI.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Transitions.h"

void LuckyBallBoostItem::SetData(const ItemData& boost, const std::string& name) {
    icon->sprite = IconUtil::GetItemIcon(boost);
    effectText->text = OfferEffectText(boost);
    nameText->text = name;
}

void LuckyBallWorkingUI::OnPropertiesSet() {
    const LuckyBallData& activeBoost = FastLink::RoleData().luckyBallData;
    const ItemData currentBoost(ConfItemTypeEnum::EXP_BUFF, activeBoost.AddRate, activeBoost.LeftCount);
    lastRoundText->text = Utility::SafeFormat(UIUtil::Local("cs_luckyball_last_round"), activeBoost.LeftCount);
    std::string name = currentBoost.itemName;  // stays if no offer sells this boost
    // With rate 20 and 7 rounds left, an offer of rate 20 with 10 rounds gives its name, and one
    // with 5 rounds doesn't. The loop runs to the end, so the last match in the list wins.
    for (const int id : ConfConst::LUCKYBALL_EXCHANGE_IDS) {
        const auto* const offer = ConfTable<ConfExchange>().GetByID(id);
        const auto boost = offer ? RewardUtil::StrToReward(offer->Reward) : std::nullopt;
        // An offer's name says how many rounds it has, and the shop sells a boost with more.
        if (boost && boost->id == activeBoost.AddRate && boost->count >= activeBoost.LeftCount) name = offer->Name;
    }
    nowCheerItem->SetData(currentBoost, name);

    int resCode = 0, nextId = 0;
    const int price = GameLogic::Item().GetUpgardeCheering_Diamond(resCode, nextId);
    // A refusal code, an unknown offer and an unreadable reward all leave nextBoost empty, so the
    // single test below covers them. A filled nextBoost also means that nextOffer isn't null.
    const auto* const nextOffer = resCode == 0 ? ConfTable<ConfExchange>().GetByID(nextId) : nullptr;
    auto nextBoost = nextOffer ? RewardUtil::StrToReward(nextOffer->Reward) : std::nullopt;
    if (nextBoost && Refusal::ReasonKeyIfUseless(*nextBoost))
        nextBoost.reset();  // with many rounds left, the running boost is worth more
    nextCheerItem->GetNode()->SetActive(nextBoost.has_value());
    arrow->GetNode()->SetActive(nextBoost.has_value());
    upgradeBtn->GetNode()->SetActive(nextBoost.has_value());
    // Takes the place of upgradeBtn, so one of the two is visible at a time.
    confirmBtn->GetNode()->SetActive(!nextBoost);
    if (!nextBoost) return;
    nextCheerItem->SetData(*nextBoost, nextOffer->Name);
    upgradeCostText->text = "-" + Utility::ChangeThousandsSeparator(price);
    upgradeCostText->color = GameLogic::Item().CheckDiamondEnough(price) ? enoughColor : notEnoughColor;
}

void LuckyBallWorkingUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<LuckyBallWorkingUI>);
    On(confirmBtn, UIUtil::PlayClickAndHidePanel<LuckyBallWorkingUI>);
    On(upgradeBtn, [this] { OnClickUpgrade(); });
    On(ActionManager::Common::ResoucesChanged, [this] { OnPropertiesSet(); });  // the store may have sold a boost
}

void LuckyBallWorkingUI::OnClickUpgrade() {
    UIUtil::PlayClick();
    int resCode = 0, nextId = 0;
    const int price = GameLogic::Item().GetUpgardeCheering_Diamond(resCode, nextId);
    if (resCode != 0) return GolfDebug::LogError("OnClickUpgrade , code != 0");
    const auto reward = RewardUtil::StrToReward(ConfTable<ConfExchange>().GetOrThrow(nextId).Reward);
    // When the purchase doesn't go through, the page stays as it is.
    if (!reward || !BuyForDiamonds(price, *reward, ItemChangeReason::BuyLuckyBall)) return;
    OnPropertiesSet();
    if (auto* const entrance = GetNode()->Get<WindowFX>()) entrance->PlayButtonAnim({}, true);
}
