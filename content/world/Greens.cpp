// The greens of the green challenge: thirteen shapes, each of which is played four times. Each time, the ball lies
// farther from the hole and the green is steeper. There is also a plain green for developers.
#include <fmt/format.h>

#include <algorithm>

#include "Holes.h"
#include "World.h"
#include "core/Angles.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/MapInfo.h"
#include "league/ball/Yards.h"

namespace {
constexpr int kGreenCount = 13, kFirstGreenCourseId = 2801;
constexpr double kPixelsPerMeter = 24;
constexpr double kLengthRangeMeters[] = {30, 42}, kWidthRangeMeters[] = {20, 26};
// kMinEdgeDistanceMeters is the least distance between the ball and the edge of the green.
constexpr double kCupRadiusMeters = 0.108, kMinEdgeDistanceMeters = 2.5;

// For each of the four times that a green is played: the distance to the hole, and the slope (0.01 is 1 %).
struct GreenDifficulty {
    double minMeters, maxMeters, slope;
};
constexpr GreenDifficulty kGreenDifficulties[] = {{5.5, 8, 0.015}, {8, 11, 0.03}, {11, 14.5, 0.045}, {14.5, 19, 0.06}};

double PickBetween(Dice& dice, const double (&range)[2]) { return range[0] + (range[1] - range[0]) * dice.Fraction(); }

Hole MakeGreen(int number) {
    Dice dice("green", number);
    Hole hole;
    hole.map = fmt::format("g{}", number);
    hole.name = fmt::format("Green {}", number);
    hole.pixelsPerYard = kPixelsPerMeter / kYardsPerMeter;
    hole.cupRadiusMeters = kCupRadiusMeters;
    const Point middle{MapInfo::kPixelsY / 2, MapInfo::kPixelsX / 2};
    const double length = PickBetween(dice, kLengthRangeMeters) * kPixelsPerMeter,
                 width = PickBetween(dice, kWidthRangeMeters) * kPixelsPerMeter;
    hole.grounds.push_back(
        {ConfPvpGroundTypeEnum::GREEN,
         ConvexOutlineAround(MakeWavyOval(middle, length, width, dice.Between(-12, 12)), kPixelsPerMeter),
         {},
         {}});
    // The cup is closer to one end, so that there is room for a long putt.
    const double side = dice.Percent(50) ? 1 : -1, along = 0.2 + 0.1 * dice.Fraction(),
                 across = 0.2 * dice.Fraction() - 0.1;
    hole.tees = {middle};
    hole.route = {middle, middle + Point{side * along * length, across * width}};
    hole.slope = 100 * kGreenDifficulties[0].slope;
    hole.slopeBearing = dice.Below(360);
    return hole;
}

// A random place for the ball, at the right distance from the cup and not too close to the green's edge.
Point PickTeeOnGreen(const Hole& hole, const GreenDifficulty& difficulty, Dice& dice) {
    const Outline& edge = hole.grounds.front().outline;
    while (true) {
        const double angle = 2 * Angles::kPi * dice.Fraction(),
                     meters = difficulty.minMeters + (difficulty.maxMeters - difficulty.minMeters) * dice.Fraction();
        const Point tee = hole.Cup() + Point{Angles::Cos(angle), Angles::Sin(angle)} * (meters * kPixelsPerMeter);
        if (IsInside(tee, edge) && DistanceToEdge(tee, edge) > kMinEdgeDistanceMeters * kPixelsPerMeter) return tee;
    }
}

// A green on which developers can time putts. A pixel is a metre, and the green is long enough for a putt of 40 m/s.
Hole MakeTestGreen() {
    Hole hole;
    hole.name = "Test";
    hole.pixelsPerYard = 1 / kYardsPerMeter;
    hole.cupRadiusMeters = kCupRadiusMeters;
    hole.tees = {{200, 231}};
    hole.route = {hole.tees.front(), {700, 330}};
    hole.slope = 1;
    hole.slopeBearing = 90;
    hole.grounds.push_back({ConfPvpGroundTypeEnum::GREEN, {{180, 100}, {800, 100}, {800, 360}, {180, 360}}, {}, {}});
    return hole;
}
}  // namespace

void MakeGreens(World& world) {
    world.files["assets/GolfSimulater/test.json"] = FormatMapJson(MakeTestGreen());
    std::vector<Hole> greens;
    for (int number = 1; number <= kGreenCount; ++number) {
        greens.push_back(MakeGreen(number));
        world.files["assets/PvpMap/" + greens.back().map + ".json"] = FormatMapJson(greens.back());
    }
    int id = kFirstGreenCourseId;
    for (const GreenDifficulty& difficulty : kGreenDifficulties) {
        for (const Hole& green : greens) {
            world.GetOrReport<ConfPvpGreenCourse>(
                id);  // reports an error if this row, which has the green's name, is missing
            Dice dice("green course", id);
            const Point tee = PickTeeOnGreen(green, difficulty, dice);
            auto& row = world.Rows<ConfPvpGreenCourseMap>().emplace_back();
            row.CourseId = id++;
            row.Hole = 1;
            row.MapId = green.map;
            row.Par = 2;
            row.Time = 90;
            row.Yard = static_cast<int>((green.Cup() - tee).Length() / green.pixelsPerYard + 0.5);
            // In map coordinates, x runs down the picture.
            row.TeePosX = static_cast<float>(static_cast<int>(tee.y + 0.5));
            row.TeePosY = static_cast<float>(static_cast<int>(tee.x + 0.5));
            row.GreenSlope = static_cast<float>(dice.Percent(50) ? difficulty.slope : -difficulty.slope);
        }
    }
}
