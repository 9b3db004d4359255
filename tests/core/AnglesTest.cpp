/*
 * Compares Angles with the standard library at about 108,000 points from -20 to 20 and fixes the
 * results on the axes and for infinite or NaN input.
 */
#include "core/Angles.h"

#include <gtest/gtest.h>

#include <limits>

namespace {
// The last digit may differ from the machine's own maths library.
TEST(Angles, MatchTheStandardLibrary) {
    constexpr double maxError = 4.5e-16;
    for (double x = -20; x < 20; x += 0.00037) {
        ASSERT_NEAR(Angles::Sin(x), std::sin(x), maxError) << x;
        ASSERT_NEAR(Angles::Cos(x), std::cos(x), maxError) << x;
        // The cube stretches the range to about -8000 to 8000 and still stays dense near zero.
        const double cube = x * x * x;
        ASSERT_NEAR(Angles::ArcTan2(cube, 3), std::atan2(cube, 3), maxError) << cube;
        // These results lie near pi or -pi, where neighbouring doubles are further apart, hence
        // twice the tolerance.
        ASSERT_NEAR(Angles::ArcTan2(x, -7), std::atan2(x, -7), 2 * maxError) << x;
    }
    EXPECT_EQ(Angles::ArcTan2(0, 0), 0);
    EXPECT_EQ(Angles::ArcTan2(1, 0), Angles::kPi / 2);
    EXPECT_EQ(Angles::ArcTan2(0, -1), Angles::kPi);
    for (const double notFinite : {std::numeric_limits<double>::infinity(), std::numeric_limits<double>::quiet_NaN()}) {
        EXPECT_TRUE(std::isnan(Angles::Sin(notFinite)) && std::isnan(Angles::Cos(notFinite)));
        EXPECT_TRUE(std::isnan(Angles::ArcTan2(notFinite, notFinite)));
    }
}
}  // namespace
