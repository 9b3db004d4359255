/*
 * Checks how the text of a course map becomes the grounds that the ball model looks up, and how
 * strokes are judged against the target of a hole. Most map tests share kMap: ReadMap parses it
 * and converts it to metres, and the tests query the result or first edit the text to change or
 * break it. The tests of the hole rules pass in lists of the grounds on which strokes ended, or a
 * table row that changes a copy of the map. Where input is bad, captured log lines show that it
 * was reported.
 */
#include "league/ball/CourseMaps.h"

#include <gmock/gmock.h>

#include "LogCapture.h"
#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/GolfBallistics.h"
#include "league/ball/HoleRules.h"

namespace {
using Ground = ConfPvpGroundTypeEnum;

// Two pixels per metre. All grounds are boxes, except for the lake: it is a ring around dry land, and covers a part of
// the fairway.
const std::string kMap = R"({"pixelPerMeter":2,"holePos":[100,400],"holeRadius":1,"teePos":[100,20],"grounds":[
{"type":0,"mu":0.35,"slopeDir":[3,4],"polyX":[0,200,200,0],"polyY":[0,0,600,600]},
{"type":1,"mu":0.2,"slopeDir":[1,0],"polyX":[80,120,120,80],"polyY":[100,100,300,300]},
{"type":1,"mu":0.25,"slopeDir":[1,0],"polyX":[80,120,120,80],"polyY":[280,280,320,320]},
{"type":4,"baseLoss":0,"slopeDir":[1,0],"polyX":[20,100,100,20,20,40,80,80,40,40,20],
 "polyY":[100,100,200,200,100,120,120,180,180,120,100]},
{"type":3,"slopeDir":[0,0],"polyX":[90,110,110,90],"polyY":[380,380,390,390]},
{"type":2,"mu":0.15,"slopeRate":0.03,"slopeDir":[0,-2],"polyX":[80,120,120,80],"polyY":[385,385,420,420]}]})";

MapInfo ReadMap(const std::string& json) {
    std::string errorText;
    auto map = ReadCourseMap(json, errorText);
    EXPECT_TRUE(map) << errorText;
    // Positions are halved here at two pixels per metre: the hole at [100,400] moves to (50, 200).
    map->convertPixelToMeter();
    return *map;
}

TEST(CourseMaps, GroundIsFoundAtEachPosition) {
    const auto map = ReadMap(kMap);
    GolfBallistics ball;
    ball.InitGround(map);
    // These are metres, half the numbers in kMap. (45, 90) is pixel (90, 180), which lies in both
    // the fairway and the lake; (25, 75) is pixel (50, 150), inside the ring.
    const std::tuple<double, double, Ground, const char*> positions[] = {
        {50, 5, Ground::LONG_GRASS, "plain"},
        {50, 120, Ground::FAIRWAY, "fairway"},
        {45, 90, Ground::WATER, "water beats the fairway"},
        {25, 75, Ground::LONG_GRASS, "dry land in the lake"},
        {50, 194, Ground::SAND, "sand beats the green"},
        {50, 200, Ground::GREEN, "the hole"},
    };
    for (const auto& [x, y, ground, name] : positions) EXPECT_EQ(ball.GetGroundInfo(x, y).type, ground) << name;
    EXPECT_EQ(ball.GetGroundInfo(50, 145).mu, 0.2) << "of two grounds of one type, the first in the file counts";
    // 101 metres are pixel 202, just past the edge at 200. FindGround then returns null, while
    // GetGroundInfo falls back to a default ground.
    EXPECT_EQ(ball.FindGround(101, 5), nullptr);
    EXPECT_EQ(ball.GetGroundInfo(101, 5).mu, 0.2f) << "outside of all grounds the ball rolls as on plain grass";

    // The plain grass is first in the file but last in the map that was read, behind the grounds
    // that beat it. Its direction [3,4] has length 5 and is scaled to length 1.
    EXPECT_EQ(map.grounds.back().slopeDir, (Vector2Double{0.6, 0.8}));
    // A direction of length zero stays zero instead of being divided by its length.
    EXPECT_EQ(ball.GetGroundInfo(50, 194).slopeDir, Vector2Double::zero);
    // The sand has no baseLoss in the file, so this is a default.
    EXPECT_EQ(ball.GetGroundInfo(50, 194).baseLoss, 0.6f);
    EXPECT_EQ(map.holeRadius, 0.5);
    EXPECT_TRUE(ball.IsInHole(50.5, 200)) << "the rim belongs to the hole";
    EXPECT_FALSE(ball.IsInHole(50.51, 200));
}

TEST(CourseMaps, MapWithoutScaleStaysInPixels) {
    const auto map =
        ReadMap(Replace(Replace(kMap, "\"pixelPerMeter\":2", "\"pixelPerMeter\":0"), "\"holeRadius\":1,", ""));
    EXPECT_EQ(map.holePos, (Vector2Double{100, 400}));
    EXPECT_EQ(map.grounds.back().slopeDir, (Vector2Double{3, 4}));
    EXPECT_EQ(map.holeRadius, 0.1f);
}

