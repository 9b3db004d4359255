// The college's letter to a new golfer, before the choice of a team.
#pragma once

#include "career/lobby/screens/TeamSelectUI.h"
#include "ui/common/shows/DialogAnimations.h"

class TeamInviteUI final : public APanelController<VOTeamSelectData> {
public:
    Field<Text> desc{this, "desc"};
    Field<Button> enterBtn{this, "enterBtn"};  // hidden until the letter is complete
    Field<TeamInviteUIAnim> anim{this, "anim"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
};
