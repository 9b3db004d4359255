/*
 * Lists the strokes that differ from the stored ones, found relative to the working directory.
 */
#include "league/ball/BallBits.h"

#include <gmock/gmock.h>

namespace {
TEST(BallBits, StrokesAreIdenticalOnAllProcessors) {
    EXPECT_THAT(BallBits::DifferingStrokes("tests/league/ball/ball_bits.txt"), testing::IsEmpty());
}
}  // namespace
