// Shows the prizes of a tour in two lists.
#pragma once

#include "core/Date.h"
#include "data/conf/ConfGoals.h"
#include "engine/canvas/ScrollView.h"

class TourRewardPanel final : public Component {
public:
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Node> specialRewardContent{this, "specialRewardContent"};  // prizes for birdies
    Field<Node> rankingRewardContent{this, "rankingRewardContent"};  // prizes for places

    // Needs the start of the tour, because tours that start during a festival may have other prizes.
    void SetData(const ConfIndividualTourRule& rule, Date startDate);
};
