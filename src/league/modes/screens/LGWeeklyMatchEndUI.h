// The scorecard at the end of the weekly round. It leads back to the lobby.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/template/LocalText.h"
#include "league/modes/screens/WeeklyScorecard.h"
#include "league/screens/GameResults.h"

class LGWeeklyMatchEndUI final : public APanelController<LGWeeklyMatchEndUIProperties> {
public:
    Field<LocalText> titleText{this, "titleText"};
    Field<WeeklyScorecard> scorecard{this, "scorecard"};
    Field<Text> strokesText{this, "strokesText"}, scoreText{this, "scoreText"}, rankText{this, "rankText"},
        rankUpText{this, "rankUpText"};
    Field<Node> rankUpPanel{this, "rankUpPanel"};
    Field<Button> closeButton{this, "closeButton"}, rankButton{this, "rankButton"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
