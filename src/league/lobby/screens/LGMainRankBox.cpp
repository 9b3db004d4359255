/*
 * Shows one of four leaderboards, chosen by the rank buttons. RefreshRankData hides the lists and
 * starts both a minimum delay and a request; whichever ends last makes SetRankAfterDelay show the
 * result. A successful reply is turned into a ListFiller, a function kept in fillList_ that fills
 * and shows the right list at that moment. rankRequestVersion_ ties the delay and the reply to the
 * latest refresh, so those of earlier ones are dropped.
 */
#include "league/lobby/screens/LGMainRankBox.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "league/lobby/screens/LGCupRankWindow.h"
#include "league/screens/PlayClickAndLog.h"

namespace {
constexpr float kMinLoadingSeconds = 0.5f;  // the loading sign is shown for at least this time

template <class Ranks>
LGMainRankOSA::Datas MakeRows(const Ranks& ranks) {
    LGMainRankOSA::Datas rows;
    for (const proto::RankData& rank : ranks) rows.push_back(std::make_shared<LGMainRankData>(rank));
    return rows;
}

// Some replies contain the player's row separately: adds it to the others, unless they already include it.
template <class Reply>
LGMainRankOSA::Datas MakeRowsWithPlayer(const Reply& reply) {
    auto rows = MakeRows(reply.ranks());
    if (!reply.has_myrank() || !reply.myrank().has_role()) return rows;
    // A row without a role counts as uid 0 in the search.
    const auto uidOf = [](const auto& row) { return row->rankData.has_role() ? row->rankData.role().uid() : 0; };
    if (std::ranges::find(rows, reply.myrank().role().uid(), uidOf) != rows.end()) return rows;
    rows.push_back(std::make_shared<LGMainRankData>(reply.myrank()));
    // The sort is stable and the player's row was added last, so it comes after others of equal
    // rank: 1, 2, 3 and the player's 2 become 1, 2, the player's 2, 3.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->rankData.rank(); });
    return rows;
}
}  // namespace

void LGMainRankBox::OnEnable() {
    // The index of a button is cast to RankType, so the buttons must be in the order of the enum.
    // SetRankType uses the same index for the lights and title panels.
    for (int i = 0; i < rankButtons.Count(); ++i)
        listeners_.Add(rankButtons[i]->onClick, [this, i] { OnClickRankButton(static_cast<RankType>(i)); });
    listeners_.Add(rankMoreButton->onClick, this, &LGMainRankBox::OnClickRankMoreButton);
    listeners_.Add(ActionManager::Login::OnReconnectSuccess, this, &LGMainRankBox::RefreshRankData);
    // The player's own row shows data of their role.
    listeners_.Add(ActionManager::UpdateData::RefreshRole, this, &LGMainRankBox::RefreshRankData);
    // Without a season RequestRanks asks for nothing, so the weekly board has to be loaded again
    // when the season's data arrives.
    listeners_.Add(ActionManager::LGMatch::OnNotifyMatchWeeklyInfo,
                   [this](const proto::NotifyMatchWeeklyInfo&) { RefreshIfShown(RankType::Weekly); });
}

// Changes only the selection, not the rows; RefreshRankData loads those for the type stored here.
void LGMainRankBox::SetRankType(RankType type) {
    currentRankType_ = type;
    for (int i = 0; i < rankButtons.Count(); ++i) {
        rankButtonLights[i]->SetLight(i == static_cast<int>(type));
        rankTitlePanels[i]->SetActive(i == static_cast<int>(type));
    }
    // Only MakeCupFiller collects the rows for the larger window.
    rankMoreButton->GetNode()->SetActive(type == RankType::Cup);
}

void LGMainRankBox::OnClickRankButton(RankType type) {
    if (type == currentRankType_) return;
    // Indexed by RankType, so the order must match the enum: Weekly logs
    // "OnClickWeeklyRankButton".
    constexpr const char* kNames[] = {"Cup", "Weekly", "ConquestCourse", "Birdie"};
    PlayClickAndLog("LGMainUI", (std::string("OnClick") + kNames[static_cast<int>(type)] + "RankButton").c_str());
    SetRankType(type);
    RefreshRankData();
}

