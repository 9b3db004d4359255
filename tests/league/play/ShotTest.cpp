/*
 * Checks the way of a stroke from the finger to the server: the pull and aim, the strength and
 * angle that are sent, the lie it starts from and the time it takes. The second half checks the
 * previews, which must agree with the ballistics and with the server's own simulation. Most tests
 * are tables with numbers worked out by hand. The tests on TestHole use its map, where the hole is
 * at (200, 350) metres and the tee at (200, 50).
 */
#include "league/play/Shot.h"

#include <gmock/gmock.h>
#include <proto/proto_match_1v1.pb.h>

#include <cmath>

#include "core/Angles.h"
#include "core/RandUtil.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/ShotTimes.h"
#include "league/play/ShotPreview.h"
#include "league/play/TestHole.h"

using Change = BallDrag::Change;
using enum ConfPvpClubEnum;

TEST(BallDrag, FullPullLocksAndAimsToOppositeSide) {
    BallDrag drag;
    // The pull is 1 - y / 200, kept within 0 and 1, so height 20 gives 0.9 and height 250 gives 0.
    // The aim is 45 degrees at 250 to the side and goes no further: 125 to the right gives -22.5.
    drag.SetDragInfo({.ballMaxYLocalPoint = 200, .halfLength = 250});
    drag.Begin(false);
    const struct {
        Vec2 finger;
        float pull, angle;
        // The lock needs a pull above 0.9. At exactly 0.9 it does not set in, and returning to 0.9
        // releases it. A move that stays on the same side of the limit reports None.
        Change change;
    } moves[] = {{{0, 250}, 0, 0, Change::None},         {{125, 20}, 0.9f, -22.5f, Change::None},
                 {{-250, 19}, 0.905f, 45, Change::Lock}, {{-900, -500}, 1, 45, Change::None},
                 {{0, 20}, 0.9f, 0, Change::Unlock},     {{0, 0}, 1, 0, Change::Lock}};
    for (const auto& move : moves) {
        EXPECT_EQ(drag.Move(move.finger), move.change) << move.finger.y;
        EXPECT_FLOAT_EQ(drag.Pull(), move.pull);
        EXPECT_FLOAT_EQ(drag.AimDegrees(), move.angle);
    }
    EXPECT_TRUE(drag.End());
    drag.Move({-250, 100});
    // The ball follows the finger's height but hardly its way to the side: 250 becomes 15.
    EXPECT_EQ(drag.BallPosition(), (Vec2{-15, 100}));
    drag.Begin(false);
    EXPECT_EQ(drag.Pull(), 0);
    drag.Move({0, 100});
    EXPECT_FALSE(drag.End()) << "the pull never locked";
    // `true` stands for the green, where there is no lock to reach: even a full pull reports no
    // change.
    drag.Begin(true);
    EXPECT_EQ(drag.Move({0, 0}), Change::None);
    EXPECT_TRUE(drag.End()) << "every release on the green is a putt";
}

TEST(RubberBand, ConnectsRestingAndPulledBall) {
    // The two points are only 40 apart, which is too near for a band.
    EXPECT_FALSE(GetRubberBand({0, 200}, {0, 160}, {0, 0}).isShown);
    const RubberBand band = GetRubberBand({0, 200}, {100, 100}, {0, 0});
    EXPECT_FLOAT_EQ(band.angle, 45);
    // The ball is 141.4 away from its resting place, and 141.4 / 200 = 0.707 is the length scale.
    // The width shrinks less, to 0.8 + 0.2 * 0.707 = 0.941.
    EXPECT_FLOAT_EQ(band.scale.y, std::sqrt(0.5f));
    EXPECT_FLOAT_EQ(band.scale.x, 0.8f + 0.2f * std::sqrt(0.5f));
}

