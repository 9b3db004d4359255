// The scorecard between two holes of the weekly round, which the shot screen shows and hides.
#pragma once

#include "league/modes/screens/WeeklyScorecard.h"
#include "league/screens/GameResults.h"

class LGWeeklyMatchMidUI final : public APanelController<LGWeeklyMatchMidUIProperties> {
public:
    Field<WeeklyScorecard> scorecard{this, "scorecard"};
    Field<Text> leftTimeText{this, "leftTimeText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void OnLanguageChange() override { RefreshLeftTime(); }

private:
    void RefreshLeftTime();
    int leftTime_ = 0;
};
