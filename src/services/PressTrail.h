// The entry that the press of a button leaves in the trail: "BagUI#OnClickCloseBtn" for BagUI's closeBtn. It stands
// before all that the press causes. A handler that leaves an entry with a name of its own replaces it.
#pragma once

#include <string>

class PressTrail {
public:
    PressTrail(const std::string& window, const std::string& button);
    ~PressTrail();
    PressTrail(const PressTrail&) = delete;
    PressTrail& operator=(const PressTrail&) = delete;
};
