#include "league/console/HolePlay.h"

#include <algorithm>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"

namespace {
// The clubs have one star on the first head-to-head course, and one more on every second course after it.
int StarOf(const ConfPvpCourseMap& row) {
    constexpr int firstDuel = 2001, lastDuel = 2012, weekly = 5;
    return row.CourseId > lastDuel ? weekly : 1 + (row.CourseId - firstDuel) / 2;
}
int StarOf(const ConfPvpConquestCourseMap& row) { return 3 * row.CourseId - 1; }
std::string PassOf(const ConfPvpCourseMap&) { return {}; }
std::string PassOf(const ConfPvpConquestCourseMap& row) { return row.Pass; }
}  // namespace

std::vector<HoleCard> LeagueHoles() {
    std::vector<HoleCard> holes;
    const auto add = [&holes](const auto& table) {
        for (const auto& row : table.GetList()) {
            const auto same = [&](const HoleCard& hole) { return hole.map == row.MapId; };
            if (std::none_of(holes.begin(), holes.end(), same))
                holes.push_back({row.MapId, row.Par, row.Yard, row.ClubControlMoveTime, StarOf(row), PassOf(row)});
        }
    };
    add(ConfTable<ConfPvpCourseMap>());
    add(ConfTable<ConfPvpConquestCourseMap>());
    return holes;
}

Wind AnyWind(RandomSource& weather) {
    const double speed = weather.Unit() * 6, bearing = weather.Unit() * 360;
    return {speed, bearing};
}

HolePlay::HolePlay(const GolfBallistics::MapInfo& map, const HoleCard& card, const Wind& wind, std::uint64_t seed)
    : card_(card), wind_(wind), stroke_(map), lie_(TeeOf(map)), chance_(seed) {}

const StrokeEnd& HolePlay::Play(const Swing& swing) {
    const StrokeEnd& end = stroke_.Play(lie_, swing, wind_, 2 * chance_.Unit() - 1);
    ends_.push_back(end.lie);
    lie_ = NextLie(lie_, end.lie);
    return end;
}

const StrokeEnd* HolePlay::Play(AutoGolfer& golfer) { return Over() ? nullptr : &Play(golfer.Next(lie_, wind_)); }
