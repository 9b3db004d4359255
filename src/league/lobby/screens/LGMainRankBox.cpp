#include "league/lobby/screens/LGMainRankBox.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "league/lobby/screens/LGCupRankWindow.h"
#include "league/screens/Press.h"

namespace {
constexpr float kMinLoadingSeconds = 0.5f;  // the loading sign is shown for at least this time

template <class Ranks>
LGMainRankOSA::Datas Rows(const Ranks& ranks) {
    LGMainRankOSA::Datas rows;
    for (const proto::RankData& rank : ranks) rows.push_back(std::make_shared<LGMainRankData>(rank));
    return rows;
}

// Some replies contain the player's row separately: adds it to the others, unless they already include it.
template <class Reply>
LGMainRankOSA::Datas RowsWithPlayer(const Reply& reply) {
    auto rows = Rows(reply.ranks());
    if (!reply.has_myrank() || !reply.myrank().has_role()) return rows;
    const auto uidOf = [](const auto& row) { return row->rankData.has_role() ? row->rankData.role().uid() : 0; };
    if (std::ranges::find(rows, reply.myrank().role().uid(), uidOf) != rows.end()) return rows;
    rows.push_back(std::make_shared<LGMainRankData>(reply.myrank()));
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->rankData.rank(); });
    return rows;
}
}  // namespace

void LGMainRankBox::OnEnable() {
    for (int i = 0; i < rankButtons.Count(); ++i)
        listening_.Add(rankButtons[i]->onClick, [this, i] { OnClickRankButton(static_cast<RankType>(i)); });
    listening_.Add(rankMoreButton->onClick, this, &LGMainRankBox::OnClickRankMoreButton);
    listening_.Add(ActionManager::Login::OnReconnectSuccess, this, &LGMainRankBox::RefreshRankData);
    // The player's own row shows data of their role.
    listening_.Add(ActionManager::UpdateData::RefreshRole, this, &LGMainRankBox::RefreshRankData);
    listening_.Add(ActionManager::LGMatch::OnNotifyMatchWeeklyInfo,
                   [this](const proto::NotifyMatchWeeklyInfo&) { RefreshSeason(RankType::Weekly); });
}

void LGMainRankBox::SetRankType(RankType type) {
    currentRankType_ = type;
    for (int i = 0; i < rankButtons.Count(); ++i) {
        rankButtonLights[i]->SetLight(i == static_cast<int>(type));
        rankTitlePanels[i]->SetActive(i == static_cast<int>(type));
    }
    rankMoreButton->GetNode()->SetActive(type == RankType::Cup);
}

void LGMainRankBox::OnClickRankButton(RankType type) {
    if (type == currentRankType_) return;
    constexpr const char* kNames[] = {"Cup", "Weekly", "ConquestCourse", "Birdie"};
    Press("LGMainUI", (std::string("OnClick") + kNames[static_cast<int>(type)] + "RankButton").c_str());
    SetRankType(type);
    RefreshRankData();
}

void LGMainRankBox::RefreshSeason(RankType type) {
    if (currentRankType_ == type) RefreshRankData();
}

void LGMainRankBox::ShowList(List* list) {
    for (List* const each : std::initializer_list<List*>{lGMainRankOSA, lGMainWeeklyRankOSA, lGConquestCourseRankOSA,
                                                         lGBirdieMatchRankOSA})
        each->GetNode()->SetActive(each == list);
}

void LGMainRankBox::RefreshRankData() {
    SetRankType(currentRankType_);
    const int version = ++rankRequestVersion_;
    fill_ = nullptr;
    ShowList(nullptr);
    rankLoadingPanel->SetActive(true);
    rankEmptyPanel->SetActive(false);
    isDelayByAnim_ = isDelayByData_ = true;
    Later::After(
        kMinLoadingSeconds,
        [box = Ref<LGMainRankBox>(this), version] {
            if (!box || box->rankRequestVersion_ != version) return;
            box->isDelayByAnim_ = false;
            box->SetRankAfterDelay();
        },
        true);
    Ask();
}

template <class Request>
auto LGMainRankBox::MakeReplyCallback(
    ListFiller (LGMainRankBox::*makeFiller)(const std::shared_ptr<typename Exchange<Request>::Reply>& reply)) {
    const auto take = [this, makeFiller, version = rankRequestVersion_](proto::RetCode code, const auto& reply) {
        if (version != rankRequestVersion_) return;
        isDelayByData_ = false;
        fill_ = code == proto::SUCCESS ? (this->*makeFiller)(reply) : nullptr;
        SetRankAfterDelay();
    };
    return Reply<Request>(this, take);
}

