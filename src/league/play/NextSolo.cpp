/*
 * Checks each solo mode's notifications against the hole being played and falls back to Play.
 */
#include "league/play/NextSolo.h"

NextSolo GetNextSolo(LGMatchManager& match, bool areScoresShown) {
    if (match.IsConquestCourse()) return match.notifyConquestCourseEnd ? NextSolo::ConquestEnd : NextSolo::Play;
    if (match.IsBirdie()) {
        const auto& end = match.notifyMatchBirdieEnd;
        // An end reported for another game or an earlier hole must not end this one.
        const bool isOver = end && end->vsid() == match.VsId() && end->hole() == match.Hole();
        return isOver ? NextSolo::BirdieEnd : NextSolo::Play;
    }
    if (!match.IsWeekly()) return NextSolo::Play;
    if (match.notifyMatchWeeklyEnd) return NextSolo::WeeklyEnd;
    const auto& holeEnd = match.notifyMatchWeeklyHoleEnd;
    if (holeEnd && holeEnd->hole() == match.Hole())
        return areScoresShown ? NextSolo::WeeklyHole : NextSolo::WeeklyScores;
    // Without a hole end for this hole, a holed ball leads straight to WeeklyHole, whatever
    // `areScoresShown` says.
    const bool isIn = match.GetMyLastGroundType(false) == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    return isIn ? NextSolo::WeeklyHole : NextSolo::Play;
}
