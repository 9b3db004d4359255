#include "career/pairs/screens/CrossStarConditionUI.h"

#include <algorithm>

#include "career/flow/CelebrityCupData.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/RewardUtil.h"
#include "ui/common/UIUtil.h"

class GrowthPackUI;

namespace {
bool HasUnclaimedAwardWithFragments() {
    return std::ranges::any_of(ConfTable<ConfAchvPointReward>().GetList(), [](const ConfAchvPointReward& box) {
        const auto reward = RewardUtil::StrToReward(box.Reward);
        return reward && reward->type == ConfItemTypeEnum::SHAFT_CHIP && GameLogic::Achv().IsPointRewardGet(box.Id) < 1;
    });
}
}  // namespace

void CrossStarConditionUI::OnPropertiesSet() {
    const auto [clubs, abilities] = InvitationConditions();
    condition1->SetData(clubs.Text, clubs.IsMet);
    condition2->SetData(abilities.Text, abilities.IsMet);
    fragmentTip->GetNode()->SetActive(!clubs.IsMet && HasUnclaimedAwardWithFragments());
    const bool hasPack = GameLogic::Game().IsGrowthGiftPackAvailable();
    openGrowthPackBtn->GetNode()->SetActive(hasPack);
    okBtn->GetNode()->SetActive(!hasPack);
}

void CrossStarConditionUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<CrossStarConditionUI>);
    On(okBtn, UIUtil::PlayClickAndHidePanel<CrossStarConditionUI>);
    On(openGrowthPackBtn, [] {
        UIUtil::PlayClickAndHidePanel<CrossStarConditionUI>();
        UIController::Instance().ShowPanel<GrowthPackUI>();
    });
}
