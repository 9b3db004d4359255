/*
 * Answers questions about the current hole from the match data: which row and map belong to it,
 * which step comes next, and when the strokes of an extra game and the result may be shown. The
 * hole's row comes from one of three tables, and its id then leads to the map. ExtraGame remembers
 * which strokes it has handed out, so that none is shown twice, and CanShowResult holds the result
 * back until the enemy's stroke has had its turn.
 */
#include "league/play/MatchStep.h"

#include <proto/proto_conquest_course.pb.h>

#include "core/GolfDebug.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"

namespace {
template <class Row>
const Row* FindHoleRow(const LGMatchManager& match) {
    // Rows with an OldTag are looked up by three ids, the last of them 0, other rows by two. The
    // result may be null.
    constexpr bool hasOldTag = requires(Row row) { row.OldTag; };
    return hasOldTag ? ConfTable<Row>().GetByIDS({match.CourseId(), match.Hole(), 0})
                     : ConfTable<Row>().GetByIDS({match.CourseId(), match.Hole()});
}

template <class Row>
HoleRow ReadHoleRow(const LGMatchManager& match) {
    const Row* const row = FindHoleRow<Row>(match);
    return row ? HoleRow{row->MapId, row->Par, row->ClubControlMoveTime} : HoleRow{};
}

constexpr int kHole = static_cast<int>(ConfPvpGroundTypeEnum::HOLE);

// Whether a stroke has ended the conquest hole, but the server has not sent the result yet. In this case the server's
// last message has no deadline for another stroke.
bool IsConquestResultPending(const LGMatchManager& match) {
    const auto hasNoDeadline = [](const auto& source) { return source && source->hitendtime() == 0; };
    return match.IsConquestCourse() &&
           (hasNoDeadline(match.conquestCourseStrikeResp) || hasNoDeadline(match.notifyConquestCourseStrike));
}
}  // namespace

HoleRow GetCurrentHole(const LGMatchManager& match) {
    // Conquest is asked before birdie, and GetCurrentMap relies on this order.
    if (match.IsConquestCourse()) return ReadHoleRow<ConfPvpConquestCourseMap>(match);
    if (match.IsBirdie()) return ReadHoleRow<ConfPvpBirdieCourseMap>(match);
    return ReadHoleRow<ConfPvpCourseMap>(match);
}

std::optional<MapInfo> GetCurrentMap(LGMatchManager& match) {
    const HoleRow hole = GetCurrentHole(match);
    if (hole.mapId.empty()) {
        GolfDebug::LogError("LGFightUI , SetMapInfo , map config == null , courseId = ", match.CourseId(),
                            " , hole = ", match.Hole());
        return std::nullopt;
    }
    const auto* const map = match.GetMapInfo(hole.mapId);
    if (!map) return std::nullopt;
    const bool isBirdieStage = match.IsBirdie() && !match.IsConquestCourse();
    // The birdie row cannot be null here: GetCurrentHole reads this table under the same
    // condition, and the map's id came from that row.
    return isBirdieStage ? CreateBirdieOverriddenMapInfo(*map, *FindHoleRow<ConfPvpBirdieCourseMap>(match)) : *map;
}

MatchStep GetNextMatchStep(LGMatchManager& match, bool isPlayoff) {
    if (!match.HasCurrentGame()) return MatchStep::None;
    if (IsConquestResultPending(match) || (match.IsConquestCourse() && match.IsMyEnd())) return MatchStep::Wait;
    if (isPlayoff) return MatchStep::ExtraWait;
    if (!match.IsMyEnd()) return MatchStep::MyTurn;
    // An enemy whose ball is in the hole is not waited for, even if IsAllEnd does not hold yet.
    const bool shouldWait = !match.IsAllEnd() && match.GetEnemyLastGroundType() != kHole;
    return shouldWait ? MatchStep::Wait : MatchStep::None;
}

const proto::StrikeData* ExtraGame::TakeMyStrikeToShow(LGMatchManager& match) {
    const auto* const report = match.MyReportData();
    const auto* const strike =
        hasStarted_ && !isMyExtraYardShown_ && report ? HoleReport::PlayoffStroke(*report) : nullptr;
    // The flag is set when there is a stroke, so a call before the report arrives changes nothing
    // and a later one can still succeed.
    isMyExtraYardShown_ = isMyExtraYardShown_ || strike;
    return strike;
}

const proto::StrikeData* ExtraGame::TakeEnemyStrikeToShow(LGMatchManager& match) {
    const auto* const report = match.EnemyReportData();
    const bool canShow = hasStarted_ && isEnemyExtraRevealReady_ && !isEnemyExtraYardShown_ && report;
    const auto* const strike = canShow ? HoleReport::PlayoffStroke(*report) : nullptr;
    isEnemyExtraYardShown_ = isEnemyExtraYardShown_ || strike;
    return strike;
}

bool ExtraGame::CanShowResult(LGMatchManager& match) const {
    if (match.IsSolo() || !match.IsAllEnd()) return false;
    if (!hasStarted_) return !match.IsExtra();
    const auto* const report = match.EnemyReportData();
    // If the reveal is ready but the enemy's report has no playoff stroke, there is nothing to
    // show first. With such a stroke, the result waits until TakeEnemyStrikeToShow has returned
    // it.
    return isEnemyExtraYardShown_ || (isEnemyExtraRevealReady_ && !(report && HoleReport::PlayoffStroke(*report)));
}
