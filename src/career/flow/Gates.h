// The table of the walk after a career step: what makes an id apply, what its screen shows, and which screen that is.
#pragma once

#include <string>

#include "career/flow/RoundController.h"

struct Gate {
    NextPopId id;
    bool (*applies)();  // read at the moment the id is tried: an earlier prompt may have changed the career
    ScreenPropertiesPtr (*viewData)() = nullptr;  // null: the screen takes none. When it gives null, nothing is shown
    const char* screen = "";                      // its class name; blank for what no screen shows
    const char* (*screenFor)(const IScreenProperties& viewData) = nullptr;  // when that decides on it

    std::string Screen(const ScreenPropertiesPtr& data) const { return screenFor ? screenFor(*data) : screen; }
};

const Gate* FindGate(NextPopId id);  // null for an id that never comes
