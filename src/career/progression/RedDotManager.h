// Red dots show that something can be done now. Each call computes its answer anew. An error is logged and counts as
// "no": a red dot must never break a screen.
#pragma once

#include "core/Singleton.h"

struct ConfTalent2;

class RedDotManager : public Singleton<RedDotManager> {
public:
    bool IsHaveTalentItemRedDot(const ConfTalent2* confTalent);
    bool IsHaveTalentItemRedDot();
    bool IsHaveTalentRedDot() { return IsHaveTalentItemRedDot(); }
    bool IsPersonalHaveRedDot() { return IsHaveTalentItemRedDot(); }
    bool IsPersonalTalentTabHaveRedDot() { return IsHaveTalentItemRedDot(); }

    // Except for IsHaveChristmasTreeExchangeRedDot, these may change the golfer's record: they start a new day of the
    // seasonal tree, and IsHaveChristmasTreeTaskRedDot marks the tasks for the login and the date as finished. The next
    // save writes the changes.
    bool IsHaveChristmasTreeMainRedDot();
    bool IsHaveChristmasTreeTaskRedDot();
    bool IsHaveChristmasTreeExchangeRedDot();
    bool IsHaveChristmasTreeRedDot();
};
