/*
 * Stores only the difference between both clocks: if the server says 5000 when the device says
 * 4000, the offset is 1000, and device time 4500 later gives 5500.
 */
#include "net/LGTimeManager.h"

#include "core/GolfDebug.h"
#include "core/TimeUtils.h"

void LGTimeManager::SetServerTime(std::int64_t nowServerTimeEx) {
    if (nowServerTimeEx <= 0) return;
    offsetTimeEx = nowServerTimeEx - TimeUtils::NowEx();
    GolfDebug::Log("SocketTime , SetServerTime , offsetTimeEx=", offsetTimeEx,
                   " , ServerDateTime:=", TimeUtils::ToDateTimeEx(ServerTimeEx()).ToString());
}

std::int64_t LGTimeManager::ServerTimeEx() const { return TimeUtils::NowEx() + offsetTimeEx; }
