// What a video service reports about a video that was shown, with the money that it earned.
#pragma once

#include <string>

struct AdInfo {
    std::string networkName, adUnitId, adFormat;
    double revenue = 0;  // US dollars
    std::string revenuePrecision;
    std::string countryCode;
};
