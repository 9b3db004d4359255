#include <cmath>

#include "Check.h"
#include "data/conf/ConfPvpCourses.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kFirstDuel = 30001, kLastDuel = 30012;
constexpr double kNearestPlayoff = 180, kFarthestPlayoff = 230;  // yards
constexpr double kDryFront = 18;                                 // yards before the green
constexpr double kGuidedSpot = 5;  // metres short and left of the hole: the end of a newcomer's second stroke

// A driver that is meant to stop by the hole needs land in front of the green.
bool WetInFront(const GolfBallistics& ball, Vector2Double from, Vector2Double hole) {
    const Vector2Double way = Vector2Double::Normalize(from - hole);
    double before = 0;  // yards in front of the green
    for (double yards = 0; before < kDryFront; ++yards) {
        const double meters = YardsToMeters(yards);
        const Ground ground = ball.GetGroundInfo(hole.x + way.x * meters, hole.y + way.y * meters).type;
        if (ground == Ground::WATER) return true;
        before += ground != Ground::GREEN;
    }
    return false;
}

template <class Row>
void CheckRows(Report& report, CourseMaps& maps) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        const auto* const map = maps.GetMapInfo(row.MapId);
        if (!map) {
            report.Add(row, "MapId", "there is no sound map " + row.MapId);
            continue;
        }
        CheckMap(report, row.MapId, *map);
        const double straight = MetersToYards(Vector2Double::Distance(map->teePos, map->holePos));
        if (row.Yard < straight - 1) report.Add(row, "Yard", fmt::format("the hole is {:.0f} yards away", straight));
    }
}
}  // namespace

void CheckMap(Report& report, const std::string& id, const GolfBallistics::MapInfo& map) {
    const auto wrong = [&](const std::string& text) { report.Add("hole " + id + ": " + text); };
    GolfBallistics ball;
    ball.InitGround(map);
    const auto ground = [&](Vector2Double place) {
        const auto* const found = ball.FindGround(place.x, place.y);
        return found ? found->type : Ground::OUT_OF_BOUNDS;
    };
    const auto tee = ground(map.teePos);
    if (tee != Ground::LONG_GRASS && tee != Ground::FAIRWAY) wrong("the tee lies on no grass");
    if (ground(map.holePos) != Ground::GREEN) wrong("the hole lies on no green");

    const int number = std::atoi(id.c_str());
    if (number < kFirstDuel || number > kLastDuel) return;
    if (!map.extraTeePos) return wrong("a head-to-head needs the tee of a playoff");
    const double yards = MetersToYards(Vector2Double::Distance(*map.extraTeePos, map.holePos));
    if (yards < kNearestPlayoff || yards > kFarthestPlayoff)
        wrong(fmt::format("the tee of the playoff lies {:.0f} yards from the hole, not 180 to 230", yards));
    const auto playoff = ground(*map.extraTeePos);
    if (playoff != Ground::LONG_GRASS && playoff != Ground::FAIRWAY) wrong("the tee of the playoff lies on no grass");
    if (WetInFront(ball, *map.extraTeePos, map.holePos)) wrong("water in front of the green, seen from the playoff");
    if (number == kFirstDuel && ground({map.holePos.x - kGuidedSpot, map.holePos.y - kGuidedSpot}) != Ground::GREEN)
        wrong("5 m short and left of the hole there is no green, where the guided match needs it");
}

void CheckHoles(Report& report) {
    CourseMaps maps;
    CheckRows<ConfPvpCourseMap>(report, maps);
    CheckRows<ConfPvpConquestCourseMap>(report, maps);
}
