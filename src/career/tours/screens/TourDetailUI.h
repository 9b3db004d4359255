// The page of a tour: at first its prizes and the entry, then the leaderboard while the other golfers finish, and at
// the end the prizes that the player's golfer has won.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/TourData.h"
#include "career/tours/screens/TourRewardPanel.h"
#include "core/ActionEvent.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

// ── the leaderboard ──

class TourRankItem final : public MyOSAItemBase<TourRankItemData> {
public:
    Field<RankItem> row{this, "row"};
    Field<Node> hIOImage{this, "hIOImage"};
    // Marks a golfer who was in the play-off. A press shows the play-off.
    Field<Button> dataNodeButton{this, "dataNodeButton"};

    void SetData(int index, TourRankItemData& data) override;
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void PlayJumpAnim();
    bool isMine_ = false;
    std::shared_ptr<BattleData> playoff_;
    Sequence jumpSeq_;
    ScopedListeners listeners_;
};

class TourRankOSA final : public MyItemOSABase<TourRankItem, TourRankItemData> {};

// ── the page ──

struct TourDetailUIProperties : PanelProperties {
    TourDetailUIProperties() = default;
    TourDetailUIProperties(std::shared_ptr<MatchSchedule> matchSchedule, int index)
        : matchSchedule(std::move(matchSchedule)), index(index) {}
    std::shared_ptr<MatchSchedule> matchSchedule = std::make_shared<MatchSchedule>();
    int index = 0;  // index in the list of tours, where a new tour may have replaced this one meanwhile
};

class TourDetailUI final : public APanelController<TourDetailUIProperties> {
public:
    Field<Text> levelText{this, "levelText"};
    Field<Button> helpButton{this, "helpButton"}, closeButton{this, "closeButton"};
    Field<CourseCard> tourCoursePanel{this, "tourCoursePanel"};
    Field<TourRewardPanel> tourRewardPanel{this, "tourRewardPanel"};
    Field<Node> tourRankPanel{this, "tourRankPanel"};
    Field<TourRankOSA> tourRankOSA{this, "tourRankOSA"};
    Field<Node> waitingText{this, "waitingText"}, fightingText{this, "fightingText"}, endText{this, "endText"};
    Field<Button> registerButton{this, "registerButton"}, rewardButton{this, "rewardButton"},
        getButton{this, "getButton"};
    Field<Text> ticketCostText{this, "ticketCostText"};
    Field<Node> rankPopPanel{this, "rankPopPanel"};  // shows the final place, over the leaderboard
    Field<Text> rankPopNumText{this, "rankPopNumText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { ShowLeaderboard(); }

private:
    void ShowLeaderboard();
    void RefreshForCurrentTime();
    void ShowChangedTourState();
    // Calls `action` as soon as no career step is running, with whether the tour is still in the list.
    void CallWhenCareerIsIdle(void (TourDetailUI::*action)(bool isTourStillOffered));
    void TryEnterTour(bool isTourStillOffered);
    void TryClaimPrizes(bool isTourStillOffered);

    TourState state_{};
    int shownHoleCount_ = 0;
};

std::string TourLevelText(const MatchSchedule& tournament);  // "Lv. 3"; empty when the tour's rule is missing
void ShowTourHelp();
