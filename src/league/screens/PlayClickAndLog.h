// Call this for each button press in the league: it plays the click sound and logs the press for crash reports.
#pragma once

#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

inline void PlayClickAndLog(const char* window, const char* button) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig(window, button);
}
