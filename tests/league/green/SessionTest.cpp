/*
 * Checks the rules and physics of a green challenge session on a small hand-made map, without a
 * screen or a server. The helpers build the map, an optional course row and a putter. Rolls can be
 * simulated at once, but a strike request needs a configured club first. The tests then follow a
 * putt's way: from the pull to the rounded request, from there to the same roll again, and from
 * the server's answer to the replay that is shown.
 */
#include <gmock/gmock.h>
#include <proto/proto_match_green.pb.h>

#include "data/conf/ConfPvpEnums.h"
#include "league/green/GreenChallengeSession.h"

using Session = GreenChallengeSession;
using Ground = ConfPvpGroundTypeEnum;

namespace {
// Makes a rectangle with its corners in metres. The sides are indexed last, because the corners
// must be known by then.
GroundInfo MakeGround(Ground type, double leftGreen, double bottom, double right, double top) {
    GroundInfo ground;
    ground.type = type;
    ground.polyX = {leftGreen, right, right, leftGreen};
    ground.polyY = {bottom, bottom, top, top};
    ground.mu = 0.15f;
    ground.slopeDir = {1, 0};
    ground.IndexPolygonSides();
    return ground;
}

// Ten pixels per metre; the cup lies 10 m ahead of the tee, a second green behind a strip of fairway.
MapInfo MakeGreenMap() {
    MapInfo map;
    map.pixelPerMeter = 10;
    map.teePos = {20, 10};
    map.holePos = {20, 20};
    map.grounds = {MakeGround(Ground::GREEN, 10, 5, 30, 25), MakeGround(Ground::GREEN, 10, 30, 30, 40),
                   MakeGround(Ground::FAIRWAY, 0, 0, 40, 50)};
    return map;
}

// The tee is given in pixels, unlike the map's own positions: 150, 120 is the point 15, 12 at ten
// pixels per metre.
ConfPvpGreenCourseMap MakeRow(float x, float y, float slope) {
    ConfPvpGreenCourseMap row;
    row.TeePosX = x;
    row.TeePosY = y;
    row.GreenSlope = slope;
    return row;
}

void ConfigurePutter(Session& session, int strength = 20) {
    ConfPvpClub club;
    club.OffCenterDeg = 1.5f;
    ConfPvpClubAttribute attributes;
    attributes.Strength = strength;
    attributes.Accuracy = 0.5f;
    attributes.GuideLinePercent = 30;
    ConfPvpBall ball;
    ball.Strength = strength;
    session.ConfigureClub(club, attributes, ball);
}

// An accepted map gives an empty text. Exceptions of other types are not caught and fail the test.
std::string ErrorOf(const MapInfo& map, const ConfPvpGreenCourseMap* row) {
    try {
        const Session session(map, row);
        return "";
    } catch (const std::invalid_argument& error) {
        return error.what();
    }
}
}  // namespace

TEST(GreenSession, RejectsTeeOrHoleOutsideGreen) {
    auto map = MakeGreenMap();
    EXPECT_EQ(ErrorOf(map, nullptr), "");
    // This is the point 20, 35 in metres. It lies on a green, but on the second one, from which
    // the ball could not roll to the hole.
    const auto rowOutsideGreen = MakeRow(200, 350, 0.02f);
    EXPECT_EQ(ErrorOf(map, &rowOutsideGreen), "The challenge tee must be on the green.");
    map.holePos = {20, 27};
    EXPECT_EQ(ErrorOf(map, nullptr), "The challenge hole must be on the green.");
    map.grounds.clear();
    EXPECT_EQ(ErrorOf(map, nullptr), "Invalid challenge map data.");

    // The ground falls to the right, but a negative slope turns downhill round to the left, while
    // slopeRate keeps its sign.
    const auto row = MakeRow(150, 120, -0.03f);
    const Session session(MakeGreenMap(), &row);
    EXPECT_EQ(session.Position(), (Vec2{15, 12}));
    EXPECT_EQ(session.Downhill(), (Vec2{-1, 0}));
    EXPECT_NEAR(session.Green().slopeRate, -0.03, 1e-6);
}

