// The four individual tours on offer. The server clock decides which tours are listed and what their cards show.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "core/ActionEvent.h"
#include "facade/SideCompetitions.h"
#include "ui/framework/Transitions.h"

class TourItem final : public Component {
public:
    Field<Button> tourItemButton{this, "tourItemButton"};
    Field<Image> areaImage{this, "areaImage"};
    Field<CourseCard> courseCard{this, "courseCard"};
    Field<Text> bounsNumText{this, "bounsNumText"}, levelText{this, "levelText"};
    // Only one of these is visible, depending on the tour's state. They all open the tour's page, like the card itself.
    Field<Button> waitButton{this, "waitButton"}, regButton{this, "regButton"}, watchButton{this, "watchButton"},
        getButton{this, "getButton"};
    Field<Node> opensText{this, "opensText"}, closesText{this, "closesText"};  // show what `timeText` counts down to
    Field<Text> timeText{this, "timeText"};
    Field<Node> matchEndText{this, "matchEndText"};

    void SetData(std::shared_ptr<MatchSchedule> tournament, int index);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshTime();
    void Open();
    std::shared_ptr<MatchSchedule> tournament_;
    int index_ = 0;
    ScopedListeners listeners_;
};

class TourUI final : public APanelController<> {
public:
    Field<Text> ticketNumText{this, "ticketNumText"};
    Field<Button> ticketPanel{this, "ticketPanel"}, buyTicketButton{this, "buyTicketButton"};
    Field<Node> freeTicketRedDot{this, "freeTicketRedDot"};
    Field<Button> helpButton{this, "helpButton"}, returnBtn{this, "returnBtn"};
    Field<Node> normalTopTitle{this, "normalTopTitle"}, easterTopTitle{this, "easterTopTitle"};
    Field<Node> tourItemList{this, "tourItemList"};  // holds the cards

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void RefreshTickets();
    void RefreshRedDot();
    void ShowTours(const GameLogic::IIndividualTourManager::Schedules& tournaments);
};
