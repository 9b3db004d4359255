// Exists while a button's click handler runs. Adds an entry for the click to BuglyLogManager's trail, before those that
// the handler adds: "BagUI#OnClickCloseBtn" for BagUI's closeBtn. A handler may replace it by calling LogButtonTrig.
#pragma once

#include <string>

class ClickTrailEntry {
public:
    ClickTrailEntry(const std::string& window, const std::string& button);
    ~ClickTrailEntry();
    ClickTrailEntry(const ClickTrailEntry&) = delete;
    ClickTrailEntry& operator=(const ClickTrailEntry&) = delete;
};
