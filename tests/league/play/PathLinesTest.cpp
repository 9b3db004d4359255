/*
 * Checks how strokes reported by the server become lines on the big map, and how these lines are
 * split into timed drawing steps. Each test fills `strikes`, passes it with the two-pixel map of
 * TestHole to BuildBigMapLinePathData, and compares points in metres. GetDrawingSteps and
 * PartOfLine then work on that result. The boolean argument decides whether the latest lost ball
 * on the hole is still drawn.
 */
#include "league/play/PathLines.h"

#include <gmock/gmock.h>

#include "data/conf/ConfPvpEnums.h"
#include "league/play/TestHole.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
class PathLines : public TestHole {
protected:
    // Adds a stroke along the hole whose flight curves to the right. `from` and `to` are metres.
    proto::StrikeData& AddFlight(int from, int to, Ground ground) {
        // Strikes use thousandths of a map pixel. With two pixels per metre, 200 m becomes
        // 400'000, and `to` = 150 becomes 300'000.
        proto::StrikeData& strike = AddStrike(strikes, {400'000, to * 2000, ground});
        // The flight bends 20 m aside at half way and touches down 10 m before `to`; the rest is
        // roll. For 50 to 150 the points are (200, 50), (220, 100), (200, 140) and (200, 150).
        for (const auto& [x, y] : {std::pair{200, from}, {220, (from + to) / 2}, {200, to - 10}, {200, to}}) {
            auto& point = *strike.add_paths();
            point.set_x(x * 2000);
            point.set_y(y * 2000);
        }
        return strike;
    }
    HoleReport::Strikes strikes;
};
}  // namespace

TEST_F(PathLines, FlightIsCurvedAndRollIsStraight) {
    AddFlight(50, 150, Ground::FAIRWAY);
    const auto data = BuildBigMapLinePathData(map, strikes, false);
    const auto& path = data.NormalPath;
    // Two curved sections get eight points each, and the roll adds only its end. So index 8 is the
    // bend, 16 the touchdown and 17 the resting place.
    ASSERT_EQ(path.size(), 1u + 2 * 8 + 1);  // the first point of the flight is the tee
    EXPECT_EQ(path[8], (Vec2{220, 100}));
    EXPECT_GT(path[4].x, 208);
    EXPECT_EQ(path[16], (Vec2{200, 140}));
    EXPECT_EQ(path.back(), (Vec2{200, 150}));
    const auto steps = GetDrawingSteps(data);
    ASSERT_EQ(steps.size(), 2u);
    EXPECT_EQ(steps[0].seconds, 0.9f);
    EXPECT_EQ(steps[1].seconds, 0.3f);
    // Even at progress 0 the part has two points, so there is a line to draw.
    EXPECT_EQ(PartOfLine(path, steps[0], 0).size(), 2u);
    EXPECT_EQ(PartOfLine(path, steps[0], 1).back(), path[16]);
    EXPECT_THAT(PartOfLine(path, steps[1], 0.5f).back(), (Vec2{200, 145}));
}

TEST_F(PathLines, PuttIsDrawnAsStraightLine) {
    AddFlight(50, 345, Ground::GREEN);
    proto::StrikeData& putt = AddStrike(strikes, {400'000, 700'000, Ground::HOLE});
    putt.set_lx(400'000);
    putt.set_ly(690'000);
    const auto data = BuildBigMapLinePathData(map, strikes, false);
    EXPECT_EQ(data.NormalPath.back(), (Vec2{200, 350}));
    const auto steps = GetDrawingSteps(data);
    ASSERT_EQ(steps.size(), 1u);
    // A putt is one step that lasts as long as the 0.9 s and 0.3 s of a flight with its roll.
    EXPECT_EQ(steps[0].seconds, 1.2f);
}

TEST_F(PathLines, LostBallPathIsShownOnlyOnce) {
    AddFlight(50, 100, Ground::FAIRWAY);
    const auto before = BuildBigMapLinePathData(map, strikes, false).NormalPath;
    AddFlight(100, 210, Ground::WATER);
    auto data = BuildBigMapLinePathData(map, strikes, true);
    EXPECT_EQ(data.LatestStrikeStartCount, before.size());
    EXPECT_EQ(data.NormalPath.back(), (Vec2{200, 210}));
    data = BuildBigMapLinePathData(map, strikes, false);
    EXPECT_EQ(data.NormalPath, before);
    EXPECT_THAT(GetDrawingSteps(data), IsEmpty());
    EXPECT_EQ(GetBigMapMark(strikes[0]), BigMapMark::Tee);
    EXPECT_EQ(GetBigMapMark(strikes[1]), BigMapMark::Cross);
    AddStrike(strikes, {0, 0, Ground::FAIRWAY}).set_error(proto::StrikeData::TIMEOUT);
    // With speed 0 no ball was struck, so this entry gets no mark and no line. The water stroke is
    // no longer the latest, so `true` does not bring its line back.
    strikes[2].set_v(0);
    EXPECT_EQ(GetBigMapMark(strikes[2]), BigMapMark::None);
    EXPECT_EQ(BuildBigMapLinePathData(map, strikes, true).NormalPath, before);
}

TEST_F(PathLines, PlayoffHasSeparateLine) {
    map.extraTeePos = Vector2Double{200, 200};
    AddFlight(50, 350, Ground::HOLE);
    const auto hole = BuildBigMapLinePathData(map, strikes, false);
    EXPECT_EQ(hole.ExtraPath.size(), 1u);
    AddFlight(200, 400, Ground::OUT_OF_BOUNDS);
    const auto data = BuildBigMapLinePathData(map, strikes, false);
    EXPECT_EQ(data.NormalPath, hole.NormalPath);
    EXPECT_TRUE(data.LatestStrikeIsExtra);
    // The play-off line starts at its own tee. Its lost ball is drawn although the argument is
    // false, unlike a lost ball on the hole itself.
    EXPECT_EQ(data.LatestPath().front(), (Vec2{200, 200}));
    EXPECT_EQ(data.LatestPath().back(), (Vec2{200, 400}));
}

TEST_F(PathLines, MetresBecomePixelsFromPictureMiddle) {
    // The expected values fit a picture of 1440 by 810 pixels with the map's y to the right and
    // its x downwards. The hole at map pixel (400, 700) gives 700 - 720 = -20 and 405 - 400 = 5.
    EXPECT_EQ(MapPosToLocalPosition(map, map.holePos), (Vec2{-20, 5}));
    EXPECT_EQ(StrikePosToLocalPosition(map, 810'000, 1'440'000), (Vec2{720, -405}));
}
