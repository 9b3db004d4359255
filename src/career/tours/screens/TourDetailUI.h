// One tour: its prizes before it is entered, then the board while the others come in, and last the user's prizes.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/TourData.h"
#include "career/tours/screens/TourRewardPanel.h"
#include "core/ActionEvent.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

// ── the board ──

class TourRankItem final : public MyOSAItemBase<TourRankItemData> {
public:
    Field<RankItem> row{this, "row"};
    Field<Node> hIOImage{this, "hIOImage"};
    Field<Button> dataNodeButton{this, "dataNodeButton"};  // the mark of a play-off: leads to it

    void SetData(int index, TourRankItemData& data) override;
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    void Jump();
    bool isMine_ = false;
    std::shared_ptr<BattleData> playoff_;
    Sequence jump_;
    Listening listening_;
};

class TourRankOSA final : public MyItemOSABase<TourRankItem, TourRankItemData> {};

// ── the page ──

struct TourDetailUIProperties : PanelProperties {
    TourDetailUIProperties() = default;
    TourDetailUIProperties(std::shared_ptr<MatchSchedule> matchSchedule, int index)
        : matchSchedule(std::move(matchSchedule)), index(index) {}
    std::shared_ptr<MatchSchedule> matchSchedule = std::make_shared<MatchSchedule>();
    int index = 0;  // its place in the list, which may pass to the next event meanwhile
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
    Field<Node> rankPopPanel{this, "rankPopPanel"};  // the final place, over the board
    Field<Text> rankPopNumText{this, "rankPopNumText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { ShowBoard(); }

private:
    void ShowBoard();
    void FollowTheClock();
    void Renew();  // shows what the event has become
    // Between two career steps; the work hears whether the event still has its place in the list.
    void Act(void (TourDetailUI::*work)(bool isListed));
    void Register(bool isListed);
    void Claim(bool isListed);

    TourState state_{};
    int holesSeen_ = 0;
};

std::string TourLevel(const MatchSchedule& event);  // "Lv. 3"; blank when no rule says so
void ShowTourHelp();
