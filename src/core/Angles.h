// Sine, cosine and arc tangent, in radians, computed with nothing but + - * / and floor. The maths libraries of phones
// differ in the last digits, but a ball must come to rest in the same place on every machine.
#pragma once

#include <cmath>

namespace Angles {
constexpr double kPi = 3.14159265358979323846;

// Subtracts the nearest multiple of pi/2; the result is from -pi/4 to pi/4. `quarter` receives the number of quarter
// turns subtracted, modulo 4.
inline double ReduceAngle(double radians, int& quarter) {
    // pi/2 as a sum of three numbers. The first two have so few digits that multiplying them by `quarterTurns` is
    // exact.
    constexpr double kHalfPiHigh = 1.5707963267341256, kHalfPiMiddle = 6.0771005063039660e-11,
                     kHalfPiLow = 2.0222662487959506e-21;
    const double quarterTurns = std::floor(radians * (2 / kPi) + 0.5);
    const double turnsModFour = quarterTurns - 4 * std::floor(quarterTurns / 4);
    quarter = turnsModFour >= 0 && turnsModFour < 4 ? static_cast<int>(turnsModFour) : 0;  // NaN gives 0
    return ((radians - quarterTurns * kHalfPiHigh) - quarterTurns * kHalfPiMiddle) - quarterTurns * kHalfPiLow;
}

inline double SinOfReducedAngle(double x) {
    const double s = x * x;
    return x +
           x * s *
               (-1.0 / 6 +
                s * (1.0 / 120 +
                     s * (-1.0 / 5040 + s * (1.0 / 362880 + s * (-1.0 / 39916800 + s * (1.0 / 6227020800 -
                                                                                        s * (1.0 / 1307674368000)))))));
}

inline double CosOfReducedAngle(double x) {
    const double s = x * x;
    return 1 + s * (-1.0 / 2 +
                    s * (1.0 / 24 +
                         s * (-1.0 / 720 +
                              s * (1.0 / 40320 +
                                   s * (-1.0 / 3628800 + s * (1.0 / 479001600 + s * (-1.0 / 87178291200 +
                                                                                     s * (1.0 / 20922789888000))))))));
}

inline double Sin(double radians) {
    int quarter = 0;
    const double x = ReduceAngle(radians, quarter);
    const double value = quarter % 2 ? CosOfReducedAngle(x) : SinOfReducedAngle(x);
    return quarter < 2 ? value : -value;
}

inline double Cos(double radians) {
    int quarter = 0;
    const double x = ReduceAngle(radians, quarter);
    const double value = quarter % 2 ? SinOfReducedAngle(x) : CosOfReducedAngle(x);
    return quarter == 1 || quarter == 2 ? -value : value;
}

// The angle of a slope from 0 to 1.
inline double ArcTanUpToOne(double slope) {
    // The angles of the slopes 0, 1/8 ... 1. Any slope is at most 1/16 away from one of these.
    constexpr double kArcTanOfEighths[] = {0,
                                           0.12435499454676144,
                                           0.24497866312686414,
                                           0.35877067027057225,
                                           0.4636476090008061,
                                           0.5585993153435624,
                                           0.6435011087932844,
                                           0.7188299996216245,
                                           0.7853981633974483};
    if (!(slope >= 0 && slope <= 1)) return slope;  // NaN
    const double eighths = std::floor(slope * 8 + 0.5), nearestSlope = eighths / 8;
    const double x = (slope - nearestSlope) / (1 + slope * nearestSlope), s = x * x;
    return kArcTanOfEighths[static_cast<int>(eighths)] +
           x * (1 - s * (1.0 / 3 - s * (1.0 / 5 - s * (1.0 / 7 - s * (1.0 / 9 - s * (1.0 / 11 - s / 13))))));
}

// The angle of the point (x, y) from the x axis towards the y axis, -pi to pi; 0 for the point (0, 0).
inline double ArcTan2(double y, double x) {
    const double absY = y < 0 ? -y : y, absX = x < 0 ? -x : x;
    if (absY == 0 && absX == 0) return 0;
    double angle = absY <= absX ? ArcTanUpToOne(absY / absX) : kPi / 2 - ArcTanUpToOne(absX / absY);
    if (x < 0) angle = kPi - angle;
    return y < 0 ? -angle : angle;
}
}  // namespace Angles
