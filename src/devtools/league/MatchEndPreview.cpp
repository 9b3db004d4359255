/*
 * Assembles a finished match from the first one-to-one level and a matching first hole in the
 * tables. Both roles start as the player's own, then come the stroke reports and, for a play-off,
 * the two resting places. Strokes, distances and the winner's uid all follow from the same flag,
 * so they agree with each other.
 */
#include "devtools/league/MatchEndPreview.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/ball/Yards.h"

namespace {
constexpr double kWinnerYards = 95.6, kLoserYards = 123.4;

// Finds the first row for hole 1 of a course that the level can draw, or null if there is none.
const ConfPvpCourseMap* FindHole(const ConfPvpMatch1vs1& level) {
    const auto& courses = level.RandCourses.Array;
    const auto& rows = ConfTable<ConfPvpCourseMap>().GetList();
    const auto row = std::ranges::find_if(rows, [&](const auto& courseMap) {
        return courseMap.Hole == 1 && std::ranges::count(courses, courseMap.CourseId);
    });
    return row == rows.end() ? nullptr : &*row;
}

// Marks only the last stroke as holed: three strokes become 0, 0, HOLE.
void FillReport(proto::ReportData& report, int strokes) {
    for (int i = 1; i <= strokes; ++i)
        report.add_strikes()->set_m(i == strokes ? static_cast<int>(ConfPvpGroundTypeEnum::HOLE) : 0);
}

void FillPlayoff(proto::StrikeData& strike, const MapInfo& map, double yards) {
    // Coordinates are thousandths of a map pixel. At 2 pixels per metre, a hole at x = 100 and
    // 95.6 yards (87.41664 metres) give 374833.
    const double scale = map.pixelPerMeter * 1000;
    strike.set_x(RoundToInt((map.holePos.x + YardsToMeters(yards)) * scale));
    strike.set_y(RoundToInt(map.holePos.y * scale));
}
}  // namespace

std::shared_ptr<const LGMatchEndData> MakeSampleMatchEnd(bool isExtra, bool playerWins) {
    const auto& levels = ConfTable<ConfPvpMatch1vs1>().GetList();
    const ConfPvpCourseMap* const hole = levels.empty() ? nullptr : FindHole(levels.front());
    if (!hole) {
        GolfDebug::LogWarning("LGDevelopUI：没有可用于结算预览的有效比赛或球场配置。");
        return nullptr;
    }
    const auto* const map = LG::Match().GetMapInfo(hole->MapId);
    if (!map) return nullptr;

    proto::Match1V1GameInfoData game;
    game.set_matchid(levels.front().Id);
    game.set_courseid(hole->CourseId);
    proto::Role &me = *game.mutable_role1(), &opponent = *game.mutable_role2();
    me = opponent = LG::Data().UpdateData().role();
    // The winner is told by uid, so the copied role needs a different one: 1 becomes 2, and any
    // other uid becomes 1.
    opponent.set_uid(me.uid() == 1 ? 2 : 1);
    opponent.set_name("测试对手");
    // A normal win is 3 strokes to 4 and a loss 4 to 3. With a play-off both take 3, and the
    // distances decide.
    FillReport(*game.mutable_report1(), isExtra || playerWins ? 3 : 4);
    FillReport(*game.mutable_report2(), playerWins && !isExtra ? 4 : 3);
    if (isExtra) {
        FillPlayoff(*game.mutable_report1()->mutable_playoff(), *map, playerWins ? kWinnerYards : kLoserYards);
        FillPlayoff(*game.mutable_report2()->mutable_playoff(), *map, playerWins ? kLoserYards : kWinnerYards);
    }
    proto::NotifyMatch1V1End result;
    result.set_winner(playerWins ? me.uid() : opponent.uid());
    result.set_wincup(levels.front().WinTrophy);
    result.set_losecup(levels.front().LoseTrophy);
    // Read before the call, because `me` refers into `game`, which is moved from there.
    const std::int64_t uid = me.uid();
    return std::make_shared<LGMatchEndData>(std::move(game), std::move(result), uid, isExtra);
}
