// What a press of a button of the league does besides its own work: a click, and an entry in the trail.
#pragma once

#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

inline void Press(const char* window, const char* button) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig(window, button);
}
