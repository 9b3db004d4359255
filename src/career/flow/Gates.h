// The table behind the walk after a career step (RoundController.h): when an id applies, what its screen shows, and
// which screen that is.
#pragma once

#include <string>

#include "career/flow/RoundController.h"

struct Gate {
    NextPopId id;
    bool (*applies)();  // called when the id's turn comes: an earlier prompt may have changed the career
    ScreenPropertiesPtr (*viewData)() = nullptr;  // null: the screen takes none. When it returns null, nothing is shown
    const char* screen = "";                      // class name; empty: none, or `screenFor` names it
    const char* (*screenFor)(const IScreenProperties& viewData) = nullptr;  // when the view data decide on the screen

    std::string Screen(const ScreenPropertiesPtr& data) const { return screenFor ? screenFor(*data) : screen; }
};

const Gate* FindGate(NextPopId id);  // null for ids that the walk doesn't use
