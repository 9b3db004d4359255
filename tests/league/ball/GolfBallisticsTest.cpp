/*
 * Checks the flight and the roll of a ball against fixed numbers and at their limits. A test may
 * hand the simulation a map of uniform ground with InitGround, then calls SimulateHit for a flight
 * with the roll after it, or SimulatePutter for a roll alone. Both return the last state, while
 * flyingResults and rollingResults hold the steps. Most tests use one simulation object for
 * several strokes, so they look at these lists before the next stroke.
 */
#include "league/ball/GolfBallistics.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {
// Rounding to six decimals moves a number by up to 5e-7; the small rest is for floating-point
// error.
constexpr double kTolerance = 5.1e-7;  // results are given to six decimals

// A map with the same ground everywhere: a square that is 200 m wide, with (0, 0) in its middle.
MapInfo MakeMap(double mu, double slopeRate, Vector2Double slopeDir, double baseLoss = 0.6) {
    GroundInfo ground;
    ground.mu = mu;
    ground.slopeRate = slopeRate;
    ground.slopeDir = slopeDir;
    ground.baseLoss = baseLoss;
    ground.polyX = {-100, 100, 100, -100};
    ground.polyY = {-100, -100, 100, 100};
    MapInfo map{.pixelPerMeter = 1, .holePos = {90, 90}, .grounds = {ground}};
    // At one pixel per metre the conversion keeps the numbers, so the tests can give all positions
    // in metres.
    map.convertPixelToMeter();
    return map;
}
MapInfo MakeSlopingGreen() { return MakeMap(0.15, 0.03, {1, 0}); }

// The expected results were calculated by hand and by a second program.
TEST(GolfBallistics, FullShotsMatchExpectedResults) {
    GolfBallistics ball;
    auto end = ball.SimulateHit(0, 0, 67.2, 13, 0, 2600, 0, 0, 0);
    EXPECT_NEAR(end.y, 232.677695, kTolerance);
    EXPECT_NEAR(ball.flyingResults.back().y, 208.059592, kTolerance);
    EXPECT_NEAR(ball.flyingResults.back().t, 6.001848, kTolerance);
    // Exactly 0, not nearly: the flight ends on the ground itself, between two time steps. The
    // other 24.6 m up to 232.68 come after the landing.
    EXPECT_EQ(ball.flyingResults.back().z, 0);

    end = ball.SimulateHit(0, 0, 67.2, 13, 5, 2600, 0, 4, 90);
    EXPECT_NEAR(end.x, 34.738817, kTolerance);
    EXPECT_NEAR(end.y, 232.340303, kTolerance);
    EXPECT_NEAR(end.t, 11.207489, kTolerance);

    end = ball.SimulateHit(0, 0, 41.6, 28, 0, 5000, 10, 0, 0);
    EXPECT_NEAR(end.x, -9.063722, kTolerance);
    EXPECT_NEAR(end.y, 131.995714, kTolerance);
    EXPECT_NEAR(end.t, 8.699128, kTolerance);
    EXPECT_EQ(end, ball.SimulateHit(0, 0, 41.6, 28, 0, 4000, 10, 0, 0)) << "more spin than the maximum";
}

