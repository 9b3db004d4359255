// Exists while a button's click handler runs. Adds an entry for the click to BuglyLogManager's trail, before those that
// the handler adds: "BagUI#OnClickCloseBtn" for BagUI's closeBtn. A handler may replace it by calling LogButtonTrig.
#pragma once

#include <string>

class PressTrail {
public:
    PressTrail(const std::string& window, const std::string& button);
    ~PressTrail();
    PressTrail(const PressTrail&) = delete;
    PressTrail& operator=(const PressTrail&) = delete;
};
