/*
 * Gathers the holes of the league from two config tables and plays strokes on one of them. The
 * overloads at the top let one generic loop read both kinds of rows. HolePlay carries the state
 * from stroke to stroke: each one starts at the current lie, is recorded, and sets the lie for the
 * next.
 */
#include "league/console/HolePlay.h"

#include <algorithm>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"

namespace {
// Assumes clubs with one star on the first head-to-head course, and one more star on every second course after it.
int TypicalClubStar(const ConfPvpCourseMap& row) {
    constexpr int firstDuel = 2001, lastDuel = 2012, weekly = 5;
    // Integer division puts two courses on each step: 2001 and 2002 give 1 star, 2003 gives 2, and
    // 2012 gives 6.
    return row.CourseId > lastDuel ? weekly : 1 + (row.CourseId - firstDuel) / 2;
}
int TypicalClubStar(const ConfPvpConquestCourseMap& row) { return 3 * row.CourseId - 1; }
std::string TargetOf(const ConfPvpCourseMap&) { return {}; }
std::string TargetOf(const ConfPvpConquestCourseMap& row) { return row.Pass; }
std::optional<Wind> ConstantWind(const ConfPvpCourseMap&) { return {}; }
std::optional<Wind> ConstantWind(const ConfPvpConquestCourseMap& row) {
    const auto& course = ConfTable<ConfPvpConquestCourse>().GetOrThrow(row.CourseId);
    return Wind{static_cast<double>(course.WindSpeed), static_cast<double>(course.WindAngle)};
}
}  // namespace

std::vector<HoleData> LeagueHoles() {
    std::vector<HoleData> holes;
    const auto add = [&holes](const auto& table) {
        for (const auto& row : table.GetList()) {
            const auto isSameMap = [&](const HoleData& hole) { return hole.map == row.MapId; };
            // The first row with a map wins. The head-to-head table is added first, so a conquest
            // row with the same map is dropped along with its target and wind.
            if (std::none_of(holes.begin(), holes.end(), isSameMap))
                holes.push_back({row.MapId, row.Par, row.Yard, row.ClubControlMoveTime, TypicalClubStar(row),
                                 TargetOf(row), ConstantWind(row)});
        }
    };
    add(ConfTable<ConfPvpCourseMap>());
    add(ConfTable<ConfPvpConquestCourseMap>());
    return holes;
}

Wind RandomWind(RandomSource& random) {
    // The speed is drawn before the bearing; swapping them would change the wind that a seed
    // gives.
    const double speed = random.NextFraction() * 6, bearing = random.NextFraction() * 360;
    return {speed, bearing};
}

HolePlay::HolePlay(const MapInfo& map, const HoleData& hole, const Wind& wind, std::uint64_t seed)
    : hole_(hole), wind_(wind), stroke_(map), lie_(TeeOf(map)), random_(seed) {}

const StrokeResult& HolePlay::PlayStroke(const Swing& swing) {
    // Stretches the fraction around zero, so 0.75 becomes 0.5 and 0.25 becomes -0.5.
    const StrokeResult& end = stroke_.Play(lie_, swing, wind_, 2 * random_.NextFraction() - 1);
    liesAfterStrokes_.push_back(end.lie);
    // Needs the old lie as well as the end of the stroke, so it must be the last use of the old
    // value.
    lie_ = LieForNextStroke(lie_, end.lie);
    return end;
}

const StrokeResult* HolePlay::PlayStroke(AutoGolfer& golfer) {
    return IsOver() ? nullptr : &PlayStroke(golfer.MakeSwing(lie_, wind_));
}
