// The leaderboard of the weekly round.
#pragma once

#include "engine/canvas/Button.h"
#include "league/screens/WeeklyLeaderboard.h"

class LGWeeklyMatchRankUI final : public APanelController<LGWeeklyMatchRankUIProperties> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<LGWeeklyMatchRankUIOSA> lGWeeklyMatchRankUIOSA{this, "lGWeeklyMatchRankUIOSA"};
    // Active only when the leaderboard has no rows, so that the player does not face a blank list.
    Field<Node> emptyNode{this, "emptyNode"};

    void AfterActive() override;
    void AddListeners() override;
};
