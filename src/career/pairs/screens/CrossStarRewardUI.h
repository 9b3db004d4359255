// The prizes for each place in the celebrity cup.
#pragma once

#include "ui/framework/Screen.h"

class CrossStarRewardUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Node> rankRewardContent{this, "rankRewardContent"};  // holds the rows
    void OnPropertiesSet() override;
    void AddListeners() override;
};
