// Introduces a level of head-to-head matches: its cost, the winner's reward, and the diamonds in the level's box.
#pragma once

#include "engine/canvas/Text.h"
#include "league/lobby/screens/LG1VS1IntroUIProperties.h"
#include "ui/framework/Screen.h"

class LG1VS1IntroUI final : public APanelController<LG1VS1IntroUIProperties> {
public:
    Field<Text> titleText{this, "titleText"}, trophyText{this, "trophyText"}, coinText{this, "coinText"},
        diamondText{this, "diamondText"};
    Field<Button> closeBtn{this, "closeBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
