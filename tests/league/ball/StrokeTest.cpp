/*
 * Plays single strokes and whole rounds on a small map and checks where the ball ends. The fixture
 * owns the map and a Stroke that works on it; Play takes a lie, a swing, the wind and an aim error
 * from -1 to 1, where 0 means a perfect aim. Its result holds the rest position and the new lie,
 * which LieForNextStroke turns into the start of the following stroke. Some tests change the map
 * after the setup, and the Stroke has to notice it.
 */
#include "league/ball/Stroke.h"

#include <gmock/gmock.h>

#include <set>

#include "LogCapture.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/AutoGolfer.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/Yards.h"

namespace {
using Ground = ConfPvpGroundTypeEnum;
using enum ConfPvpClubEnum;

// Two pixels per metre. A fairway leads from the tee to the hole, 300 m straight ahead. Water crosses it from 150 to
// 170 m, except on the right. The green begins at 290 m, and beyond 310 m there is nothing.
class StrokeTest : public testing::Test {
protected:
    // The tables are loaded once for the whole suite, and the log lines of the loading are
    // captured without being checked.
    static void SetUpTestSuite() {
        LogCapture log;
        AutoLoadConf::LoadAll();
    }
    // The JSON is in pixels and everything after the conversion in metres: the tee is at (200, 50)
    // and the hole at (200, 350). Water covers y from 200 to 220 for x up to 250, and the green
    // covers y from 340 to 360. Both lie inside the polygon of the fairway, which must not hide
    // them.
    StrokeTest() {
        std::string errorText;
        map_ = *ReadCourseMap(R"({"pixelPerMeter":2,"holePos":[400,700],"holeRadius":0.52,"teePos":[400,100],"grounds":[
{"type":1,"mu":0.2,"slopeDir":[1,0],"polyX":[0,800,800,0],"polyY":[0,0,720,720]},
{"type":4,"mu":1,"baseLoss":0,"slopeDir":[1,0],"polyX":[0,500,500,0],"polyY":[400,400,440,440]},
{"type":2,"mu":0.15,"baseLoss":0.55,"slopeDir":[1,0],"polyX":[0,800,800,0],"polyY":[680,680,720,720]}]})",
                              errorText);
        map_.convertPixelToMeter();
    }
    // Straight distance from the tee to the rest position, so a sideways drift counts too.
    double StrokeYards(const Swing& swing, const Wind& wind = {}) {
        const StrokeResult& end = stroke_.Play(TeeOf(map_), swing, wind, 0);
        return MetersToYards(Vector2Double::Distance(map_.teePos, end.restPosition));
    }
    // The ground is passed in, not looked up, so `metersShort` should be at most 10, where the
    // green begins.
    Lie OnGreen(double metersShort) { return LieAt(map_, {200, 350 - metersShort}, Ground::GREEN); }

    MapInfo map_;
    // Must stay below map_, because members are initialised in this order. The map is still empty
    // at that moment and is filled in the constructor's body, which works only because the Stroke
    // refers to map_ and has no copy.
    Stroke stroke_{map_};
};

TEST_F(StrokeTest, ClubsReachExpectedDistances) {
    const std::tuple<ConfPvpClubEnum, int, int> clubs[] = {{W1, 1, 255}, {W1, 10, 299}, {I5, 1, 210},
                                                           {I9, 1, 147}, {PW, 10, 151}, {SW, 1, 103}};
    // A plain simulation that gets only the club's number and the ball speed of the real stroke.
    // Its distance may be from 1 yard below to 4 yards above the expected one.
    GolfBallistics preview;
    for (const auto& [club, star, yards] : clubs) {
        // At x = 300 the ball passes to the right of the water, which ends at 250. From y = 5 even
        // 299 yards, about 273 m, end before the green.
        const Lie dry = LieAt(map_, {300, 5}, Ground::FAIRWAY);
        const StrokeResult& end = stroke_.Play(dry, {.club = club, .star = star}, {}, 0);
        EXPECT_NEAR(MetersToYards(end.restPosition.y - 5), yards, 1) << EnumName(club);
        // The preview ignores the spin that better clubs (more stars) and special balls add.
        EXPECT_NEAR(MetersToYards(preview.GetHitDistance(static_cast<int>(club), end.speed)), yards + 1.5, 2.5);
    }
    // Captures only from here on, so that the strokes above cannot add lines to the one that is
    // expected.
    LogCapture log;
    EXPECT_EQ(preview.GetHitDistance(7, 50), 0);
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre("GOLF: GetHitDistance: Club not found for ID 7"));
}

