/*
 * Checks that the holes of the league can be played as their tables describe them. CheckHoles
 * loads maps through one CourseMaps, and ForEachMap hands each row to a check together with its
 * map, or reports the row if there is none. Ordinary, conquest and birdie holes go to CheckMap,
 * which asks GolfBallistics what ground lies under tee and hole, and then have their stated length
 * measured. CheckGreen has separate rules for the green challenge. The remaining checks compare
 * table values with limits and with each other. All findings go to the shared Report, and a bad
 * row does not stop the next.
 */
#include <array>
#include <cmath>
#include <map>

#include "Check.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/GolfBallistics.h"
#include "league/ball/HoleRules.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kFirstDuelMapId = 30001, kLastDuelMapId = 30012;
// The message in CheckMap repeats both limits as text, so they have to change together. The same
// goes for the limits of putts and the message in CheckGreen.
constexpr double kMinPlayoffYards = 180, kMaxPlayoffYards = 230;
constexpr double kDryYardsBeforeGreen = 18;
constexpr double kMinPuttMeters = 5, kMaxPuttMeters = 20;  // in the green challenge
constexpr double kMinPixelsPerMeter = 20;
constexpr double kMinMarkerDistancePixels = 72;  // on the picture of a conquest course
// A newcomer's guided second stroke ends this far short of the hole, and as far to the left.
constexpr double kGuidedStrokeOffsetMeters = 5;

// Whether there is water on the green or just before it, where a drive must land to stop near the hole.
bool HasWaterBeforeGreen(const GolfBallistics& ball, Vector2Double from, Vector2Double hole) {
    // Points from the hole back to the tee and has length 1, so multiplying it by a distance in
    // metres gives a point on the line of play.
    const Vector2Double direction = Vector2Double::Normalize(from - hole);
    double yardsBeforeGreen = 0;  // yards in front of the green
    // Walks away from the hole in steps of a yard. Steps on the green do not count, so if the
    // first 10 samples are green, up to 18 more follow, 28 in all. Water on the green itself ends
    // the walk at once.
    for (double yards = 0; yardsBeforeGreen < kDryYardsBeforeGreen; ++yards) {
        const double meters = YardsToMeters(yards);
        const Ground ground = ball.GetGroundInfo(hole.x + direction.x * meters, hole.y + direction.y * meters).type;
        if (ground == Ground::WATER) return true;
        yardsBeforeGreen += ground != Ground::GREEN;
    }
    return false;
}

// Whether all corners turn the same way.
bool IsConvex(const GroundInfo& ground) {
    // Takes each corner with the two after it, wrapping round at the end, and notes which way the
    // outline turns there. Corners on a straight line turn neither way and do no harm, but an
    // outline without any turn is not convex.
    const std::size_t count = ground.polyX.size();
    bool left = false, right = false;
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t j = (i + 1) % count, k = (i + 2) % count;
        const double crossProduct = (ground.polyX[j] - ground.polyX[i]) * (ground.polyY[k] - ground.polyY[j]) -
                                    (ground.polyY[j] - ground.polyY[i]) * (ground.polyX[k] - ground.polyX[j]);
        left |= crossProduct < 0;
        right |= crossProduct > 0;
    }
    // Exactly one of the two directions may occur. Which one depends on the order in which the
    // corners were listed, so both are accepted.
    return left != right;
}

// Calls `check` with each row of a table and its map. Reports rows without a valid map.
template <class Row, class Check>
void ForEachMap(Report& report, CourseMaps& maps, const Check& check) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        // The check runs only for a map that was found, so it may use the map without testing it.
        if (const auto* const map = maps.GetMapInfo(row.MapId)) {
            check(row, *map);
        } else {
            report.Add(row, "MapId", "there is no sound map " + row.MapId);
        }
    }
}

template <class Row>
void CheckHoleValues(Report& report) {
    CheckRange(report, &Row::Par, "Par", 3, 5);
    CheckRange(report, &Row::ClubControlMoveTime, "ClubControlMoveTime", 300, 1000);
    // The tables do not all have the same columns, so this one and the wind are checked only where
    // the row type has them.
    if constexpr (requires { &Row::GreenSpeed; }) CheckRange(report, &Row::GreenSpeed, "GreenSpeed", 1, 20);
    if constexpr (requires { &Row::WindSpeed; })
        CheckRange(report, &Row::WindSpeed, "WindSpeed", 0, ConfPvpConst::RAND_MAX_WIND_SPEED);
}

