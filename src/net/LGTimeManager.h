// The league's clock: the device's clock, corrected by that of the league's server. Times are milliseconds since 1970.
#pragma once

#include <cstdint>

#include "core/Singleton.h"

class LGTimeManager : public Singleton<LGTimeManager> {
public:
    void SetServerTime(std::int64_t nowServerTimeEx);  // ignores times of 0 or less
    std::int64_t ServerTimeEx() const;
    std::int64_t OffsetTimeEx() const { return offsetTimeEx; }

private:
    std::int64_t offsetTimeEx = 0;
};
