// The descriptions of holes in content/courses: the maps made from them, and the error messages about them. Also the
// rules that finished maps of holes and greens must meet.
#include "Holes.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "Check.h"
#include "Generate.h"
#include "LogCapture.h"
#include "TempFolder.h"
#include "core/Text.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Files.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/GolfBallistics.h"

namespace {
const std::string kCourse =
    "course 7 Test\nplace GB Nowhere\nweather wind 3 to 90 temp 17\ngauge 700\ntint links\n"
    "hole 7_1 par 4 One\nbend 200,-40\ngreen 350,0 30x24 slope 3 to 90\nfairway 100,0 30 250,-20 40\n"
    "water 350,0 120x90 around green 8\nsand 200,40 20x10 turn 30\ntarget no_water\nmarker 300,200\n";

class HolesTest : public testing::Test {
protected:
    HolesTest() { std::filesystem::create_directories(folder_ / "content/courses"); }
    // Overwrites the same file on each call and fills courses_ anew, so courses_ belongs to the
    // latest text.
    std::vector<std::string> ReadErrors(const std::string& text) {
        EXPECT_TRUE(Files::Replace(folder_ / "content/courses/test.txt", text));
        std::vector<std::string> errors;
        courses_ = ReadCourses(folder_ / "", errors);
        return errors;
    }
    TempFolder folder_;
    std::vector<Course> courses_;
};

TEST_F(HolesTest, DescriptionsBecomeMapsOfTheSameShape) {
    ASSERT_THAT(ReadErrors(kCourse), testing::IsEmpty());
    const Hole& hole = courses_.at(0).holes.at(0);
    // The line of play goes over the bend: from 0,0 to 200,-40 is 204.0 yards and on to 350,0 is
    // 155.2, together 359. The straight line would be 350.
    EXPECT_EQ(hole.yards, 359) << "along the line of play";
    std::string error;
    auto map = ReadCourseMap(FormatMapJson(hole), error);
    ASSERT_TRUE(map) << error;
    // Must come before InitGround, because the places below are measured in metres.
    map->convertPixelToMeter();
    GolfBallistics ball;
    ball.InitGround(*map);
    // Takes yards from the tee, as the description does: forward is along y, right is along x.
    // Where FindGround finds nothing, the place is out of bounds.
    const auto groundAt = [&](double forward, double right) {
        constexpr double yard = 0.9144;
        const auto* const ground = ball.FindGround(map->teePos.x + right * yard, map->teePos.y + forward * yard);
        return ground ? ground->type : ConfPvpGroundTypeEnum::OUT_OF_BOUNDS;
    };
    using enum ConfPvpGroundTypeEnum;
    // The green is 24 yards deep, so it begins at 350 - 12 = 338, and 336 is just in front of it.
    // The land around it reaches 8 yards further, to 330, so 331 is still grass. At 35 to the
    // right, the land has ended at 15 + 8 = 23, and the lake goes on to 60.
    const std::tuple<double, double, ConfPvpGroundTypeEnum> places[] = {
        {350, 0, GREEN}, {336, 0, FAIRWAY}, {331, 0, LONG_GRASS},     {350, 35, WATER},
        {200, 40, SAND}, {110, 0, FAIRWAY}, {200, 150, OUT_OF_BOUNDS}};
    for (const auto& [forward, right, ground] : places)
        EXPECT_EQ(groundAt(forward, right), ground) << forward << "," << right;
    const auto& green = ball.GetGroundInfo(map->holePos.x, map->holePos.y);
    // The description gives the slope in percent.
    EXPECT_EQ(green.slopeRate, 0.03);
    EXPECT_NEAR(green.slopeDir.x, 1, 1e-6) << "90 is to the right";
    EXPECT_NEAR(map->holeRadius, 0.26, 1e-3);
}

TEST_F(HolesTest, ErrorsNameTheirFileLineAndWord) {
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"sand 200,40", "sond 200,40", "test.txt:11: \"sond\" is no word"},
        {"sand 200,40", "sand 200;40", "test.txt:11: \"200;40\" is no place"},
        {"sand 200,40", "sand 200,4,0", "\"200,4,0\" is no place"},
        {"20x10", "20x1", "\"20x1\" should be 3 to 600"},
        {"turn 30", "turn", "\"turn\" should be followed by angle"},
        {"turn 30", "30", "\"30\" is one word too many"},
        {"slope 3", "slope 9", "test.txt:8: \"9\" should be 0 to 6"},
        {"slope 3 to", "slope 3", "\"90\" \"to\" is missing"},
        {"green 350", "sand 350", "has no green"},
        {"120x90 around green 8", "40x30 around green 8", "\"green\" reaches over the edge of the lake"},
        {"around green 8", "around sand 8", "\"sand\" does not stand above"},
        {"tint links", "tint pink", "test.txt:5: \"pink\" is no tint"},
        {"place GB", "place UK", "\"UK\" is no country"},
        {"no_water", "dry", "\"dry\" is no target"},
        {"green 350,0 30x24 slope 3 to 90", "  hole 7_2 par 4 Two", "test.txt:8: \"One\" has no green"},
        {"course 7", "curse 7", "test.txt:1: \"curse\" stands before the first course"},
    };
    for (const auto& [from, to, expectedMessage] : cases) {
        std::string text = kCourse;
        // Changes the first place where the piece occurs. A piece that isn't in kCourse makes
        // `replace` throw, so the cases must follow changes to that text.
        text.replace(text.find(from), std::string_view(from).size(), to);
        EXPECT_THAT(ReadErrors(text), testing::Contains(testing::HasSubstr(expectedMessage))) << to;
    }
}

