// What only the career asks of its screens; showing and hiding any of them goes through core/IScreens.h.
// career/flow/screens fills it; a test puts a recorder there.
#pragma once

#include "core/IScreens.h"

class ICareerScreens {
public:
    virtual ~ICareerScreens() = default;
    virtual void ShowHome() = 0;  // the tab bar on the home, with fresh view data
    // The wipe from a leaderboard back to the home: it needs the picture that the leaderboard left, and goes on with
    // the walk when it is over.
    virtual bool CanWipeHome() = 0;
    virtual void WipeHome() = 0;
    virtual void CloseWipe() = 0;             // the one that a press of Next opened, if it is still there
    virtual void BlockInput(bool block) = 0;  // every touch, while a career step runs
};

// Until it is set every call does nothing.
ICareerScreens& CareerScreens();
void SetCareerScreens(ICareerScreens* screens);
