// The window with the prizes that the player's golfer has won in a tour.
#pragma once

#include "ui/common/shows/RewardWindow.h"

struct TourFightObtainItemsUIProperties : WindowProperties {
    std::vector<ItemData> itemDataListRank, itemDataListState;  // prizes for the place, and for birdies
    std::function<void()> closeCallback;
};

class TourFightObtainItemsUI final : public RewardWindow<TourFightObtainItemsUIProperties> {
public:
    Field<Node> rankPanel{this, "rankPanel"}, rankContent{this, "rankContent"};
    Field<Node> statePanel{this, "statePanel"}, stateContent{this, "stateContent"};

    void OnPropertiesSet() override;
};
