// The country of this device's public IP address. It is requested at each start and saved.
#pragma once

#include <string>

struct IpInfoUtils {
    static std::string CountryCode();  // empty until one is known; any thread
    static void ReadSavedCountryCode();
    static void RequestCountryCodeByIp();  // at most once a minute, also across restarts
};
