// Sign-up for the draft to the next tier: when it is, how many move up, and whether the golfer may take part.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class LeaguePromoteRegUI final : public APanelController<LeaguePromoteRegUIProperties>, public ICheckNextPop {
public:
    Field<Text> titleText{this, "titleText"}, matchDateText{this, "matchDateText"},
        matchPersonText{this, "matchPersonText"}, promotePersonText{this, "promotePersonText"};
    Field<Image> titleLogo{this, "titleLogo"};
    Field<Text> avaiableRegText{this, "avaiableRegText"};
    Field<Button> cancelBtn{this, "cancelBtn"}, regBtn{this, "regBtn"};      // visible when the golfer may sign up
    Field<Button> confirmBtn{this, "confirmBtn"}, helpBtn{this, "helpBtn"};  // visible when they may not

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void OnClickRegBtn();
    void OnClickHelp();
    void ClosePanel(const std::string& tip = {});
};
