/*
 * Lists the configured quests in a fixed set of cells and lets the player claim their rewards. A
 * refresh sorts the quests by state and fills the cells in that order; each cell works out its
 * reward, progress and button from the quest it is given. Refreshes follow opening, quest updates,
 * reconnects and a change of the server's day, which is compared once a second with shownDay_.
 */
#include "league/clubhouse/screens/LGQuestUI.h"

#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/LGItemData.h"
#include "league/LGQuests.h"
#include "league/WeeklySeason.h"
#include "league/economy/Prizes.h"
#include "league/screens/LeagueRewards.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/RectTransformExtensions.h"

namespace {
// Whole days on the server's clock, counted in milliseconds: 172,800,000 gives day 2, one
// millisecond less gives day 1.
std::int64_t CurrentDay() { return LG::Time().ServerTimeEx() / 86'400'000; }

// Lower sorts first: 0 can be claimed, 1 is still running, 2 is claimed.
int GetQuestSortState(const ConfPvpQuest& quest) {
    return LGQuests::IsQuestCanClaim(quest) ? 0 : LGQuests::IsQuestClaimed(quest) ? 2 : 1;
}

std::string QuestText(const ConfPvpQuest& quest) {
    // Between two weekly seasons, this quest counts any game instead of weekly rounds.
    const bool isWeekly = quest.TrigId == ConfPvpQuestTriggerEnum::MATCH_WEEKLY;
    if (isWeekly && WeeklySeason::IsBetweenSeasons()) return UIUtil::Local("cs_lg_quest_any_match");
    const auto* const trigger = ConfTable<ConfPvpQuestTrigger>().GetByID(quest.TrigId);
    // The "{course}" placeholder is removed first, since only the quest's target value is supplied
    // for formatting. A quest with an unknown trigger gets an empty description.
    return trigger ? Utility::SafeFormat(Replace(trigger->Desc.Text(), "{course}", ""), quest.TrigValue) : "";
}
}  // namespace

void LGQuestItem::OnCreate() {
    claimButton->onClick.Attach([this] { Claim(); });
}

void LGQuestItem::SetData(const ConfPvpQuest& quest) {
    questId_ = quest.Id;
    // The day is an input to the choice of reward, so a cell filled yesterday may show the wrong
    // one; this is why the list is refreshed when the day changes.
    const auto rewards =
        LGRewardUtil::StrToRewardList(Prizes::PickRotatingReward(quest.Reward, quest.RewardPool, CurrentDay()));
    RewardUtil::SetItemDataListToFixRewardItemList(rewards, rewardItems, false);

    const int count = LGQuests::GetQuestCount(quest);
    const bool isClaimed = LGQuests::IsQuestClaimed(quest), canClaim = LGQuests::IsQuestCanClaim(quest);
    // Progress is shown only below the target. Once the target is reached, the button or the
    // finished mark takes over.
    progressText->GetNode()->SetActive(count < quest.TrigValue && !isClaimed);
    progressText->text = Utility::SafeFormat("{0}/{1}", std::min(count, quest.TrigValue), quest.TrigValue);
    claimButton->GetNode()->SetActive(canClaim);
    finishImage->SetActive(isClaimed);

    descText->text = QuestText(quest);
    // No reward is laid out like one, and more than three like three.
    const float leftInset = rewards.size() < 2 ? rectLeft1 : rewards.size() == 2 ? rectLeft2 : rectLeft3;
    RectTransformExtensions::SetLeft(descText->Rect(), leftInset);
    RectTransformExtensions::SetRight(descText->Rect(), canClaim ? rectRight2 : rectRight1);
}

void LGQuestItem::Claim() {
    PlayClickAndLog("LGQuestItem", "Claim");
    // Sends the id stored by the last SetData. The reply only shows the rewards; the cell itself
    // changes with the next refresh of the list.
    LG::Network().SendGetQuestReward(questId_, [](proto::RetCode code, const auto& reply) {
        if (code == proto::SUCCESS) UIUtil::ShowRewards(reply->gameitems());
    });
}

void LGQuestUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog("LGQuestUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGQuestUI>();
    });
    On(ActionManager::UpdateData::RefreshQuest, [this] { RefreshUI(); });
    On(ActionManager::Login::OnReconnectSuccess, [this] { RefreshUI(); });
    On(ActionManager::Update::OnSecondUpdate, [this] {  // the server doesn't report the end of a day's quests
        if (CurrentDay() != shownDay_) RefreshUI();
    });
}

void LGQuestUI::RefreshUI() {
    // Stored on every refresh; otherwise the check made each second would refresh again and again
    // after the first change of day.
    shownDay_ = CurrentDay();
    std::vector<const ConfPvpQuest*> quests;
    for (const ConfPvpQuest& quest : ConfTable<ConfPvpQuest>().GetList()) quests.push_back(&quest);
    // Ties are broken by id, which keeps the order stable between refreshes. If quest 3 is
    // claimed, 4 is running and 5 can be claimed, the order is 5, 4, 3.
    std::ranges::sort(quests, {}, [](const auto* quest) { return std::pair(GetQuestSortState(*quest), quest->Id); });
    if (std::ssize(quests) > lGQuestItemList.Count())
        GolfDebug::LogWarning(
            "LGQuestUI RefreshUI confPvpQuestList.Count is bigger than lGQuestItemList.Count , "
            "confPvpQuestList.Count = ",
            quests.size());
    // Runs over the cells rather than the quests, so spare cells are hidden. Quests beyond the
    // last cell are left out, and after sorting these are the ones at the end.
    for (int i = 0; i < lGQuestItemList.Count(); ++i) {
        const bool isShown = i < std::ssize(quests);
        lGQuestItemList[i]->GetNode()->SetActive(isShown);
        if (isShown) lGQuestItemList[i]->SetData(*quests[static_cast<std::size_t>(i)]);
    }
}
