#include "server/Verdict.h"

#include <gtest/gtest.h>

namespace {
// One character per stroke: "H" is in the hole, "." is not. A digit after "H" is the play-off's distance in pixels.
proto::ReportData Report(const std::string& strokes) {
    proto::ReportData report;
    bool hasHoledOut = false;
    for (const char c : strokes) {
        auto& strike = *report.add_strikes();
        strike.set_e(report.strikes_size() * 1000);
        strike.set_m(c == 'H' && !hasHoledOut ? 99 : 1);
        if (hasHoledOut) strike.set_x(1000 * (c - '0'));
        hasHoledOut |= c == 'H';
    }
    return report;
}
}  // namespace

TEST(Verdict, FollowsFromStrokesOfBothPlayers) {
    const struct {
        const char *first, *second;
        Verdict verdict;
    } rows[] = {{"", "", Verdict::GoOn},
                {"..", ".", Verdict::GoOn},
                {"..H", "..", Verdict::GoOn},  // the second player may still tie
                {"..H", "...", Verdict::FirstWins},
                {"..", ".H", Verdict::SecondWins},
                {".", ".H", Verdict::GoOn},
                {"..H", "...H", Verdict::FirstWins},
                {"...H", "..H", Verdict::SecondWins},
                {"..H", "..H", Verdict::Tie},
                {"..H3", "..H", Verdict::Tie},
                {"..H3", "..H4", Verdict::FirstWins},
                {"..H5", "..H4", Verdict::SecondWins},
                // Equally near: the earlier stroke wins, or the first player's if both came at the same time.
                {"H4", "H4", Verdict::FirstWins},
                {"..........", ".", Verdict::SecondWins},
                {".........H", ".", Verdict::GoOn},
                {".", "..........", Verdict::FirstWins},
                {"..........", "...........", Verdict::SecondWins}};  // the first player ran out of strokes earlier
    for (const auto& [first, second, verdict] : rows)
        EXPECT_EQ(DecideWinner(Report(first), Report(second), 10, 0, 0), verdict) << first << " against " << second;
}
