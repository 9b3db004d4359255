// The window with the prize of the celebrity cup.
#pragma once

#include "facade/SideCompetitions.h"
#include "ui/common/shows/RewardWindow.h"

struct CrossStarObtainItemsUIProperties : WindowProperties {
    GameLogic::CupResult result;
    std::function<void()> closeCallback;
};
class CrossStarObtainItemsUI final : public RewardWindow<CrossStarObtainItemsUIProperties> {
public:
    Field<Text> titleText{this, "titleText"};
    Field<Node> rewardLayout{this, "rewardLayout"};  // holds the items of the prize
    void OnPropertiesSet() override;
};