TEST(CourseMaps, InvalidMapFilesAreRejected) {
    const std::pair<const char*, const char*> invalidEdits[] = {
        {"\"teePos\":[100,20]", "\"tee\":[100,20]"},
        {"\"teePos\":[100,20]", "\"teePos\":[100]"},
        {"\"holePos\":[100,400]", "\"holePos\":\"there\""},
        {"[80,120,120,80]", "[80,120,120]"},
        {"\"pixelPerMeter\":2", "\"pixelPerMeter\":1e999"},
        {"\"grounds\"", "\"land\""},
        {"\"slopeDir\":[3,4],", ""},
        {"{\"pixel", "\"pixel"},
    };
    for (const auto& [from, to] : invalidEdits) {
        std::string json = kMap, errorText;
        // Only the first match changes, so "[80,120,120]" leaves one ground with three x and four
        // y values. If an edit no longer matches kMap, replace throws, so an unchanged map is
        // never tested by mistake.
        json.replace(json.find(from), std::string_view(from).size(), to);
        EXPECT_FALSE(ReadCourseMap(json, errorText)) << to;
        EXPECT_FALSE(errorText.empty()) << to;
    }
    std::string errorText;
    // Well-formed, but a map without grounds is rejected too.
    EXPECT_FALSE(ReadCourseMap(R"({"pixelPerMeter":2,"holePos":[1,4],"teePos":[1,2],"grounds":[]})", errorText));
}

TEST(CourseMaps, EachMapIsReadOnlyOnce) {
    LogCapture log;
    CourseMaps maps;
    const auto* const map = maps.GetMapInfo("30001");
    ASSERT_TRUE(map);
    // The same pointer shows that the second call returned the stored map.
    EXPECT_EQ(maps.GetMapInfo("30001"), map);
    EXPECT_EQ(maps.GetMapInfo("../Config/I18N/I18N"), nullptr);
    // The single line belongs to the bad id, so reading the valid map logged nothing.
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(testing::HasSubstr("mapId = ../Config")));
}

TEST(HoleRules, ConquestTargetIsCheckedAgainstStrokes) {
    using enum Ground;
    // OPEN means that the target is neither met nor out of reach, so both functions return false.
    enum Result { MET, OPEN, LOST };
    // "1:-1" with par 4 asks for the hole in three strokes: after two it is open, after three
    // without the hole it is lost. "3:3" is lost because a stroke ended on sand, ground type 3,
    // while "3:4" names water, which no stroke touched.
    const std::tuple<const char*, int, std::vector<Ground>, Result> cases[] = {
        {"1:0", 4, {FAIRWAY, GREEN, GREEN, HOLE}, MET},
        {"1:-1", 4, {FAIRWAY, GREEN, GREEN, HOLE}, LOST},
        {"1:-1", 4, {FAIRWAY, GREEN}, OPEN},
        {"1:-1", 4, {FAIRWAY, GREEN, GREEN}, LOST},
        {"1:2", 4, {FAIRWAY, GREEN, GREEN}, OPEN},  // not holed out
        {"2:1", 4, {}, OPEN},
        {"2:1", 4, {FAIRWAY, GREEN, HOLE}, MET},
        {"2:1", 4, {LONG_GRASS}, LOST},
        {"2:1", 4, {LONG_GRASS, FAIRWAY, HOLE}, LOST},
        {"2:2", 3, {HOLE}, MET},
        {"3:3", 4, {FAIRWAY, SAND, HOLE}, LOST},
        {"3:4", 4, {FAIRWAY, SAND, HOLE}, MET},
        {"4:1", 5, {FAIRWAY, GREEN, GREEN, HOLE}, MET},
        {"4:1", 5, {FAIRWAY, FAIRWAY, GREEN, HOLE}, LOST},
    };
    for (const auto& [target, par, endGrounds, result] : cases) {
        EXPECT_EQ(MeetsConquestTarget(target, par, endGrounds), result == MET) << target;
        EXPECT_EQ(IsConquestTargetMissed(target, par, endGrounds), result == LOST) << target;
    }
    LogCapture log;
    EXPECT_FALSE(MeetsConquestTarget("par", 4, std::vector{HOLE}));
    EXPECT_EQ(log.TakeLines().size(), 1u);
}

TEST(HoleRules, BirdieStageChangesTeeAndFriction) {
    LogCapture log;
    // Three entries are dropped with a log line each: "2:x", "1:-100" and "0:1:2". The rejected
    // -100 doesn't replace the earlier -20, but for type 3 the later of two valid entries wins.
    EXPECT_THAT(ParseBirdieGroundFrictionBonuses("3:50|1:-20|2:x|1:-100|4:1e2|0:1:2|3:40"),
                testing::ElementsAre(testing::Pair(1, -20), testing::Pair(3, 40), testing::Pair(4, 100)));
    EXPECT_EQ(log.TakeLines().size(), 3u);
    EXPECT_TRUE(ParseBirdieGroundFrictionBonuses(" ").empty());

    const auto map = ReadMap(kMap);
    ConfPvpBirdieCourseMap row;
    row.GroundFrictionBonus = "2:100";
    // Without a tee position in the row, the tee of the map stays.
    EXPECT_EQ(CreateBirdieOverriddenMapInfo(map, row).teePos, map.teePos);
    row.TeePosY = 60;
    const auto stage = CreateBirdieOverriddenMapInfo(map, row);
    // The row is in pixels, so 60 becomes 30 metres. Setting only y replaces the whole position,
    // with x as 0.
    EXPECT_EQ(stage.teePos, (Vector2Double{0, 30}));
    // Index 2 is the green, behind water and sand. A bonus of 100 percent doubles its 0.15, and
    // the fairway at index 3 is left alone.
    EXPECT_EQ(stage.grounds[2].mu, 0.3);
    EXPECT_EQ(stage.grounds[3].mu, map.grounds[3].mu);
}
}  // namespace
