/*
 * Lists the possible gifts and offers a green button when the gauge is full or a grey one when it
 * is not. The green button claims a gift, shows it and then tells the other screens to refresh.
 */
#include "career/pairs/screens/CrossStarGiftUI.h"

#include "core/ActionManager.h"
#include "data/conf/ConfConst.h"
#include "facade/RewardUtil.h"
#include "facade/SideCompetitions.h"
#include "ui/common/ItemCells.h"
#include "ui/common/UIUtil.h"

using GameLogic::Celebrity;

void CrossStarGiftUI::OnPropertiesSet() {
    RewardUtil::FillRewardItems(rankRewardContent,
                                RewardUtil::StrToRewardList(ConfConst::CELEBRITY_SHAFT_MASTER_REWARD), true);
    const bool isFull = Celebrity().IsCanGetShaftGift();
    greenButtonMid->GetNode()->SetActive(isFull);
    grayButtonMid->GetNode()->SetActive(!isFull);
}

void CrossStarGiftUI::AddListeners() {
    On(closeButton, UIUtil::PlayClickAndHidePanel<CrossStarGiftUI>);
    // The grey button still takes clicks, to explain why there is no gift yet.
    On(grayButtonMid, [] {
        UIUtil::PlayClick();
        UIUtil::ShowTip(UIUtil::Local("cs_cross_star_talent_not_enough_tip"));
    });
    On(greenButtonMid, [] {
        UIUtil::PlayClickAndHidePanel<CrossStarGiftUI>();
        const int giftIndex = Celebrity().ClaimShaftMasterReward();
        // A negative index means that no gift was claimed, so nothing is shown or announced.
        if (giftIndex < 0) return;
        // The index counts within this same list, so the list must be built from the same constant
        // as the claim.
        const auto gifts = RewardUtil::StrToRewardList(ConfConst::CELEBRITY_SHAFT_MASTER_REWARD);
        UIUtil::ShowRewards(gifts.at(static_cast<std::size_t>(giftIndex)));
        ActionManager::CrossStar::AfterGetShaftGift.Raise();
        ActionManager::Common::RefreshRedDot.Raise();
    });
}
