/*
 * Fills four panels of the celebrity cup from config tables, window properties and the state
 * behind Celebrity(). Each OnPropertiesSet builds the content of its panel, and AddListeners wires
 * the buttons where a panel has its own. The gift panel is the one that changes state: its green
 * button claims a gift, shows it and then raises events.
 */
#include "career/pairs/screens/CrossStarPrizes.h"

#include <algorithm>

#include "career/flow/PairData.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "facade/RewardUtil.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

using GameLogic::Celebrity;

namespace {
// The callback holds `items` by reference and CrossStarGiftUI passes a temporary, so the cells
// have to be filled before this call returns.
void ShowItems(Node* content, const std::vector<ItemData>& items, bool needX) {
    Extensions::FillChildren<RewardItem>(content, items.size(), [&](RewardItem& cell, int i) {
        cell.SetData(items[static_cast<std::size_t>(i)], 0, needX);
    });
}
}  // namespace

// ── the table ──

void CrossStarRewardUI::OnPropertiesSet() {
    std::vector<const ConfCelebrityRankReward*> tiers;
    for (const auto& row : ConfTable<ConfCelebrityRankReward>().GetList()) tiers.push_back(&row);
    // Rows with an equal Order keep their order in the table: Orders 2, 1, 2 give the second row,
    // then the first, then the third.
    std::ranges::stable_sort(tiers, {}, &ConfCelebrityRankReward::Order);
    Extensions::FillChildren<RewardRow>(rankRewardContent, tiers.size(), [&](RewardRow& row, int i) {
        const auto& tier = *tiers[static_cast<std::size_t>(i)];
        row.SetData(i, tier.Description, tier.Reward);
    });
}

void CrossStarRewardUI::AddListeners() { On(closeButton, UIUtil::ClickToHide<CrossStarRewardUI>); }

// ── the prize ──

void CrossStarObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    const GameLogic::CupResult& result = Properties().result;
    ShowItems(rewardLayout, result.items, false);
    const std::string partner = PairPlayer(result.teammate).Name, tier = CupTier(result.rank);
    if (result.rank == 1) {
        titleText->text = Utility::SafeFormat(UIUtil::Local("cs_cross_star_win_tip_text"), partner, tier);
        return;
    }
    // With a single winner the text gets that name and one "--", so both slots are filled whatever
    // the size of the list.
    std::string winners[] = {"--", "--"};
    if (result.winners.size() != 2) GolfDebug::LogError("winTeamPlayerDataList.Count != 2");
    for (std::size_t i = 0; i < std::min<std::size_t>(result.winners.size(), 2); ++i) {
        winners[i] = PairPlayer(result.winners[i]).Name;
    }
    titleText->text = Utility::SafeFormat(UIUtil::Local("cs_cross_star_lose_tip_text"), partner, tier, CupTier(1),
                                          winners[0], winners[1]);
}

// ── the club gift ──

void CrossStarGiftUI::OnPropertiesSet() {
    ShowItems(rankRewardContent, RewardUtil::StrToRewardList(ConfConst::CELEBRITY_SHAFT_MASTER_REWARD), true);
    // Exactly one of the two buttons is active: the green one if a gift can be claimed, else the
    // gray one, which only shows a tip.
    const bool isFull = Celebrity().IsCanGetShaftGift();
    greenButtonMid->GetNode()->SetActive(isFull);
    grayButtonMid->GetNode()->SetActive(!isFull);
}

void CrossStarGiftUI::AddListeners() {
    On(closeButton, UIUtil::ClickToHide<CrossStarGiftUI>);
    On(grayButtonMid, [] {
        UIUtil::PlayClick();
        UIUtil::ShowTip(UIUtil::Local("cs_cross_star_talent_not_enough_tip"));
    });
    On(greenButtonMid, [] {
        // Comes before the claim, so the panel closes even if the claim gives nothing.
        UIUtil::ClickToHide<CrossStarGiftUI>();
        const int place = Celebrity().ClaimShaftMasterReward();
        // A negative place means that there is no gift to show, and no event is raised. Otherwise
        // it is an index into the list parsed from the constant that also filled the panel: 0 is
        // its first item. A place past the end makes `at` throw.
        if (place < 0) return;
        const auto gifts = RewardUtil::StrToRewardList(ConfConst::CELEBRITY_SHAFT_MASTER_REWARD);
        UIUtil::ShowRewards(gifts.at(static_cast<std::size_t>(place)));
        ActionManager::CrossStar::AfterGetShaftGift.Raise();
        ActionManager::Common::RefreshRedDot.Raise();
    });
}

// ── past cups ──

void CrossStarRecordItem::SetData(int index, CrossStarRecordItemData& data) {
    const CelebrityRecordData& record = data.celebrityRecordData;
    // Null if no row has this id; then the icon is hidden and the name is "--".
    const auto* teammate = ConfTable<ConfCelebrityNpc>().GetByID(record.teammateId);
    stripes->SetLight(index % 2 != 0);
    dateText->text = record.time.ToString();
    typeImage->GetNode()->SetActive(teammate);
    if (teammate) typeImage->sprite = IconUtil::GetCrossStarType(teammate->Type);
    nameText->text = teammate ? teammate->Name : "--";
    rankText->text = CupTier(record.rank, "-");
}

void CrossStarRecordUI::OnPropertiesSet() {
    CrossStarRecordOSA::Datas records;
    for (const CelebrityRecordData& record : Celebrity().GetRecordDataList()) {
        records.push_back(std::make_shared<CrossStarRecordItemData>(record));
    }
    std::ranges::reverse(records);  // the latest first; old ones have dates of the career
    // Both checks have to come before SetData, which takes `records` by move.
    titlePanel->SetActive(!records.empty());
    emptyNodeWindow->SetActive(records.empty());
    crossStarRecordOSA->SetData(std::move(records));
}

void CrossStarRecordUI::AddListeners() { On(closeButton, UIUtil::ClickToHide<CrossStarRecordUI>); }
