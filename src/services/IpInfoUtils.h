// The country of this device's public address: asked for at each start, and kept.
#pragma once

#include <string>

struct IpInfoUtils {
    static std::string CountryCode();  // blank until one is known; any thread
    static void ReadSavedCountryCode();
    static void RequestCountryCodeByIp();  // at most once a minute, also over restarts
};
