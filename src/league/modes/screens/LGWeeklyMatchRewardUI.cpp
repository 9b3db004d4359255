/*
 * Lists the weekly rewards by rank, one row for each line of the config table. OnPropertiesSet
 * sorts the lines and fills the rows, and each row works out its own rewards for the current
 * season. The list is then scrolled to its top.
 */
#include "league/modes/screens/LGWeeklyMatchRewardUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Layout.h"
#include "league/LGItemData.h"
#include "league/economy/Prizes.h"
#include "league/screens/CloseWhenSeasonEnds.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/Extensions.h"

namespace {
void ScrollToTop(ScrollView* view) {
    // The layout runs first, because a normalized position depends on the content's height, which
    // the new rows have changed. Position 1 is the top.
    Layout::RunNow(view->Content()->GetNode());
    view->SetVerticalNormalizedPosition(1);
}
}  // namespace

void LGWeeklyMatchRewardItem::SetData(const ConfPvPMatchWeeklyReward& row, int index) {
    stripes->SetLight(index % 2 != 0);
    titleText->text = row.Description;
    const auto& season = LG::Match().matchWeeklyInfoData;
    // Part of the reward can change with the season. Without season data, season 1 is used.
    const auto items = LGRewardUtil::StrToRewardList(
        Prizes::PickRotatingReward(row.Reward, row.RewardPool, season ? season->season() : 1));
    // Rewards fill the last cells. With 4 cells and 3 rewards, `hidden` is 1: cell 0 is hidden and
    // cells 1 to 3 get rewards 0 to 2. With more rewards than cells it is 0, and only the first
    // ones are shown.
    const int hidden = std::max(0, rewardItemList.Count() - static_cast<int>(std::ssize(items)));
    for (int i = 0; i < rewardItemList.Count(); ++i) {
        rewardItemList[i]->GetNode()->SetActive(i >= hidden);
        if (i >= hidden) rewardItemList[i]->SetData(items[static_cast<std::size_t>(i - hidden)], 0, true);
    }
}

void LGWeeklyMatchRewardUI::OnPropertiesSet() {
    std::vector<const ConfPvPMatchWeeklyReward*> rows;
    for (const auto& row : ConfTable<ConfPvPMatchWeeklyReward>().GetList()) rows.push_back(&row);
    // Only pointers are sorted, so the table keeps its order. Lines with equal ranks stay in table
    // order because the sort is stable.
    std::ranges::stable_sort(rows, {}, &ConfPvPMatchWeeklyReward::Rank);
    Extensions::FillChildren<LGWeeklyMatchRewardItem>(rankRewardContent, rows.size(), [&](auto& item, int i) {
        item.SetData(*rows[static_cast<std::size_t>(i)], i);
    });
    ScrollToTop(scrollView);
}

// Scrolls once more when the screen is active, so it opens at the top even if the position has
// changed since the rows were filled.
void LGWeeklyMatchRewardUI::AfterActive() { ScrollToTop(scrollView); }

void LGWeeklyMatchRewardUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog("LGWeeklyMatchRewardUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGWeeklyMatchRewardUI>();
    });
    On(ActionManager::Update::OnUpdate, CloseWhenSeasonEnds(LG::Match().matchWeeklyInfoData, "LGWeeklyMatchRewardUI"));
}