TEST_F(StrokeTest, ClubDependsOnGroundAndDistance) {
    // The pairs 201 and 199, and 101 and 99, lie on both sides of the distances where the choice
    // changes: 200 yards from the tee and 100 yards on the fairway.
    const std::tuple<Ground, double, ConfPvpClubEnum> lies[] = {
        {Ground::TEE_BOX, 201, W1},  {Ground::TEE_BOX, 199, I5}, {Ground::FAIRWAY, 101, I5}, {Ground::FAIRWAY, 99, I9},
        {Ground::LONG_GRASS, 5, PW}, {Ground::SAND, 200, SW},    {Ground::GREEN, 30, PUTTER}};
    std::set<ConfPvpClubEnum> picked;
    for (const auto& [ground, yards, club] : lies) {
        EXPECT_EQ(GetBestClub(map_, LieAt(map_, {200, 350 - YardsToMeters(yards)}, ground)), club) << yards;
        picked.insert(club);
    }
    // The set is sorted by enum value and the comparison respects the order. A new playable club
    // fails here until a lie above picks it.
    EXPECT_THAT(PlayableClubs(), testing::ElementsAreArray(picked));
}

TEST_F(StrokeTest, HighPowerReducesAccuracy) {
    // Each entry is the power and the largest aim error in degrees, at an accuracy of 0.5.
    const std::pair<double, double> powers[] = {{1, 2}, {1.05, 7}, {1.06, 12}};
    for (const auto& [power, degrees] : powers) {
        // An aim error of -1 turns the shot to the left by the full angle. With a power of 1.05
        // the bearing is 3 - 7 = -4 degrees.
        EXPECT_NEAR(stroke_.Play(TeeOf(map_), {.power = power, .bearing = 3}, {}, -1).bearing, 3 - degrees, 1e-9);
    }
}

TEST_F(StrokeTest, BallTypeChangesWindDriftAndDistance) {
    const auto drift = [&](int ball) {
        // The swing is aimed straight at the hole, so the distance in x is due to the wind alone.
        return stroke_.Play(TeeOf(map_), {.club = I5, .ball = ball}, {5, 90}, 0).restPosition.x - map_.teePos.x;
    };
    EXPECT_NEAR(drift(300002) / drift(300001), 0.82, 0.03) << "resists a fifth of the wind, and flies longer";
    EXPECT_NEAR(StrokeYards({.ball = 300002}) - StrokeYards({}), 6, 1);
    EXPECT_NEAR(StrokeYards({.club = PW, .ball = 300003}) - StrokeYards({.club = PW}), -1, 1);
}

TEST_F(StrokeTest, LostBallReturnsToPreviousLie) {
    const Lie tee = TeeOf(map_);
    const Lie inWater = stroke_.Play(tee, {.power = 0.85}, {}, 0).lie;
    EXPECT_EQ(inWater.ground, Ground::WATER);
    EXPECT_EQ(LieForNextStroke(tee, inWater), tee);
    // From here the map ends after 60 m, so this stroke flies beyond the last polygon.
    const Lie lie = LieAt(map_, {200, 300}, Ground::FAIRWAY);
    const Lie outOfBounds = stroke_.Play(lie, {.club = I5, .power = 0.8}, {}, 0).lie;
    EXPECT_EQ(outOfBounds.ground, Ground::OUT_OF_BOUNDS);
    EXPECT_EQ(LieForNextStroke(lie, outOfBounds), lie);
}

TEST_F(StrokeTest, BallThatWasHardlyTouchedIsStillOnTee) {
    // With long grass everywhere, the tee box in the result cannot come from a polygon. It can
    // only come from the ball still being close to where it was teed up.
    for (GroundInfo& ground : map_.grounds) ground.type = Ground::LONG_GRASS;
    const Lie end = stroke_.Play(TeeOf(map_), {.power = 0.08}, {}, 0).lie;
    EXPECT_EQ(end.ground, Ground::TEE_BOX);
    EXPECT_EQ(GetBestClub(map_, end), W1);
    EXPECT_EQ(stroke_.Play(end, {.power = 0.2}, {}, 0).lie.ground, Ground::LONG_GRASS);
}