void LGMainRankBox::RefreshIfShown(RankType type) {
    if (currentRankType_ == type) RefreshRankData();
}

// Null equals none of the lists and so hides all four.
void LGMainRankBox::ShowList(List* list) {
    for (List* const each : std::initializer_list<List*>{lGMainRankOSA, lGMainWeeklyRankOSA, lGConquestCourseRankOSA,
                                                         lGBirdieMatchRankOSA})
        each->GetNode()->SetActive(each == list);
}

void LGMainRankBox::RefreshRankData() {
    SetRankType(currentRankType_);
    // Must be raised before the delay and the request start, as both keep this number. After two
    // quick refreshes, only the results with the second number count.
    const int version = ++rankRequestVersion_;
    fillList_ = nullptr;
    ShowList(nullptr);
    rankLoadingPanel->SetActive(true);
    rankEmptyPanel->SetActive(false);
    // Both are set before RequestRanks, which clears isWaitingForReply_ at once when there is no
    // season.
    isWaitingForDelay_ = isWaitingForReply_ = true;
    Later::After(
        kMinLoadingSeconds,
        [box = Ref<LGMainRankBox>(this), version] {
            // By now the box may be gone, or a newer refresh may be running with a delay of its
            // own.
            if (!box || box->rankRequestVersion_ != version) return;
            box->isWaitingForDelay_ = false;
            box->SetRankAfterDelay();
        },
        true);
    RequestRanks();
}

template <class Request>
auto LGMainRankBox::MakeListReplyCallback(
    ListFiller (LGMainRankBox::*makeFiller)(const std::shared_ptr<typename Exchange<Request>::Reply>& reply)) {
    // Copies the version at the moment the request is made, to compare it when the reply arrives.
    const auto onReply = [this, makeFiller, version = rankRequestVersion_](proto::RetCode code, const auto& reply) {
        if (version != rankRequestVersion_) return;
        isWaitingForReply_ = false;
        // makeFiller runs now, even if the delay is still going on, so what it stores besides the
        // filler is updated at once. A failed request leaves no filler and ends in the empty
        // panel.
        fillList_ = code == proto::SUCCESS ? (this->*makeFiller)(reply) : nullptr;
        SetRankAfterDelay();
    };
    return ReplyCallback<Request>(this, onReply);
}

void LGMainRankBox::RequestRanks() {
    LGNetworkManager& network = LG::Network();
    const auto& weeklySeason = LG::Match().matchWeeklyInfoData;
    const auto& birdieSeason = LG::Match().matchBirdieInfoData;
    if (currentRankType_ == RankType::Cup) {
        network.SendGetCupRank(MakeListReplyCallback<proto::GetCupRankReq>(&LGMainRankBox::MakeCupFiller));
    } else if (currentRankType_ == RankType::ConquestCourse) {
        network.SendGetConquestCourseRank(
            MakeListReplyCallback<proto::GetConquestCourseRankReq>(&LGMainRankBox::MakeConquestFiller));
    } else if (currentRankType_ == RankType::Weekly && weeklySeason) {
        network.SendGetMatchWeeklyRank(weeklySeason->season(), MakeListReplyCallback<proto::GetMatchWeeklyRankReq>(
                                                                   &LGMainRankBox::MakeWeeklyFiller));
    } else if (currentRankType_ == RankType::Birdie && birdieSeason) {
        network.SendGetMatchBirdieRank(birdieSeason->season(), MakeListReplyCallback<proto::GetMatchBirdieRankReq>(
                                                                   &LGMainRankBox::MakeBirdieFiller));
    } else {
        // No call of SetRankAfterDelay is needed: the delay is still running, and its end finds
        // fillList_ null and shows the empty panel.
        isWaitingForReply_ = false;  // without a season, there is no leaderboard to request
    }
}

void LGMainRankBox::SetRankAfterDelay() {
    // Reached once from the delay and once from the reply; the first of them stops here. A reply
    // after 0.1 seconds is shown at 0.5, one after 2 seconds at once.
    if (isWaitingForDelay_ || isWaitingForReply_) return;
    rankLoadingPanel->SetActive(false);
    rankEmptyPanel->SetActive(!fillList_);
    if (fillList_) fillList_();
}

