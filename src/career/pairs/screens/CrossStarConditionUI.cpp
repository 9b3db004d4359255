/*
 * Shows both conditions for an invitation with their required levels and marks which are met. If
 * the clubs fall short, it may also hint at club fragments waiting among the achievement rewards.
 * The bottom of the panel offers either the growth pack or a plain OK button.
 */
#include "career/pairs/screens/CrossStarConditionUI.h"

#include <algorithm>

#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/RewardUtil.h"
#include "facade/SideCompetitions.h"
#include "ui/common/UIUtil.h"

// ShowPanel needs only the name of the class here, so its header is not included.
class GrowthPackUI;

using GameLogic::Celebrity;

namespace {
// Searches the achievement point rewards for club fragments. A box whose reward text gives no
// reward is skipped, and a result below 1 from IsPointRewardGet counts as unclaimed.
bool HasUnclaimedAwardWithFragments() {
    return std::ranges::any_of(ConfTable<ConfAchvPointReward>().GetList(), [](const ConfAchvPointReward& box) {
        const auto reward = RewardUtil::StrToReward(box.Reward);
        return reward && reward->type == ConfItemTypeEnum::SHAFT_CHIP && GameLogic::Achv().IsPointRewardGet(box.Id) < 1;
    });
}
}  // namespace

void CrossStarConditionUI::OnPropertiesSet() {
    const auto showCondition = [](SeasonTargetItem* item, const char* key, int level, bool isMet) {
        item->SetData(Utility::SafeFormat(UIUtil::Local(key), level), isMet);
    };
    showCondition(condition1, "cs_enter_cross_star_shaft_limit_text", ConfConst::CELEBRITY_JION_SHAFT_LEVEL,
                  Celebrity().IsInviteUnlockByShaft());
    showCondition(condition2, "cs_enter_cross_star_ability_limit_text", ConfConst::CELEBRITY_JION_ABILITY_LEVEL,
                  Celebrity().IsInviteUnlockByAbility());
    // The table is searched only while the club condition is unmet, since fragments do not help
    // otherwise.
    fragmentTip->GetNode()->SetActive(!Celebrity().IsInviteUnlockByShaft() && HasUnclaimedAwardWithFragments());
    // Exactly one of the two buttons is visible.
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
