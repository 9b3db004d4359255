/*
 * Opens the window with the daily reward and fills it. ShowDailyReward takes the day from
 * LG::SignRewardDay, reports it to the server and looks up that day's reward and the next;
 * OnPropertiesSet then puts both into the cells and starts their animation.
 */
#include "league/lobby/screens/LGDailyRewardUI.h"

#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "ui/common/UIUtil.h"

class LGFightUI;
class LGFindMatchUI;
class LGGreenChallengeUI;

void LGDailyRewardUI::OnPropertiesSet() {
    RewardUtil::SetItemDataListToFixRewardItemList(Properties().todayItems, todayRewards, false);
    RewardUtil::SetItemDataListToFixRewardItemList(Properties().nextDayItems, nextDayRewards, false);
    const auto nodesOf = [](const FieldList<RewardItem>& cells) {
        std::vector<Node*> result;
        for (const auto& cell : cells) result.push_back(cell->GetNode());
        return result;
    };
    anim->PlayAnim(nodesOf(todayRewards), nodesOf(nextDayRewards));
}

void LGDailyRewardUI::AddListeners() { On(claimBtn, UIUtil::PlayClickAndCloseWindow<LGDailyRewardUI>); }

void ShowDailyReward() {
    const UIController& screens = UIController::Instance();
    const bool isPlaying = screens.IsPanelShow<LGFightUI>() || screens.IsPanelShow<LGFindMatchUI>() ||
                           screens.IsPanelShow<LGGreenChallengeUI>();
    if (isPlaying) return;  // the lobby will show the reward later
    // Taking the day leaves 0 behind, so a second call opens nothing. This must stay after the
    // check above, or a call during a game would use up the day unseen.
    const int day = std::exchange(LG::SignRewardDay(), 0);
    if (day > 0) LG::Network().SendHaveRead(0, day);
    const auto& days = ConfTable<ConfPvpDailyReward>();
    const auto* const today = day > 0 ? days.GetByID(day) : nullptr;
    // Wraps after the last day: with 7 rows, day 3 leads to 4, and day 7 to 7 % 7 + 1 = 1. This
    // needs IDs that run from 1 without gaps.
    const auto* const tomorrow = today ? days.GetByID(day % static_cast<int>(days.GetList().size()) + 1) : nullptr;
    if (!tomorrow) return;
    UIController::Instance().OpenWindow<LGDailyRewardUI>(std::make_shared<LGDailyRewardUIProperties>(
        LGRewardUtil::StrToRewardList(today->Reward), LGRewardUtil::StrToRewardList(tomorrow->Reward)));
}