TEST(GolfBallistics, PuttsFollowSlopeAndReachHole) {
    MapInfo green = MakeSlopingGreen();
    GolfBallistics ball;
    ball.InitGround(green);
    // The step is a length, not a time: 173 states at 0.05 m make about 8.65 m, close to the
    // length of this putt, which takes only 3.35 s.
    ball.rollingStep = 0.05f;
    auto end = ball.SimulatePutter(0, 0, 5, 0);
    EXPECT_NEAR(end.x, 0.440471, kTolerance);
    EXPECT_NEAR(end.y, 8.549245, kTolerance);
    EXPECT_NEAR(end.t, 3.354908, kTolerance);
    EXPECT_EQ(ball.rollingResults.size(), 173u);
    EXPECT_EQ(ball.resultState, 0);

    // InitGround is not called again, so the simulation must see this change through the map it
    // was given. The map therefore has to outlive its use by `ball`.
    green.holePos = {0.2, 5};
    green.holeRadius = 0.26;
    end = ball.SimulatePutter(0, 0, 4.5, 0);
    EXPECT_EQ(ball.resultState, 1);
    // This is the first step inside the hole: 0.23 m from its centre, with a radius of 0.26 m.
    EXPECT_NEAR(end.x, 0.115978, kTolerance);
    EXPECT_NEAR(end.y, 4.783255, kTolerance);
    EXPECT_NEAR(std::hypot(end.vx, end.vy), 2.496663, kTolerance);
    EXPECT_EQ(end, ball.rollingResults2.back());
    // rollingResults goes on past the hole to where the ball would have stopped without it;
    // rollingResults2 ends in the hole.
    EXPECT_NEAR(ball.rollingResults.back().y, 6.927037, kTolerance);
}

// What stops a ball before friction does.
TEST(GolfBallistics, RollStopsInWaterAndWithoutSpeed) {
    using State = GolfBallistics::State;
    GolfBallistics ball;
    EXPECT_EQ(ball.SimulatePutter(3, 4, 0, 0), (State{.x = 3, .y = 4}));
    EXPECT_TRUE(ball.rollingResults.empty());
    const State slow = ball.SimulatePutter(3, 4, 0.005, 0);
    EXPECT_TRUE(slow.y == 4 && slow.vy == 0.005 && slow.t == 0) << "too slow for a step";

    const MapInfo water = MakeMap(1, 0, {1, 0}, 0);
    ball.InitGround(water);
    const State drowned = ball.SimulateHit(0, 0, 20, 45, 0, 0, 0, 0, 0);
    EXPECT_EQ(drowned.y, ball.flyingResults.back().y);
    EXPECT_EQ(drowned.vy, 0);
    const State stopped = ball.SimulatePutter(0, 0, 5, 0);
    EXPECT_TRUE(stopped.y == 0 && stopped.vy == 5)
        << "the ball must stay in the water, and its last state keep the speed";
    EXPECT_EQ(ball.rollingResults.size(), 1u);

    const MapInfo steep = MakeMap(0.1, 0.1, {0, 1});
    ball.InitGround(steep);
    // Slope and friction are both 0.1, so nothing would slow a ball that rolls straight down.
    EXPECT_EQ(ball.SimulatePutter(0, 0, 5, 0).y, 0) << "a ball that the slope would speed up must stay where it is";
    EXPECT_GT(ball.SimulatePutter(0, 0, 5, 90).y, 0) << "across the slope the ball drifts down";
}

TEST(GolfBallistics, InvalidSpeedDoesNotMoveBall) {
    using Limits = std::numeric_limits<double>;
    GolfBallistics ball;
    // NaN needs its own case because each comparison with it is false, so a plain check against a
    // maximum would let it pass.
    for (const double speed : {0.0, 501.0, Limits::infinity(), Limits::quiet_NaN()}) {
        EXPECT_EQ(ball.SimulateHit(3, 4, speed, 20, 0, 3000, 0, 0, 0), (GolfBallistics::State{.x = 3, .y = 4}))
            << speed;
        EXPECT_EQ(ball.SimulatePutter(3, 4, speed, 0), (GolfBallistics::State{.x = 3, .y = 4})) << speed;
    }
}

TEST(GolfBallistics, FlightEndsAfterTenSeconds) {
    GolfBallistics ball;
    ball.SimulateHit(0, 0, 90, 70, 0, 4000, 0, 0, 0);
    // 1000 states in ten seconds make steps of 0.01 s.
    EXPECT_EQ(ball.flyingResults.size(), 1000u);
    EXPECT_NEAR(ball.flyingResults.back().t, 10, 1e-9);
    EXPECT_GT(ball.flyingResults.back().z, 0);
}
}  // namespace