TEST(PowerGauge, StrengthMatchesMarkerHeight) {
    // The share is height / 274, divided by the gauge scale; height 300 is first cut to 274, so at
    // scale 2 it gives 0.5. Up to 0.8 the strength is 125'000'000 times the share. Above that it
    // grows more slowly: 0.9 gives 100'000'000 + 0.1 * 75'000'000 = 107'500'000. The odd last
    // digits come from float rounding.
    const struct {
        float height;
        int scale;
        float percent;
        int strength;
        bool isTooStrong;
    } releases[] = {{274, 1, 1, 115'000'000, true},
                    {246.6f, 1, 0.9f, 107'500'000, true},
                    {263.04f, 1, 0.96f, 111'999'996, true},
                    {230.16f, 1, 0.84f, 102'999'997, false},
                    {219.2f, 1, 0.8f, 100'000'000, false},
                    {137, 1, 0.5f, 62'500'000, false},
                    {300, 2, 0.5f, 62'500'000, false},
                    {137, 2, 0.25f, 31'250'000, false},
                    {0, 1, 0, 0, false}};
    for (const auto& release : releases) {
        EXPECT_FLOAT_EQ(PowerGauge::GetStrengthPercent(release.height, release.scale), release.percent);
        const int strength = PowerGauge::ToStrength(release.percent);
        EXPECT_EQ(strength, release.strength) << release.height;
        EXPECT_EQ(PowerGauge::IsTooStrong(strength), release.isTooStrong) << release.height;
    }
}

TEST_F(TestHole, StrikeAngleWrapsAt360Degrees) {
    // The angle sent is bearing plus offset in millionths of a degree. 350 + 20 = 370 becomes 10,
    // but 10 - 45 stays at -35: a negative sum is not wrapped.
    const struct {
        double bearing, offset;
        int sent;
    } aims[] = {{10, -45, -35'000'000}, {350, 20, 10'000'000}, {200, 0, 200'000'000}, {0, 0, 0}};
    for (const auto& aim : aims) {
        const double radians = aim.bearing * Angles::kPi / 180;
        // The ball is placed 50 m from the hole, so that the hole is seen from it at the wanted
        // bearing.
        const Lie lie = LieAt(map, map.holePos - Vector2Double{50 * std::sin(radians), 50 * std::cos(radians)}, {});
        // Small differences are allowed, because a Lie has rounded coordinates.
        EXPECT_NEAR(ComputeStrikeAngle(map, lie, aim.offset), aim.sent, 500) << aim.bearing;
    }
}