void CheckConquest(Report& report) {
    CheckRange(report, &ConfPvpConquestCourse::WindSpeed, "WindSpeed", 0, ConfPvpConst::RAND_MAX_WIND_SPEED);
    CheckRange(report, &ConfPvpConquestCourseMap::CdTime, "CdTime", 1, 24 * 3600);
    std::map<int, int> holes;
    std::map<std::string, std::string> targets;  // by the key of their description
    for (const auto& row : ConfTable<ConfPvpConquestCourseMap>().GetList()) {
        // Only rows with OldTag 0 count towards the holes of a course.
        holes[row.CourseId] += row.OldTag == 0;
        // A round of a single stroke that ends in the hole is the best result there is, so a
        // target that it misses could not be reached.
        if (!MeetsConquestTarget(row.Pass, row.Par, std::array{Ground::HOLE}))
            report.Add(row, "Pass", "not even an ace meets \"" + row.Pass + "\"");
        // The first row with a description fixes the target for it. Later rows that use the same
        // text must have the same Pass, or players would read the wrong target.
        const auto& knownPass = targets.try_emplace(row.Desc.Key(), row.Pass).first->second;
        if (knownPass != row.Pass) report.Add(row, "Desc", "says what other holes say of the target " + knownPass);
    }
    for (const auto& course : ConfTable<ConfPvpConquestCourse>().GetList()) {
        if (course.HoleCount != holes[course.Id])
            report.Add(course, "HoleCount", fmt::format("the course has {} holes", holes[course.Id]));
    }
}

// The markers on a course's picture are buttons, so they must not overlap.
void CheckMarkers(Report& report) {
    const auto& rows = ConfTable<ConfPvpConquestCourseMap>().GetList();
    for (const auto& row : rows) {
        for (const auto& other : rows) {
            // Stops at the row itself, so each pair is compared once and the later row gets the
            // report.
            if (&other == &row) break;
            if (other.CourseId == row.CourseId &&
                std::hypot(other.PosX - row.PosX, other.PosY - row.PosY) < kMinMarkerDistancePixels)
                report.Add(row, "PosX", fmt::format("the marker covers that of hole {}", other.Hole));
        }
    }
}
}  // namespace

void CheckMap(Report& report, const std::string& id, const MapInfo& map) {
    const auto addProblem = [&](const std::string& text) { report.Add("hole " + id + ": " + text); };
    GolfBallistics ball;
    // The ground has to be loaded before the first lookup, as all tests below ask this ball where
    // a point lies.
    ball.InitGround(map);
    const auto groundAt = [&](Vector2Double position) {
        // A point on no known ground counts as out of bounds, so it fails the tests for grass and
        // green without a special case.
        const auto* const found = ball.FindGround(position.x, position.y);
        return found ? found->type : Ground::OUT_OF_BOUNDS;
    };
    const auto tee = groundAt(map.teePos);
    if (tee != Ground::LONG_GRASS && tee != Ground::FAIRWAY) addProblem("the tee lies on no grass");
    if (groundAt(map.holePos) != Ground::GREEN) addProblem("the hole lies on no green");

    // Text that does not start with a number becomes 0, lies outside the range and skips the rules
    // for head-to-heads.
    const int number = std::atoi(id.c_str());
    if (number < kFirstDuelMapId || number > kLastDuelMapId) return;
    // Everything after this reads the extra tee, so without one the check ends here.
    if (!map.extraTeePos) return addProblem("a head-to-head needs the tee of a play-off");
    const double yards = MetersToYards(Vector2Double::Distance(*map.extraTeePos, map.holePos));
    if (yards < kMinPlayoffYards || yards > kMaxPlayoffYards)
        addProblem(fmt::format("the tee of the play-off lies {:.0f} yards from the hole, not 180 to 230", yards));
    const auto playoff = groundAt(*map.extraTeePos);
    if (playoff != Ground::LONG_GRASS && playoff != Ground::FAIRWAY)
        addProblem("the tee of the play-off lies on no grass");
    if (HasWaterBeforeGreen(ball, *map.extraTeePos, map.holePos))
        addProblem("water in front of the green, seen from the play-off");
    // Only the first of these maps is used for the guided match. Left is a smaller x and short a
    // smaller y: with the hole at (0, 300), the point is (-5, 295).
    if (number == kFirstDuelMapId && groundAt({map.holePos.x - kGuidedStrokeOffsetMeters,
                                               map.holePos.y - kGuidedStrokeOffsetMeters}) != Ground::GREEN)
        addProblem("5 m short and left of the hole there is no green, where the guided match needs it");
}