void LGMainRankBox::Ask() {
    LGNetworkManager& server = LG::Network();
    const auto& weekly = LG::Match().matchWeeklyInfoData;
    const auto& birdies = LG::Match().matchBirdieInfoData;
    if (currentRankType_ == RankType::Cup) {
        server.SendGetCupRank(MakeReplyCallback<proto::GetCupRankReq>(&LGMainRankBox::MakeCupFiller));
    } else if (currentRankType_ == RankType::ConquestCourse) {
        server.SendGetConquestCourseRank(
            MakeReplyCallback<proto::GetConquestCourseRankReq>(&LGMainRankBox::MakeConquestFiller));
    } else if (currentRankType_ == RankType::Weekly && weekly) {
        server.SendGetMatchWeeklyRank(
            weekly->season(), MakeReplyCallback<proto::GetMatchWeeklyRankReq>(&LGMainRankBox::MakeWeeklyFiller));
    } else if (currentRankType_ == RankType::Birdie && birdies) {
        server.SendGetMatchBirdieRank(
            birdies->season(), MakeReplyCallback<proto::GetMatchBirdieRankReq>(&LGMainRankBox::MakeBirdieFiller));
    } else {
        isDelayByData_ = false;  // without a season, there is no leaderboard to request
    }
}

void LGMainRankBox::SetRankAfterDelay() {
    if (isDelayByAnim_ || isDelayByData_) return;
    rankLoadingPanel->SetActive(false);
    rankEmptyPanel->SetActive(!fill_);
    if (fill_) fill_();
}

// ── the leaderboards ──

LGMainRankBox::ListFiller LGMainRankBox::MakeCupFiller(const std::shared_ptr<proto::GetCupRankResp>& reply) {
    moreRankDataList_.clear();
    if (reply->topranks().empty()) return nullptr;
    moreRankDataList_ = Rows(reply->topranks());
    if (!reply->myranks().empty()) {
        const int gap = reply->myranks(0).rank() - reply->topranks().rbegin()->rank();
        if (gap > 1) {
            auto between = std::make_shared<LGMainRankData>();
            between->rankChangeNum = gap;
            moreRankDataList_.push_back(std::move(between));
        }
        std::ranges::move(Rows(reply->myranks()), std::back_inserter(moreRankDataList_));
    }
    return [this, reply] {
        ShowList(lGMainRankOSA);
        lGMainRankOSA->SetData(Rows(reply->topranks()));
    };
}

LGMainRankBox::ListFiller LGMainRankBox::MakeWeeklyFiller(const std::shared_ptr<proto::GetMatchWeeklyRankResp>& reply) {
    StorePlayersRank(*reply, LG::Match().matchWeeklyInfoData);
    if (reply->ranks().empty()) return nullptr;
    return [this, reply] {
        LGWeeklyMatchRankUIOSA::Datas rows;
        for (const proto::RankData& rank : reply->ranks())
            rows.push_back(std::make_shared<LGWeeklyMatchRankData>(rank, LG::Match().matchWeeklyInfoData));
        ShowList(lGMainWeeklyRankOSA);
        lGMainWeeklyRankOSA->SetData(std::move(rows));
    };
}

LGMainRankBox::ListFiller LGMainRankBox::MakeConquestFiller(
    const std::shared_ptr<proto::GetConquestCourseRankResp>& reply) {
    if (reply->ranks().empty() && !reply->has_myrank()) return nullptr;
    return [this, reply] {
        ShowList(lGConquestCourseRankOSA);
        lGConquestCourseRankOSA->SetData(RowsWithPlayer(*reply));
    };
}

LGMainRankBox::ListFiller LGMainRankBox::MakeBirdieFiller(const std::shared_ptr<proto::GetMatchBirdieRankResp>& reply) {
    StorePlayersRank(*reply, LG::Match().matchBirdieInfoData);
    if (reply->ranks().empty() && !reply->has_myrank()) return nullptr;
    return [this, reply] {
        ShowList(lGBirdieMatchRankOSA);
        lGBirdieMatchRankOSA->SetData(RowsWithPlayer(*reply));
    };
}

void LGMainRankBox::OnClickRankMoreButton() {
    Press("LGMainUI", "OnClickRankMoreButton");
    if (rankLoadingPanel->Active()) return UIUtil::ShowTip(UIUtil::Local("cs_rank_data_loading"));
    if (rankEmptyPanel->Active() || moreRankDataList_.empty())
        return UIUtil::ShowTip(UIUtil::Local("cs_rank_data_empty"));
    const auto window = std::make_shared<LGCupRankWindowProperties>();
    window->lGMainRankDataList = moreRankDataList_;
    UIController::Instance().ShowPanel<LGCupRankWindow>(window);
}
