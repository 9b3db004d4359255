// The scorecards of the weekly round: one between two holes, which the shot screen shows and hides, and one at the end,
// which leads back to the lobby.
#pragma once

#include "engine/canvas/Button.h"
#include "league/modes/screens/WeeklyScorecard.h"
#include "league/screens/HoleEnds.h"

class LGWeeklyMatchMidUI final : public APanelController<LGWeeklyMatchMidUIProperties> {
public:
    Field<WeeklyScorecard> scorecard{this, "scorecard"};
    Field<Text> leftTimeText{this, "leftTimeText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void OnLanguage() override { RefreshLeftTime(); }

private:
    void RefreshLeftTime();
    int leftTime_ = 0;
};

class LGWeeklyMatchEndUI final : public APanelController<LGWeeklyMatchEndUIProperties> {
public:
    Field<WeeklyScorecard> scorecard{this, "scorecard"};
    Field<Text> strokesText{this, "strokesText"}, scoreText{this, "scoreText"}, rankText{this, "rankText"},
        rankUpText{this, "rankUpText"};
    Field<Node> rankUpPanel{this, "rankUpPanel"};
    Field<Button> closeButton{this, "closeButton"}, rankButton{this, "rankButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
