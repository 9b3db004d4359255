// The packed results on leaderboards, and the strokes in the report of a hole.
#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include <cmath>

#include "protocol/HoleReport.h"
#include "protocol/RankRecords.h"

using testing::ElementsAre;

namespace {
// Not a number, the first of the invalid records that the Unpack functions have to cope with.
constexpr double kNone = NAN;

proto::ReportData ParseReport(const std::string& text) {
    proto::ReportData report;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &report)) << text;
    return report;
}
// Returns a report whose strokes ended on these grounds.
proto::ReportData ReportOfGrounds(const std::vector<int>& grounds) {
    proto::ReportData report;
    for (const int ground : grounds) report.add_strikes()->set_m(ground);
    return report;
}
// Turns a missing stroke into -1, which no report in the table uses as a ground, so the expected
// values can be plain numbers.
int GroundOf(const proto::StrikeData* strike) { return strike ? strike->m() : -1; }
}  // namespace

TEST(RankRecords, PackedResultsAreReadBack) {
    const auto unpackWeekly = [](double record) {
        const auto result = WeeklyRecord::Unpack(record);
        return std::pair(static_cast<double>(result.strokes), result.distance);
    };
    // A weekly record is negative and holds strokes * 1e12 + distance * 1e6: 9,001,500,000,000 is
    // 9e12 + 1500 * 1e6, so 9 strokes and 1500.
    EXPECT_EQ(unpackWeekly(-9'001'500'000'000), std::pair(9., 1500.));
    EXPECT_EQ(unpackWeekly(-(4e12 + 12.5e6)), std::pair(4., 12.5));
    const auto unpackBirdie = [](double record) {
        const auto result = BirdieRecord::Unpack(record);
        return std::vector<std::int64_t>{result.holes, result.tries, result.seconds};
    };
    // Holes start at bit 46, above 21 bits for tries and 25 bits for seconds. Both lower parts are
    // stored as their maximum minus the value, so fewer tries or seconds give a larger record. For
    // the same reason a record of 0 reads as the largest tries and seconds, not as zeros.
    EXPECT_THAT(unpackBirdie(3 * 0x1p46 + (0x1FFFFF - 4) * 0x1p25 + (0x1FFFFFF - 90)), ElementsAre(3, 4, 90));
    EXPECT_THAT(unpackBirdie(0), ElementsAre(0, 0x1FFFFF, 0x1FFFFFF));
    const auto unpackConquest = [](double record) {
        const auto result = ConquestRecord::Unpack(record);
        return std::pair(result.holes, result.seconds);
    };
    EXPECT_EQ(unpackConquest(2051.125), std::pair(23l, 8l));
    EXPECT_EQ(unpackConquest(2050.09), std::pair(23l, 99l));  // 9 / 0.09 is 100, but binary rounding makes it less
    // Without a fraction the seconds are 0.
    EXPECT_EQ(unpackConquest(2050), std::pair(23l, 0l));

    // Converting such numbers to integers is undefined in C++, so they have to be caught first.
    // They read as zeros, except that a birdie record reads like 0, with the largest tries and
    // seconds.
    for (const double invalid : {kNone, double(INFINITY), -double(INFINITY), 1e300, -1e300}) {
        EXPECT_EQ(unpackWeekly(invalid), std::pair(0., 0.));
        EXPECT_EQ(unpackBirdie(invalid), unpackBirdie(0));
        EXPECT_EQ(unpackConquest(invalid), std::pair(0l, 0l));
    }

    // Pack has to be the inverse of Unpack for each kind of record.
    EXPECT_EQ(unpackWeekly(WeeklyRecord{71, 1234.5}.Pack()), std::pair(71., 1234.5));
    EXPECT_THAT(unpackBirdie(BirdieRecord{5, 12, 86400}.Pack()), ElementsAre(5, 12, 86400));
    EXPECT_EQ(unpackConquest(ConquestRecord{23, 8}.Pack()), std::pair(23l, 8l));
}

TEST(HoleReport, StrokesAfterHolingOutDoNotCount) {
    const struct {
        std::vector<int> grounds;
        int count;
        bool isHoledOut;
        // Counting stops at the first 99, so {2, 99, 1} has 2 strokes and the 1 after it is the
        // playoff stroke. The lie is searched from the end over all strokes and skips 4 and -99:
        // {1, 4, -99} gives 1, and {4} alone gives none.
        int playoff, lie;
    } rows[] = {
        {{}, 0, false, -1, -1},     {{1, 4, -99}, 3, false, -1, 1}, {{4}, 1, false, -1, -1},
        {{2, 99}, 2, true, -1, 99}, {{2, 99, 1}, 2, true, 1, 1},
    };
    for (const auto& row : rows) {
        const auto report = ReportOfGrounds(row.grounds);
        const auto text = testing::PrintToString(row.grounds);
        EXPECT_EQ(HoleReport::CountStrokes(report.strikes()), row.count) << text;
        EXPECT_EQ(HoleReport::HasHoledOut(report.strikes()), row.isHoledOut) << text;
        EXPECT_EQ(GroundOf(HoleReport::PlayoffStroke(report)), row.playoff) << text;
        EXPECT_EQ(GroundOf(HoleReport::LastStrokeWithPlayableLie(report.strikes())), row.lie) << text;
    }
    // A playoff stroke stored in its own field wins over one that follows the 99, hence 2 and not
    // 1.
    EXPECT_EQ(GroundOf(HoleReport::PlayoffStroke(ParseReport("strikes { m: 99 } strikes { m: 1 } playoff { m: 2 }"))),
              2);
}

TEST(HoleReport, StrokesAreReturnedOnceTheyHaveEnded) {
    const auto endTimesAfter = [](const std::string& text, std::int64_t elapsed) {
        std::vector<std::int64_t> ends;
        for (const auto& strike : HoleReport::EndedStrokes(ParseReport(text), elapsed)) ends.push_back(strike.ee());
        return ends;
    };
    const std::string twoStrokes = "strikes { ee: 5000 } strikes { ee: 9000 } ";
    EXPECT_THAT(endTimesAfter(twoStrokes, 4999), ElementsAre());
    EXPECT_THAT(endTimesAfter(twoStrokes, 6000), ElementsAre(5000));
    // A stroke is included as soon as the elapsed time equals its ee, and the playoff stroke comes
    // after the others.
    EXPECT_THAT(endTimesAfter(twoStrokes + "playoff { ee: 12000 }", 12000), ElementsAre(5000, 9000, 12000));
    EXPECT_THAT(endTimesAfter(twoStrokes + "playoff { ee: 9000 }", 9000),
                ElementsAre(5000, 9000));  // the report has this stroke twice
}