TEST_F(StrokeTest, StrokeResultContainsWholePath) {
    const StrokeResult& end = stroke_.Play(TeeOf(map_), {}, {}, 0);
    EXPECT_EQ(end.lie, LieAt(map_, end.restPosition, Ground::FAIRWAY));
    EXPECT_NEAR(end.touchdown.y, 50 + 206.5, 1);
    EXPECT_GT(end.apex.z, 15);
    EXPECT_GT(end.duration, 6);
    // Ten points for the flight, from the start at index 0 to the touchdown at index 9, and then
    // the rest position.
    EXPECT_EQ(end.path.size(), 11u);
    EXPECT_EQ(end.path.front().y, 50);
    EXPECT_EQ(end.path[9].y, end.touchdown.y);
    EXPECT_EQ(end.path.back().y, end.restPosition.y);
}

TEST_F(StrokeTest, PuttsIgnoreWindAndDropOnlyWhenSlow) {
    const Wind storm{13, 90};
    const auto putt = [&](double power) {
        // The wind blows across and the aim error is the largest, 1, yet the x of the fast putt
        // below stays at 200: neither of them turns a putt. The lambda returns a copy, so `holed`
        // does not change with the second putt.
        return stroke_.Play(OnGreen(5), {.club = PUTTER, .power = power}, storm, 1);
    };
    const StrokeResult holed = putt(0.25);
    // A holed ball is put in the centre of the hole, whatever side it came in from.
    EXPECT_EQ(holed.lie, LieAt(map_, map_.holePos, Ground::HOLE));
    EXPECT_FALSE(holed.isPuttTooFast);
    EXPECT_LE(holed.path.size(), 12u);
    const StrokeResult fast = putt(0.35);
    EXPECT_EQ(fast.lie.ground, Ground::GREEN);
    EXPECT_TRUE(fast.isPuttTooFast);
    EXPECT_GT(fast.restPosition.y, map_.holePos.y + 3);
    EXPECT_NEAR(fast.restPosition.x, 200, 1e-9);
}

TEST_F(StrokeTest, GolferStopsShortOfWaterThatIsTooWide) {
    GroundInfo& water = map_.grounds.front();
    water.polyX = {0, 400, 400, 0};
    water.polyY = {75, 75, 200, 200};
    // The corners were changed after the map had been prepared, so the index of the sides has to
    // be built again. In metres the polygon now reaches from 25 to 150 m ahead of the tee, across
    // the whole map.
    water.IndexPolygonSides();
    const Lie lie = LieAt(map_, map_.teePos, Ground::LONG_GRASS);
    AutoGolfer golfer(map_, {}, 1);
    EXPECT_EQ(stroke_.Play(lie, golfer.PlanSwing(lie, {}), {}, 0).lie.ground, Ground::FAIRWAY);
}

// The better golfer needs fewer strokes, and the same seed plays the same round.
TEST_F(StrokeTest, BetterGolferNeedsFewerStrokes) {
    const auto strokes = [&](int skill, std::uint64_t seed) {
        AutoGolfer golfer(map_, {.skill = skill}, seed);
        Lie lie = TeeOf(map_);
        int count = 0;
        // The limit of 20 ends a round in which the golfer never holes out.
        for (; lie.ground != Ground::HOLE && count < 20; ++count) {
            // Golfer and stroke get the same wind, and Play adds no aim error. What separates good
            // from bad golfers is therefore in the swing that MakeSwing returns.
            lie = LieForNextStroke(lie, stroke_.Play(lie, golfer.MakeSwing(lie, {4, 70}), {4, 70}, 0).lie);
            EXPECT_LE(golfer.SimulationCount(), AutoGolfer::kMaxSimulations);
        }
        return count;
    };
    int good = 0, bad = 0;
    // A single round can be decided by luck, so the strokes of twelve seeds are added up.
    for (std::uint64_t seed = 0; seed < 12; ++seed) {
        good += strokes(95, seed);
        bad += strokes(5, seed);
    }
    EXPECT_LT(good, bad);
    EXPECT_EQ(strokes(30, 7), strokes(30, 7));
}
}  // namespace