// Tests each rule of CheckMap with a broken hole.
TEST(TableChecks, ReportEachInvalidHole) {
    CourseMaps maps;
    // Id of the hole, the change that breaks it, and a part of the expected message. An empty
    // message stands for a hole that must pass.
    const std::tuple<const char*, void (*)(MapInfo&), const char*> cases[] = {
        {"30001", [](MapInfo&) {}, ""},
        {"30004", [](MapInfo& map) { map.teePos = {1, 1}; }, "hole 30004: the tee lies on no grass"},
        {"30004", [](MapInfo& map) { map.holePos.x += 25; }, "the hole lies on no green"},
        {"30004", [](MapInfo& map) { map.extraTeePos.reset(); }, "needs the tee of a play-off"},
        {"30004", [](MapInfo& map) { map.extraTeePos = map.teePos; }, "yards from the hole, not 180 to 230"},
        {"30003", [](MapInfo& map) { map.extraTeePos = Vector2Double{map.teePos.x, map.holePos.y + 190}; },
         "the tee of the play-off lies on no grass"},
        {"30001", [](MapInfo& map) { map.holePos.x -= 9; }, "5 m short and left of the hole"},
        {"30003",
         [](MapInfo& map) {
             for (auto& ground : map.grounds) {
                 if (ground.type != ConfPvpGroundTypeEnum::WATER) continue;
                 for (double& y : ground.polyY) y += 25;
                 // The sides were indexed for the old corners, so this has to run again after the
                 // corners move.
                 ground.IndexPolygonSides();
             }
         },
         "water in front of the green"},
    };
    for (const auto& [id, change, expectedMessage] : cases) {
        // A copy, because several cases start from the same id and must find its map unchanged.
        MapInfo map = *maps.GetMapInfo(id);
        change(map);
        Report report;
        CheckMap(report, id, map);
        if (*expectedMessage) {
            EXPECT_THAT(report.lines, testing::Contains(testing::HasSubstr(expectedMessage))) << id;
        } else {
            EXPECT_THAT(report.lines, testing::IsEmpty());
        }
    }
}

TEST(TableChecks, ReportEachInvalidGreen) {
    using Row = ConfPvpGreenCourseMap;
    // The rows of greens come from the loaded tables, so this must precede GetList below.
    AutoLoadConf::LoadAll();
    CourseMaps maps;
    // A change may touch the map, the row or both. The slope of -0.08 shows that steepness is
    // judged without its sign.
    const std::tuple<void (*)(MapInfo&, Row&), const char*> cases[] = {
        {[](MapInfo&, Row&) {}, ""},
        {[](MapInfo& map, Row&) { map.grounds.push_back(map.grounds.front()); }, "MapId: must be one green"},
        {[](MapInfo& map, Row&) { map.grounds.front().polyX[7] = map.holePos.x; }, "a corner that points inwards"},
        {[](MapInfo& map, Row&) { map.grounds.front().slopeDir = {}; }, "the green falls nowhere"},
        {[](MapInfo&, Row& row) { row.GreenSlope = -0.08f; }, "GreenSlope: must not be 0 nor steeper than 0.075"},
        {[](MapInfo&, Row& row) { row.TeePosX = 1; }, "ball and hole must lie on the green"},
        {[](MapInfo& map, Row& row) {
             // The row holds pixels while the map holds metres, hence the factor. The ball ends up
             // 1 m beside the hole, on the green but closer than the 5 m required.
             row.TeePosX = static_cast<float>((map.holePos.x + 1) * map.pixelPerMeter),
             row.TeePosY = static_cast<float>(map.holePos.y * map.pixelPerMeter);
         },
         "the hole is 1.0 m away, not 5 to 20"},
    };
    for (const auto& [change, expectedMessage] : cases) {
        // Row and map are copied for each case, so that no change reaches the next one.
        Row row = ConfTable<Row>().GetList().front();
        MapInfo map = *maps.GetMapInfo(row.MapId);
        change(map, row);
        Report report;
        CheckGreen(report, row, map);
        if (*expectedMessage) {
            EXPECT_THAT(report.lines, testing::Contains(testing::HasSubstr(expectedMessage)));
        } else {
            EXPECT_THAT(report.lines, testing::IsEmpty());
        }
    }
}
}  // namespace
