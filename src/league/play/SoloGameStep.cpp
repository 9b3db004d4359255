/*
 * Chooses the next step from the kind of match and the end notifications stored in the match
 * manager; the first check that applies decides.
 */
#include "league/play/SoloGameStep.h"

#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "data/conf/ConfPvpEnums.h"

SoloGameStep GetNextSoloGameStep(LGMatchManager& match, bool areScoresShown) {
    if (match.IsConquestCourse()) return match.notifyConquestCourseEnd ? SoloGameStep::ConquestEnd : SoloGameStep::Play;
    if (match.IsBirdie()) {
        const auto& end = match.notifyMatchBirdieEnd;
        // A notification left from another match or hole must not end this one.
        const bool isOver = end && end->vsid() == match.VsId() && end->hole() == match.Hole();
        return isOver ? SoloGameStep::BirdieEnd : SoloGameStep::Play;
    }
    if (!match.IsWeekly()) return SoloGameStep::Play;
    if (match.notifyMatchWeeklyEnd) return SoloGameStep::WeeklyEnd;
    const auto& holeEnd = match.notifyMatchWeeklyHoleEnd;
    // The caller passes areScoresShown as true once the scorecard has been seen, which moves the
    // game on from WeeklyScores to NextWeeklyHole.
    if (holeEnd && holeEnd->hole() == match.Hole())
        return areScoresShown ? SoloGameStep::NextWeeklyHole : SoloGameStep::WeeklyScores;
    const bool isHoledOut = match.GetMyLastGroundType(false) == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    return isHoledOut ? SoloGameStep::NextWeeklyHole : SoloGameStep::Play;
}
