// The lucky wheel of the career. It is not built yet: nothing on it is free.
#pragma once

#include "core/Singleton.h"

class LuckyWheelManager : public Singleton<LuckyWheelManager> {
public:
    bool IsFreeOrWillFree() const { return false; }
    bool IsMilestoneAvailable() const { return false; }
};
