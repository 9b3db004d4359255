// What the career needs from its screens beyond showing and hiding them (core/IScreens.h). career/flow/screens
// implements this interface; tests install a recorder instead.
#pragma once

#include "core/IScreens.h"

class ICareerScreens {
public:
    virtual ~ICareerScreens() = default;
    virtual void ShowHome() = 0;  // opens the home page and its tab bar, with new data
    // The transition from a leaderboard back to the home page. It needs the screenshot that the leaderboard took, and
    // shows the next result page (RoundController.h) when it has ended.
    virtual bool CanPlayWipeToHome() = 0;
    virtual void PlayWipeToHome() = 0;
    virtual void EndWipeToRound() = 0;        // the transition that a press of Next may have started
    virtual void BlockInput(bool block) = 0;  // blocks all touches while a career step runs
};

// Until SetCareerScreens is called, the functions of the returned object do nothing.
ICareerScreens& CareerScreens();
void SetCareerScreens(ICareerScreens* screens);