TEST(GreenSession, SimulateFindsWherePuttEnds) {
    Session session(MakeGreenMap(), nullptr);
    const Vec2 tee{20, 10}, onTheRim{20, 19.95f};
    // With a friction of 0.15, a ball rolls v² / (2 * 0.15 * 9.81) metres: 10.7 m at a speed of
    // 5.6, just past the cup, and 27.5 m at 9, past the edge that is 15 m ahead. Aiming 3 degrees
    // aside misses by half a metre. At the rim, the fastest speed that still drops lies between
    // 2.9 and 3.0.
    const struct {
        const char* name;
        Vec2 from;
        double speed, aim;
        bool isHoledOut, tooFast, outside;
    } rows[] = {{"drops", onTheRim, 2.9, 0, true, false, false},
                {"runs over the cup", onTheRim, 3.0, 0, false, true, false},
                {"just long enough", tee, 5.6, 0, true, false, false},
                {"beside it", tee, 5.6, 3, false, false, false},
                {"over the edge", tee, 9, 0, false, true, true},
                {"does not move", tee, 0, 0, false, false, false}};
    for (const auto& row : rows) {
        const auto shot = session.Simulate(row.from, row.speed, row.aim, false, true);
        EXPECT_EQ(shot.InHole, row.isHoledOut) << row.name;
        EXPECT_EQ(shot.PassedTooFast, row.tooFast) << row.name;
        EXPECT_EQ(shot.OutsideGreen, row.outside) << row.name;
        if (row.outside) {
            EXPECT_NEAR(shot.End().y, 25, 1e-4);
            EXPECT_EQ(shot.Samples.back().Speed, 0);
        }
        // Even a putt that does not move has a duration above zero.
        if (row.speed == 0) EXPECT_EQ(shot.Duration(), 0.05);
    }
    EXPECT_NEAR(session.BestSpeed(), std::sqrt(2 * 0.15 * 9.81 * 10), 0.05);
}

