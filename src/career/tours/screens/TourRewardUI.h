// The prizes of a tour.
#pragma once

#include "career/tours/screens/TourRewardPanel.h"
#include "core/Date.h"
#include "data/conf/ConfGoals.h"
#include "ui/framework/Screen.h"

// Keeps its own copy of the rule, so the page doesn't depend on how long the caller's one lives.
struct TourRewardUIProperties : PanelProperties {
    TourRewardUIProperties() = default;
    TourRewardUIProperties(const ConfIndividualTourRule& rule, Date startDate)
        : confIndividualTourRule(rule), startDate(startDate) {}
    ConfIndividualTourRule confIndividualTourRule;
    // The prize groups are looked up for this date and not for today.
    Date startDate;
};

class TourRewardUI final : public APanelController<TourRewardUIProperties> {
public:
    Field<TourRewardPanel> tourRewardPanel{this, "tourRewardPanel"};
    Field<Button> closeButton{this, "closeButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
