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

    // These may start a new day of the seasonal tree in the golfer's record, which is written with its next save.
    bool IsHaveChristmasTreeMainRedDot();
    bool IsHaveChristmasTreeTaskRedDot();
    bool IsHaveChristmasTreeExchangeRedDot();
    bool IsHaveChristmasTreeRedDot();
};
