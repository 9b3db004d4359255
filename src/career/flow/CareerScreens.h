// What the career needs from its screens beyond showing and hiding them (core/IScreens.h). career/flow/screens
// implements it; tests install a recorder.
#pragma once

#include "core/IScreens.h"

class ICareerScreens {
public:
    virtual ~ICareerScreens() = default;
    virtual void ShowHome() = 0;  // opens the home with its tab bar and new view data
    // The wipe from a leaderboard back to the home. It needs the screenshot that the leaderboard took, and
    // continues the walk (RoundController.h) when it has ended.
    virtual bool CanWipeHome() = 0;
    virtual void WipeHome() = 0;
    virtual void CloseWipe() = 0;             // closes the wipe that a press of Next opened, if it is still open
    virtual void BlockInput(bool block) = 0;  // all touches, while a career step runs
};

// Does nothing until SetCareerScreens is called.
ICareerScreens& CareerScreens();
void SetCareerScreens(ICareerScreens* screens);