TEST_F(TestHole, NextStrokeStartsFromPlayableLie) {
    HoleReport::Strikes strikes;
    EXPECT_EQ(GetPreviousLie(map, strikes, false), TeeOf(map));
    AddStrike(strikes, {400'000, 300'000, Ground::FAIRWAY});
    AddStrike(strikes, {400'000, 420'000, Ground::WATER});
    // A ball in the water is not playable, so the next stroke starts again from the fairway lie
    // before it.
    EXPECT_EQ(GetCurrentLie(map, strikes, false), (Lie{400'000, 300'000, Ground::FAIRWAY}));
    EXPECT_EQ(GetPreviousLie(map, strikes, false).ground, Ground::FAIRWAY);
    // `lx` and `ly` are the touchdown. From 300'000 to 410'000 are 110 pixels or 55 m, which is
    // 60.1 yards of carry; the 120 pixels to the resting place give 65.6 yards in total.
    strikes[1].set_lx(400'000);
    strikes[1].set_ly(410'000);
    strikes[1].set_r(3'456'700);
    strikes[1].set_hz(41'000);
    const FlightData flight = GetLastFlightData(map, strikes, false);
    EXPECT_NEAR(flight.carry, 60.1, 0.1) << "yards, as everywhere";
    EXPECT_NEAR(flight.total, 65.6, 0.1);
    EXPECT_EQ(flight.rpm, 3457);
    EXPECT_EQ(flight.height, 22);
    AddStrike(strikes, {400'000, 700'000, Ground::HOLE});
    EXPECT_EQ(GetCurrentLie(map, strikes, true), TeeOf(map)) << "without a separate tee for the play-off";
    map.extraTeePos = Vector2Double{200, 200};
    EXPECT_EQ(GetCurrentLie(map, strikes, true), (Lie{400'000, 400'000, Ground::TEE_BOX}));
    EXPECT_EQ(GetBestClub(map, GetCurrentLie(map, strikes, true), true), W1);
}

// ShotTimes::SecondsToNextStroke is the time until the next turn begins. The opponent sees the stroke only then.
TEST(ShotTimes, EveryStrokeTakesAtMostEightSeconds) {
    using enum ConfPvpGroundTypeEnum;
    const ConfPvpGroundTypeEnum starts[] = {TEE_BOX, LONG_GRASS, FAIRWAY, SAND, GREEN};
    for (const auto start : starts) {
        // All 35 pairs of start and end are tried. Water and the hole appear only as ends, because
        // no stroke is played from there.
        for (const auto end : {OUT_OF_BOUNDS, LONG_GRASS, FAIRWAY, GREEN, SAND, WATER, HOLE}) {
            EXPECT_GE(ShotTimes::SecondsToNextStroke(start, end), 2.5) << EnumName(start) << EnumName(end);
            EXPECT_LE(ShotTimes::SecondsToNextStroke(start, end), 8) << EnumName(start) << EnumName(end);
        }
    }
    EXPECT_DOUBLE_EQ(ShotTimes::SecondsToNextStroke(TEE_BOX, WATER), 0.3 + 0.8 + 1 + 1.8);
    EXPECT_DOUBLE_EQ(ShotTimes::SecondsToNextStroke(GREEN, GREEN), 1.5 + 2.8);
    EXPECT_DOUBLE_EQ(ShotTimes::SecondsToNextStroke(GREEN, GREEN, true), 3.2 + 2.8);
    EXPECT_DOUBLE_EQ(ShotTimes::SecondsToNextStroke(GREEN, HOLE), 1 + 0.2 + 1.2 + 0.5 + 3.8);
}

// ── previews ──

TEST_F(TestHole, BestPowerReachesHole) {
    GolfBallistics ball;
    const double maxMeters = ball.GetHitDistance(static_cast<int>(I5), FullPowerBallSpeed(I5, 1));
    EXPECT_LE(GetBestPower(I5, 1, maxMeters), 1);
    // One millimetre beyond the longest hit already counts as out of reach, instead of being cut
    // to full power.
    EXPECT_EQ(GetBestPower(I5, 1, maxMeters + 0.001), kOutOfReach);
    for (const double meters : {40.0, 90.0, 150.0}) {
        const double best = GetBestPower(I5, 1, meters);
        // The power found is put back into the ballistics. It has to bring the ball within 3 m of
        // the wanted distance.
        EXPECT_NEAR(ball.GetHitDistance(static_cast<int>(I5), FullPowerBallSpeed(I5, 1) * best), meters, 3);
    }
    EXPECT_TRUE(CanZoomGauge(GetBestPower(I5, 1, 20)));
    EXPECT_FLOAT_EQ(BestPowerMarkerY(0.4, 2), 0.8f * 224 - 142);
    const MiniMapReach reach = GetMiniMapReach(map, I5, 1);
    EXPECT_FLOAT_EQ(reach.marks[3], 170);
    // The map is scaled so that the club's longest hit always spans 170 units. A shorter club
    // therefore shows a larger map.
    EXPECT_NEAR(reach.scale * map.pixelPerMeter * maxMeters, 170, 0.01);
    EXPECT_NEAR(GetMiniMapRotation(map, TeeOf(map)), 90, 1e-9);
    EXPECT_THAT(reach.marks, testing::Pointwise(testing::Lt(), {43.f, 85.f, 128.f, 171.f}));
}

// The screen simulates a putt, and the server simulates it again from the request alone. Both must agree.
TEST_F(TestHole, ServerRollsPuttExactlyAsPreviewed) {
    RandomSource random(7);
    // One Stroke plays all 2000 putts, so nothing left over from one putt may change the next.
    Stroke server(map);
    int holed = 0, tooFast = 0;
    for (int i = 0; i < 100; ++i) {
        const Lie lie = LieAt(map, {190 + 20 * random.NextFraction(), 342 + 16 * random.NextFraction()}, Ground::GREEN);
        const int star = static_cast<int>(random.Range(1, 11));
        PuttSimulation putt(map, lie, star);
        for (int j = 0; j < 20; ++j) {
            const StrokeResult end = putt.Aim(random.NextFraction(), j % 2 ? 0 : 6 * random.NextFraction() - 3);
            const auto request = MakeStrikeRequest<proto::Match1V1StrikeReq>(1, PUTTER, 300002, putt.SwingToSend());
            // Only the whole numbers of the request reach the server's side. The comparisons below
            // allow no tolerance, so the preview has to roll with exactly the swing that can be
            // sent.
            const SentSwing sent{request.strength(), request.angle()};
            const StrokeResult& played = server.Play(lie, sent.ToSwing(PUTTER, star, request.ballid()), {}, 0);
            ASSERT_EQ(played.lie, end.lie);
            ASSERT_EQ(played.restPosition, end.restPosition);
            ASSERT_EQ(played.duration, end.duration);
            holed += end.lie.ground == Ground::HOLE;
            tooFast += end.isPuttTooFast;
        }
    }
    // These counts make sure that the random putts include enough holed and enough too fast ones
    // for the comparison to mean something.
    EXPECT_GT(holed, 100);
    EXPECT_GT(tooFast, 100);
}

TEST_F(TestHole, PuttPreviewShowsHoleAboveBall) {
    const struct {
        double meters;
        float holeY;
    } putts[] = {{8, 600}, {5.1, 600}, {4, 4 * 31.25f / 0.26f}};
    // The hole radius of 0.26 m is drawn as 31.25 units, so 4 m give 480.8. At 5.1 m this would be
    // 613, and the picture stops at 600.
    for (const auto& row : putts) {
        // 0.6 and 0.8 are the sides of a right triangle with hypotenuse 1, so the distance is
        // exactly `meters` while the putt runs aslant to the map's axes.
        const Vector2Double place = map.holePos - Vector2Double{row.meters * 0.6, row.meters * 0.8};
        PuttSimulation putt(map, LieAt(map, place, Ground::GREEN), 1);
        EXPECT_NEAR(putt.HoleY(), row.holeY, 0.1);
        // Raises the pull in steps of 0.01 until the putt drops, and fails if even a pull near 1
        // does not hole it.
        double pull = 0;
        while (putt.Aim(pull, 0).lie.ground != Ground::HOLE) ASSERT_LT(pull += 0.01, 1);
        EXPECT_EQ(putt.PreviewLine().size(), 10u);
        const Vec2 end = putt.BallPath().back();
        EXPECT_LT(std::hypot(end.x, end.y - putt.HoleY()), 62.5f * putt.HoleScale()) << "in the picture";
        putt.Aim(pull, 10);
        EXPECT_GT(putt.PreviewLine().back().x, 20) << "to the right";
    }
}

TEST_F(TestHole, GreenSlopeAngleIsRelativeToHole) {
    const Lie lie = LieAt(map, {200, 345}, Ground::GREEN);  // the green falls to the right
    EXPECT_DOUBLE_EQ(GetGreenSlope(map, lie).rate, 0.02);
    EXPECT_NEAR(GetGreenSlope(map, lie).angle, -90, 1e-6);
    map.grounds[1].slopeRate = -0.02;
    // The rate has no sign. When the slope is turned round, only the angle changes, from -90 to
    // 90.
    EXPECT_DOUBLE_EQ(GetGreenSlope(map, lie).rate, 0.02);
    EXPECT_NEAR(GetGreenSlope(map, lie).angle, 90, 1e-6);
}
