// Red dots say that something can be done now; each answer is worked out when it is asked. No screen fails for a dot:
// an error is logged and the answer is no.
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

    // Asking these renews the event's day in the golfer's record; its next save keeps that.
    bool IsHaveChristmasTreeMainRedDot();
    bool IsHaveChristmasTreeTaskRedDot();
    bool IsHaveChristmasTreeExchangeRedDot();
    bool IsHaveChristmasTreeRedDot();
};
