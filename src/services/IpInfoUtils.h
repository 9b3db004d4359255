// The country of this device's public IP address. It is requested at each start and saved.
#pragma once

#include <string>

struct IpInfoUtils {
    static std::string CountryCode();  // empty until a country is known; any thread may call
    static void ReadSavedCountryCode();
    static void RequestCountryCodeByIp();  // sends at most one request per minute, even across restarts
};
