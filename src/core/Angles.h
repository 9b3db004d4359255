// Sine, cosine and arc tangent, in radians, computed with nothing but + - * / and floor. The maths libraries of phones
// differ in the last digits, but a ball must come to rest in the same place on every machine.
#pragma once

#include <cmath>

namespace Angles {
constexpr double kPi = 3.14159265358979323846;

// The difference between `radians` and the nearest quarter turn, -pi/4 to pi/4. `quarter`: its number, 0 to 3.
inline double FromQuarter(double radians, int& quarter) {
    // pi/2 as a sum of three numbers. The first two have so few digits that their products are exact.
    constexpr double kFirst = 1.5707963267341256, kSecond = 6.0771005063039660e-11, kThird = 2.0222662487959506e-21;
    const double turns = std::floor(radians * (2 / kPi) + 0.5);
    const double four = turns - 4 * std::floor(turns / 4);
    quarter = four >= 0 && four < 4 ? static_cast<int>(four) : 0;  // 0 for NaN
    return ((radians - turns * kFirst) - turns * kSecond) - turns * kThird;
}

inline double SmallSin(double x) {
    const double s = x * x;
    return x +
           x * s *
               (-1.0 / 6 +
                s * (1.0 / 120 +
                     s * (-1.0 / 5040 + s * (1.0 / 362880 + s * (-1.0 / 39916800 + s * (1.0 / 6227020800 -
                                                                                        s * (1.0 / 1307674368000)))))));
}

inline double SmallCos(double x) {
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
    const double x = FromQuarter(radians, quarter);
    const double value = quarter % 2 ? SmallCos(x) : SmallSin(x);
    return quarter < 2 ? value : -value;
}

inline double Cos(double radians) {
    int quarter = 0;
    const double x = FromQuarter(radians, quarter);
    const double value = quarter % 2 ? SmallSin(x) : SmallCos(x);
    return quarter == 1 || quarter == 2 ? -value : value;
}

// The angle of a slope from 0 to 1.
inline double SmallArcTan(double slope) {
    // The angles of the slopes 0, 1/8 ... 1. Measured from the nearest one, the slope is at most 1/16.
    constexpr double kEighths[] = {0,
                                   0.12435499454676144,
                                   0.24497866312686414,
                                   0.35877067027057225,
                                   0.4636476090008061,
                                   0.5585993153435624,
                                   0.6435011087932844,
                                   0.7188299996216245,
                                   0.7853981633974483};
    if (!(slope >= 0 && slope <= 1)) return slope;  // NaN
    const double nearest = std::floor(slope * 8 + 0.5), eighth = nearest / 8;
    const double x = (slope - eighth) / (1 + slope * eighth), s = x * x;
    return kEighths[static_cast<int>(nearest)] +
           x * (1 - s * (1.0 / 3 - s * (1.0 / 5 - s * (1.0 / 7 - s * (1.0 / 9 - s * (1.0 / 11 - s / 13))))));
}

// The angle of the point (x, y) from the x axis towards the y axis, -pi to pi; 0 for the point (0, 0).
inline double ArcTan2(double y, double x) {
    const double up = y < 0 ? -y : y, along = x < 0 ? -x : x;
    if (up == 0 && along == 0) return 0;
    double angle = up <= along ? SmallArcTan(up / along) : kPi / 2 - SmallArcTan(along / up);
    if (x < 0) angle = kPi - angle;
    return y < 0 ? -angle : angle;
}
}  // namespace Angles