TEST(GreenSession, StrikeRequestReproducesPutt) {
    Session session(MakeGreenMap(), nullptr);
    EXPECT_THROW(session.CreateStrikeRequest(1, 2, 3, 1, 0, false, 0), std::logic_error);
    ConfigurePutter(session, 16);
    ASSERT_EQ(session.MaximumSpeed(), 8);
    // Strength is the share of the maximum speed in units of 1e-8: 6 / 8 * 0.5 gives 37'500'000,
    // and a full speed of 100 is cut to the maximum. Angles are millionths of a degree from 0 to
    // 360, so -10 becomes 350'000'000. The last rows show that halves are rounded to the even
    // number: 12.5 to 12, 13.5 to 14.
    const struct {
        double full;
        float pull, aim, randomSigned;
        int strength, angle;
    } rows[] = {{6, 1, 0, 0, 75'000'000, 0},
                {6, 0.5f, 10, 0, 37'500'000, 10'000'000},
                {6, 0.5f, -10, 0, 37'500'000, 350'000'000},
                // A chance of 2 counts as 1, the greatest error: 1.5 degrees for this putter, halved by its accuracy of
                // 0.5.
                {6, 0.5f, 0, 2, 37'500'000, 750'000},
                {100, 1, 0, 0, 100'000'000, 0},
                {8 * 1.25e-7, 1, 0, 0, 12, 0},
                {8 * 1.35e-7, 1, 0, 0, 14, 0}};
    for (const auto& row : rows) {
        session.SetFullPowerSpeed(row.full);
        const auto [request, shot] = session.CreateStrikeRequest(1, 2, 3, row.pull, row.aim, false, row.randomSigned);
        EXPECT_EQ(request.strength(), row.strength);
        EXPECT_NEAR(request.angle(), row.angle, 20);
        EXPECT_EQ(request.isinhole(), shot.InHole);
        // There is no tolerance here, so the shot returned with the request has to match what the
        // request's rounded numbers give, not the exact pull.
        const auto repeated = session.Strike(request);
        EXPECT_EQ(repeated.End(), shot.End());
        EXPECT_EQ(repeated.Duration(), shot.Duration());
    }

    proto::ReportData report;
    auto* const last = report.add_strikes();
    last->set_x(200'000);
    last->set_y(180'000);  // two metres short
    session.Restore(&report);
    // With the automatic putt, the pull of 0, the aim of 9 and the greatest error are ignored, and
    // the ball ends in the middle of the cup.
    const auto [request, shot] = session.CreateStrikeRequest(1, 2, 3, 0, 9, true, 1);
    EXPECT_TRUE(request.isinhole() && shot.InHole && session.Strike(request).InHole);
    EXPECT_EQ(request.angle(), 0);
    EXPECT_EQ(shot.End(), session.Hole());
    // Now the ball lies 2.01 m from the hole. Restore has to run again to take over the changed
    // report.
    last->set_y(179'900);
    session.Restore(&report);
    EXPECT_FALSE(session.Strike(request).CenteredCapture) << "farther away, the request alone is not believed";
}

TEST(GreenSession, ReplayEndsAtServersPositionAndTime) {
    Session session(MakeGreenMap(), nullptr);
    ConfigurePutter(session);
    proto::StrikeData strike;
    strike.set_v(7000);
    strike.set_x(205'000);
    strike.set_y(240'000);
    strike.set_e(1000);
    strike.set_ee(5500);
    // The replay must end at 205'000 / 10'000 = 20.5 m and last from e to ee, 5500 - 1000 ms = 4.5
    // s, whatever the local simulation gives.
    const auto plain = session.ConfirmShot(strike, nullptr);
    EXPECT_NEAR(plain->End().x, 20.5, 1e-4);
    EXPECT_NEAR(plain->End().y, 24, 1e-4);
    EXPECT_DOUBLE_EQ(plain->Duration(), 4.5);
    EXPECT_TRUE(plain->RimBounceTimes.empty());

    // The path now leads straight across the cup. With this error the ball hops once at the rim,
    // and halfway through the 0.3 seconds it is close to the full height of 0.15.
    strike.set_x(200'000);
    strike.set_error(proto::StrikeData::PUTTER_LARGE);
    const auto hop = session.ConfirmShot(strike, nullptr);
    ASSERT_EQ(hop->RimBounceTimes.size(), 1u);
    EXPECT_GT(hop->GetRimBounceHeight(hop->RimBounceTimes[0] + 0.15, 0.15, 0.3), 0.149);

    const struct {
        int speed, x;
        std::int64_t end;
    } invalidStrikes[] = {{-1, 0, 0}, {50'001, 0, 0}, {5000, 2'000'000, 0}, {5000, 0, 62'000}};
    for (const auto& row : invalidStrikes) {
        strike.set_v(row.speed);
        strike.set_x(row.x);
        strike.set_ee(row.end);
        EXPECT_FALSE(session.ConfirmShot(strike, nullptr)) << row.speed << " " << row.x << " " << row.end;
    }
    // The strike still has the values that were refused last, a duration of 61 s among them. The
    // ground HOLE makes it valid, and it counts as holed.
    strike.set_m(static_cast<int>(Ground::HOLE));
    EXPECT_TRUE(session.ConfirmShot(strike, nullptr)->InHole);
}

TEST(GreenSession, ShortPuttReachesCenterOfCup) {
    const auto row = MakeRow(200, 185, 0.03f);
    Session session(MakeGreenMap(), &row);
    float aim = 0;
    const Session::Shot* const shot = session.TrySolveAutoPutt(aim);
    ASSERT_TRUE(shot);
    EXPECT_LT(aim, 0);  // aims left, because the green falls to the right
    EXPECT_EQ(shot->End(), session.Hole());
    EXPECT_LE(shot->CenterMissDistance, Session::CenterAimTolerance);
    // The same pointer shows that the session keeps its solution until the ball is moved. Once the
    // putt is committed, the ball is in the cup and nothing is left to solve.
    EXPECT_EQ(session.TrySolveAutoPutt(aim), shot);
    session.Commit(*shot);
    EXPECT_EQ(session.TrySolveAutoPutt(aim), nullptr);
}

// A roll checks the ground only from time to time, and must not miss an edge in between.
TEST(GreenSession, RollStopsAtEdgeOfGreen) {
    Session session(MakeGreenMap(), nullptr);
    int leftGreen = 0;
    for (int aim = 0; aim < 360; aim += 7) {
        for (const double speed : {2.0, 5.0, 9.0}) {
            const auto shot = session.Simulate({12, 8}, speed, aim, false, false);
            // The last sample may lie exactly on the edge, where rounding can put it outside, so
            // it is told apart by its address.
            for (const auto& sample : shot.Samples)
                ASSERT_TRUE(session.ContainsGreen(sample.Position) || &sample == &shot.Samples.back()) << aim;
            leftGreen += shot.OutsideGreen;
        }
    }
    // At a speed of 9 the ball would roll 27.5 m, but the farthest corner is 24.8 m away. The 52
    // directions at that speed are therefore enough to exceed 50.
    EXPECT_GT(leftGreen, 50);
}
