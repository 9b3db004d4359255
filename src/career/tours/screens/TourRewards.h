// What a tour pays: the tables of its prizes, and the window with those that the user has won.
#pragma once

#include "core/Date.h"
#include "data/conf/ConfGoals.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/ItemCells.h"
#include "ui/common/shows/RewardWindow.h"

class TourRewardPanel final : public Component {
public:
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> specialRewardContent{this, "specialRewardContent"};  // for birdies
    Field<Node> rankingRewardContent{this, "rankingRewardContent"};  // for places

    // A festival at the tour's start may have put other prizes in the place of the usual ones.
    void SetData(const ConfIndividualTourRule& rule, Date startDate);
};

struct TourRewardUIProperties : PanelProperties {
    TourRewardUIProperties() = default;
    TourRewardUIProperties(const ConfIndividualTourRule& rule, Date startDate)
        : confIndividualTourRule(rule), startDate(startDate) {}
    ConfIndividualTourRule confIndividualTourRule;
    Date startDate;
};

class TourRewardUI final : public APanelController<TourRewardUIProperties> {
public:
    Field<TourRewardPanel> tourRewardPanel{this, "tourRewardPanel"};
    Field<Button> closeButton{this, "closeButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};

struct TourFightObtainItemsUIProperties : WindowProperties {
    std::vector<ItemData> itemDataListRank, itemDataListState;  // for the place, for birdies
    std::function<void()> closeCallback;
};

class TourFightObtainItemsUI final : public RewardWindow<TourFightObtainItemsUIProperties> {
public:
    Field<Node> rankPanel{this, "rankPanel"}, rankContent{this, "rankContent"};
    Field<Node> statePanel{this, "statePanel"}, stateContent{this, "stateContent"};

    void OnPropertiesSet() override;
};
