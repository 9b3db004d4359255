// Welcomes the player to the game, and later to college and to each professional tier.
#pragma once

#include "facade/NoticeData.h"
#include "ui/common/shows/DialogAnimations.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class WelcomeStarterUI final : public APanelController<VOWelcomeStarterData>, public ICheckNextPop {
public:
    Field<Button> enterBtn{this, "enterBtn"};
    Field<WelcomeStarterUIAnim> anim{this, "anim", kOptional};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