// ── the leaderboards ──

LGMainRankBox::ListFiller LGMainRankBox::MakeCupFiller(const std::shared_ptr<proto::GetCupRankResp>& reply) {
    // Cleared before the early return, so that an empty reply does not leave the ranks of an
    // earlier one for the window.
    moreRankDataList_.clear();
    if (reply->topranks().empty()) return nullptr;
    moreRankDataList_ = MakeRows(reply->topranks());
    if (!reply->myranks().empty()) {
        // Compares the last top rank with the first rank around the player, so both lists must be
        // in order of rank. From 50 to 1200 the gap is 1150 and gets a row; from 50 to 51 it is 1,
        // and the ranks simply continue.
        const int gap = reply->myranks(0).rank() - reply->topranks().rbegin()->rank();
        if (gap > 1) {
            auto gapRow = std::make_shared<LGMainRankData>();
            gapRow->rankChangeNum = gap;
            moreRankDataList_.push_back(std::move(gapRow));
        }
        std::ranges::move(MakeRows(reply->myranks()), std::back_inserter(moreRankDataList_));
    }
    // The box lists only the top ranks; those around the player appear in the larger window.
    // Holding the shared pointer keeps the reply alive until the delay is over.
    return [this, reply] {
        ShowList(lGMainRankOSA);
        lGMainRankOSA->SetData(MakeRows(reply->topranks()));
    };
}

LGMainRankBox::ListFiller LGMainRankBox::MakeWeeklyFiller(const std::shared_ptr<proto::GetMatchWeeklyRankResp>& reply) {
    // Comes before the check for empty ranks, so it also runs for a reply that leads to no list.
    StorePlayerRank(*reply, LG::Match().matchWeeklyInfoData);
    if (reply->ranks().empty()) return nullptr;
    return [this, reply] {
        LGWeeklyMatchRankUIOSA::Datas rows;
        // These rows also carry the season's data, read when the list is filled and not when the
        // reply came.
        for (const proto::RankData& rank : reply->ranks())
            rows.push_back(std::make_shared<LGWeeklyMatchRankData>(rank, LG::Match().matchWeeklyInfoData));
        ShowList(lGMainWeeklyRankOSA);
        lGMainWeeklyRankOSA->SetData(std::move(rows));
    };
}

LGMainRankBox::ListFiller LGMainRankBox::MakeConquestFiller(
    const std::shared_ptr<proto::GetConquestCourseRankResp>& reply) {
    // The player's own entry is enough to show the list, even if the reply has no other ranks.
    if (reply->ranks().empty() && !reply->has_myrank()) return nullptr;
    return [this, reply] {
        ShowList(lGConquestCourseRankOSA);
        lGConquestCourseRankOSA->SetData(MakeRowsWithPlayer(*reply));
    };
}

LGMainRankBox::ListFiller LGMainRankBox::MakeBirdieFiller(const std::shared_ptr<proto::GetMatchBirdieRankResp>& reply) {
    StorePlayerRank(*reply, LG::Match().matchBirdieInfoData);
    if (reply->ranks().empty() && !reply->has_myrank()) return nullptr;
    return [this, reply] {
        ShowList(lGBirdieMatchRankOSA);
        lGBirdieMatchRankOSA->SetData(MakeRowsWithPlayer(*reply));
    };
}

void LGMainRankBox::OnClickRankMoreButton() {
    PlayClickAndLog("LGMainUI", "OnClickRankMoreButton");
    // Checked first, because during loading moreRankDataList_ may still hold the ranks of an
    // earlier reply.
    if (rankLoadingPanel->IsActive()) return UIUtil::ShowTip(UIUtil::Local("cs_rank_data_loading"));
    if (rankEmptyPanel->IsActive() || moreRankDataList_.empty())
        return UIUtil::ShowTip(UIUtil::Local("cs_rank_data_empty"));
    const auto properties = std::make_shared<LGCupRankWindowProperties>();
    // The window gets its own copy of the list, so a later refresh can clear moreRankDataList_
    // without emptying the window. The row objects themselves are shared.
    properties->lGMainRankDataList = moreRankDataList_;
    UIController::Instance().ShowPanel<LGCupRankWindow>(properties);
}
