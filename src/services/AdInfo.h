// What a video service tells of a video that was shown, and what it earned.
#pragma once

#include <string>

struct AdInfo {
    std::string networkName, adUnitId, adFormat;
    double revenue = 0;  // US dollars
    std::string revenuePrecision;
    std::string countryCode;
};
