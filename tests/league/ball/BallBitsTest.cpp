#include "league/ball/BallBits.h"

#include <gmock/gmock.h>

namespace {
TEST(BallBits, AreTheSameEverywhere) {
    EXPECT_THAT(BallBits::Others("tests/league/ball/ball_bits.txt"), testing::IsEmpty());
}
}  // namespace