void CheckGreen(Report& report, const ConfPvpGreenCourseMap& row, const MapInfo& map) {
    const auto& green = map.grounds.front();
    // The rules below speak of one green with a simple outline, so they are skipped if the map has
    // anything else.
    if (map.grounds.size() != 1 || green.type != Ground::GREEN || !IsConvex(green))
        return report.Add(row, "MapId", "must be one green without a corner that points inwards");
    if (map.pixelPerMeter < kMinPixelsPerMeter) report.Add(row, "MapId", "the green is drawn too small");
    if (Vector2Double::Distance(green.slopeDir, {}) == 0) report.Add(row, "MapId", "the green falls nowhere");
    // With a mu of 0.2, slopes from -0.1 to 0.1 are allowed, except 0. The sign is free.
    if (row.GreenSlope == 0 || std::abs(row.GreenSlope) > green.mu / 2)
        report.Add(row, "GreenSlope", fmt::format("must not be 0 nor steeper than {}", green.mu / 2));
    // The table gives the ball's place in pixels and the map is in metres: 400 pixels at 20 per
    // metre are 20 m.
    const Vector2Double tee{row.TeePosX / map.pixelPerMeter, row.TeePosY / map.pixelPerMeter};
    if (!green.Contains(tee.x, tee.y) || !green.Contains(map.holePos.x, map.holePos.y))
        report.Add(row, "TeePosX", "ball and hole must lie on the green");
    const double meters = Vector2Double::Distance(tee, map.holePos);
    if (meters < kMinPuttMeters || meters > kMaxPuttMeters)
        report.Add(row, "TeePosX", fmt::format("the hole is {:.1f} m away, not 5 to 20", meters));
}

void CheckHoles(Report& report) {
    CourseMaps maps;
    const auto checkHole = [&](const auto& row, const MapInfo& map) {
        CheckMap(report, row.MapId, map);
        const double straight = MetersToYards(Vector2Double::Distance(map.teePos, map.holePos));
        // The stated length may be up to a yard below the straight line, and up to a quarter above
        // it for holes that bend. At 400 yards straight, 399 to 500 pass.
        if (row.Yard < straight - 1 || row.Yard > 1.25 * straight)
            report.Add(row, "Yard", fmt::format("the hole is {:.0f} yards away", straight));
    };
    ForEachMap<ConfPvpCourseMap>(report, maps, checkHole);
    ForEachMap<ConfPvpConquestCourseMap>(report, maps, checkHole);
    ForEachMap<ConfPvpBirdieCourseMap>(report, maps, [&](const auto& row, const auto& map) {
        // A birdie row changes parts of its map, so the check gets the map as it is played and not
        // as it is stored.
        checkHole(row, CreateBirdieOverriddenMapInfo(map, row));
        const auto& bonus = row.GroundFrictionBonus;
        // If the parser returns another number of bonuses than the cell has parts, at least one
        // part was not understood. An empty cell means no bonus and is fine.
        if (!bonus.empty() && ParseBirdieGroundFrictionBonuses(bonus).size() != Split(bonus, "|").size())
            report.Add(row, "GroundFrictionBonus", "\"" + bonus + "\" is no ground:percent|...");
    });
    ForEachMap<ConfPvpGreenCourseMap>(report, maps,
                                      [&](const auto& row, const auto& map) { CheckGreen(report, row, map); });
    CheckMarkers(report);
    CheckHoleValues<ConfPvpCourseMap>(report);
    CheckHoleValues<ConfPvpBirdieCourseMap>(report);
    CheckHoleValues<ConfPvpConquestCourseMap>(report);
    CheckConquest(report);
}
