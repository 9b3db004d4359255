#include "server/Verdict.h"

#include <gtest/gtest.h>

namespace {
// Grounds on which the strokes ended; "H" is the hole, and what follows it the playoff, so many pixels from it.
proto::ReportData Report(const std::string& strokes) {
    proto::ReportData report;
    bool in = false;
    for (const char c : strokes) {
        auto& strike = *report.add_strikes();
        strike.set_e(report.strikes_size() * 1000);
        strike.set_m(c == 'H' && !in ? 99 : 1);
        if (in) strike.set_x(1000 * (c - '0'));
        in |= c == 'H';
    }
    return report;
}
}  // namespace

TEST(Verdict, OfTwoReports) {
    const struct {
        const char *first, *second;
        Verdict verdict;
    } rows[] = {{"", "", Verdict::GoOn},
                {"..", ".", Verdict::GoOn},
                {"..H", "..", Verdict::GoOn},  // may still tie
                {"..H", "...", Verdict::First},
                {"..", ".H", Verdict::Second},
                {".", ".H", Verdict::GoOn},
                {"..H", "...H", Verdict::First},
                {"...H", "..H", Verdict::Second},
                {"..H", "..H", Verdict::Tie},
                {"..H3", "..H", Verdict::Tie},
                {"..H3", "..H4", Verdict::First},
                {"..H5", "..H4", Verdict::Second},
                {"H4", "H4", Verdict::First},  // the earlier one; both at once here
                {"..........", ".", Verdict::Second},
                {".........H", ".", Verdict::GoOn},
                {".", "..........", Verdict::First},
                {"..........", "...........", Verdict::Second}};  // the first ran out before
    for (const auto& [first, second, verdict] : rows)
        EXPECT_EQ(Judge(Report(first), Report(second), 10, 0, 0), verdict) << first << " against " << second;
}
