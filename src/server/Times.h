// Lengths of time in milliseconds, the unit of LeagueServer::Now.
#pragma once

#include <cstdint>

constexpr std::int64_t kSecond = 1000, kHour = 3600 * kSecond, kDay = 24 * kHour;
