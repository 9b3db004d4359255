/*
 * Fills the prize window from the cup result in its properties: the item cells first, then a title
 * that names the partner and the tier reached. Rank 1 takes the winning text and returns early;
 * any other rank gets the losing text, which also names the winning pair.
 */
#include "career/pairs/screens/CrossStarObtainItemsUI.h"

#include <algorithm>

#include "career/flow/CelebrityCupData.h"
#include "core/GolfDebug.h"
#include "facade/RewardUtil.h"
#include "ui/common/Extensions.h"
#include "ui/common/ItemCells.h"
#include "ui/common/UIUtil.h"

void CrossStarObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    const GameLogic::CupResult& result = Properties().result;
    RewardUtil::FillRewardItems(rewardLayout, result.items, false);
    const std::string partner = PairPlayer(result.teammate).Name, tier = CelebrityCupTierName(result.rank);
    if (result.rank == 1) {
        titleText->text = Utility::SafeFormat(UIUtil::Local("cs_cross_star_win_tip_text"), partner, tier);
        return;
    }
    std::string winners[] = {"--", "--"};
    if (result.winners.size() != 2) GolfDebug::LogError("winTeamPlayerDataList.Count != 2");
    // The min keeps a list of any length within the two slots; a missing winner stays "--".
    for (std::size_t i = 0; i < std::min<std::size_t>(result.winners.size(), 2); ++i) {
        winners[i] = PairPlayer(result.winners[i]).Name;
    }
    titleText->text = Utility::SafeFormat(UIUtil::Local("cs_cross_star_lose_tip_text"), partner, tier,
                                          CelebrityCupTierName(1), winners[0], winners[1]);
}
