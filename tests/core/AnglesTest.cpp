#include "core/Angles.h"

#include <gtest/gtest.h>

#include <limits>

namespace {
// The last digit may differ from the machine's own maths library.
TEST(Angles, MatchTheStandardLibrary) {
    constexpr double close = 4.5e-16;
    for (double x = -20; x < 20; x += 0.00037) {
        ASSERT_NEAR(Angles::Sin(x), std::sin(x), close) << x;
        ASSERT_NEAR(Angles::Cos(x), std::cos(x), close) << x;
        const double far = x * x * x;
        ASSERT_NEAR(Angles::ArcTan2(far, 3), std::atan2(far, 3), close) << far;
        ASSERT_NEAR(Angles::ArcTan2(x, -7), std::atan2(x, -7), 2 * close) << x;
    }
    EXPECT_EQ(Angles::ArcTan2(0, 0), 0);
    EXPECT_EQ(Angles::ArcTan2(1, 0), Angles::kPi / 2);
    EXPECT_EQ(Angles::ArcTan2(0, -1), Angles::kPi);
    for (const double none : {std::numeric_limits<double>::infinity(), std::numeric_limits<double>::quiet_NaN()}) {
        EXPECT_TRUE(std::isnan(Angles::Sin(none)) && std::isnan(Angles::Cos(none)));
        EXPECT_TRUE(std::isnan(Angles::ArcTan2(none, none)));
    }
}
}  // namespace
