/*
 * Compares the strikes of two players on one hole and returns a verdict without keeping any state;
 * level scores are tested first, the run-out cases last.
 */
#include "server/Verdict.h"

#include <algorithm>
#include <cmath>

#include "protocol/HoleReport.h"

Verdict DecideWinner(const proto::ReportData& first, const proto::ReportData& second, int maxStrokes, int holeX,
                     int holeY) {
    const bool hasHoledOut1 = HoleReport::HasHoledOut(first.strikes()),
               hasHoledOut2 = HoleReport::HasHoledOut(second.strikes());
    const int count1 = HoleReport::CountStrokes(first.strikes()), count2 = HoleReport::CountStrokes(second.strikes());
    if (hasHoledOut1 && hasHoledOut2 && count1 == count2) {
        const auto *const playoffStroke1 = HoleReport::PlayoffStroke(first), *const playoffStroke2 =
                                                                                 HoleReport::PlayoffStroke(second);
        // The scores are level here, so it stays a tie until both have played the extra stroke.
        if (!playoffStroke1 || !playoffStroke2) return Verdict::Tie;
        const auto distanceAndTime = [&](const proto::StrikeData& strike) {
            return std::pair(std::hypot(strike.x() - holeX, strike.y() - holeY), strike.e());
        };
        // Pairs compare by distance first and by `e` only at equal distances; if both are equal,
        // the first player wins.
        return distanceAndTime(*playoffStroke2) < distanceAndTime(*playoffStroke1) ? Verdict::SecondWins
                                                                                   : Verdict::FirstWins;
    }
    // With the first player in after 4, a second still out after 4 needs at least 5 and has lost;
    // after 3, a 4 could still tie.
    if (hasHoledOut1 && (hasHoledOut2 ? count1 < count2 : count2 >= count1)) return Verdict::FirstWins;
    if (hasHoledOut2 && (hasHoledOut1 ? count2 < count1 : count1 >= count2)) return Verdict::SecondWins;
    if (!hasHoledOut1 && !hasHoledOut2 &&
        std::min(count1, count2) >= maxStrokes) {  // whoever ran out of strokes first loses
        return first.strikes().rbegin()->e() < second.strikes().rbegin()->e() ? Verdict::SecondWins
                                                                              : Verdict::FirstWins;
    }
    // Both being out of strokes is settled above, so the winner here has holed out or has strokes
    // left.
    if (!hasHoledOut2 && count2 >= maxStrokes) return Verdict::FirstWins;
    if (!hasHoledOut1 && count1 >= maxStrokes) return Verdict::SecondWins;
    return Verdict::GoOn;
}
