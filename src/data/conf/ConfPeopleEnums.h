// Names for styles of play, countries, regions and celebrities.
// Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

// Names row ids so that code can ask for a row without a bare number, as ConfUtil.cpp does with
// `GetOrThrow(ConfCountryEnum::US)`.
NAMED_ENUM(ConfPlayStyleEnum, STROKE = 1, BALANCED = 2, EXACT = 3);
// A new country takes its ISO number, not the next free one. Leading zeros are left out: AU is 036
// in the standard, but C++ would read 036 as octal, which is 30.
NAMED_ENUM(ConfCountryEnum, INT = 0, US = 840, GB = 826, CA = 124, AU = 36, FR = 250, ZA = 710, BE = 56, PH = 608,
           ES = 724, NZ = 554, SE = 752, TH = 764, AR = 32, KR = 410, JP = 392, TW = 158, HK = 344, CN = 156, DE = 276,
           PT = 620, IT = 380, MX = 484, IE = 372, NO = 578, CO = 170, PR = 630, VE = 862, IN = 356, ZW = 716, SK = 703,
           FI = 246, DK = 208, PY = 600, AT = 40, CL = 152);
NAMED_ENUM(ConfNCAAAreaEnum, East_Region = 1, Midwest_Region = 2, South_Region = 3, West_Region = 4,
           South_Central_Region = 5, West_Coast_Region = 6);
NAMED_ENUM(ConfCelebrityNpcTypeEnum, GOLF = 0, F1 = 1, UFC = 2, CRICKET = 3, BASEBALL = 4, ICEHOCKEY = 5, RUGBY = 6,
           BASKETBALL = 7, TENNIS = 8, SWIM = 9, SOCCER = 10, ENTERTAINMENT = 11, BUSINESS = 12);
