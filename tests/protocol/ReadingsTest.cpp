// The packed results on leaderboards, and the strokes in the report of a hole.
#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include <cmath>

#include "protocol/RankRecords.h"
#include "protocol/Reports.h"

using testing::ElementsAre;

namespace {
constexpr double kNone = NAN;

// A text that does not parse fails the test and is shown, but whatever was read is still returned.
proto::ReportData Report(const std::string& text) {
    proto::ReportData report;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &report)) << text;
    return report;
}
// Returns a report whose strokes ended on these grounds.
proto::ReportData Grounds(const std::vector<int>& grounds) {
    proto::ReportData report;
    for (const int ground : grounds) report.add_strikes()->set_m(ground);
    return report;
}
// -1 stands for no stroke, so the table below can hold a missing stroke as a plain number.
int Ground(const proto::StrikeData* strike) { return strike ? strike->m() : -1; }
}  // namespace

TEST(RankRecords, PackedResultsAreReadBack) {
    const auto weekly = [](double record) {
        const auto read = WeeklyRecord::Read(record);
        return std::pair(static_cast<double>(read.strokes), read.distance);
    };
    // A stroke counts 1e12 and a unit of distance 1e6, and the sum is negated: 9e12 + 1500e6.
    // Fewer strokes, and then a shorter distance, give the higher number.
    EXPECT_EQ(weekly(-9'001'500'000'000), std::pair(9., 1500.));
    EXPECT_EQ(weekly(-(4e12 + 12.5e6)), std::pair(4., 12.5));
    const auto birdie = [](double record) {
        const auto read = BirdieRecord::Read(record);
        return std::vector<std::int64_t>{read.holes, read.tries, read.seconds};
    };
    // Holes start at bit 46, tries fill the 21 bits below them and seconds the last 25. Both are
    // stored as their maximum minus the value, so fewer rank higher, and a record of 0 reads as
    // the two maxima.
    EXPECT_THAT(birdie(3 * 0x1p46 + (0x1FFFFF - 4) * 0x1p25 + (0x1FFFFFF - 90)), ElementsAre(3, 4, 90));
    EXPECT_THAT(birdie(0), ElementsAre(0, 0x1FFFFF, 0x1FFFFFF));
    const auto conquest = [](double record) {
        const auto read = ConquestRecord::Read(record);
        return std::pair(read.holes, read.seconds);
    };
    // Here 23 holes are worth 2050 and the rest is 9 divided by the seconds: 9 / 1.125 is 8. No
    // rest reads as 0 seconds.
    EXPECT_EQ(conquest(2051.125), std::pair(23l, 8l));
    EXPECT_EQ(conquest(2050.09), std::pair(23l, 99l));  // 9 / 0.09 is 100, but binary rounding makes it less
    EXPECT_EQ(conquest(2050), std::pair(23l, 0l));

    // Casting such doubles to an integer is undefined in C++. They must read like an empty record,
    // which for birdies is the reading of 0, not three zeros.
    for (const double odd : {kNone, double(INFINITY), -double(INFINITY), 1e300, -1e300}) {
        EXPECT_EQ(weekly(odd), std::pair(0., 0.));
        EXPECT_EQ(birdie(odd), birdie(0));
        EXPECT_EQ(conquest(odd), std::pair(0l, 0l));
    }

    EXPECT_EQ(weekly(WeeklyRecord{71, 1234.5}.Pack()), std::pair(71., 1234.5));
    EXPECT_THAT(birdie(BirdieRecord{5, 12, 86400}.Pack()), ElementsAre(5, 12, 86400));
    EXPECT_EQ(conquest(ConquestRecord{23, 8}.Pack()), std::pair(23l, 8l));
}

// Ground 99 is the hole: {2, 99, 1} counts two strokes, and the 1 is the playoff. For the lie, the
// last stroke on a playable ground is taken: {1, 4, -99} gives 1, {4} gives none.
TEST(Reports, StrokesAfterHolingOutDoNotCount) {
    const struct {
        std::vector<int> grounds;
        int count;
        bool hole;
        int playoff, lie;
    } rows[] = {
        {{}, 0, false, -1, -1},     {{1, 4, -99}, 3, false, -1, 1}, {{4}, 1, false, -1, -1},
        {{2, 99}, 2, true, -1, 99}, {{2, 99, 1}, 2, true, 1, 1},
    };
    for (const auto& row : rows) {
        const auto report = Grounds(row.grounds);
        const auto text = testing::PrintToString(row.grounds);
        EXPECT_EQ(Reports::Count(report.strikes()), row.count) << text;
        EXPECT_EQ(Reports::HasHoledOut(report.strikes()), row.hole) << text;
        EXPECT_EQ(Ground(Reports::Playoff(report)), row.playoff) << text;
        EXPECT_EQ(Ground(Reports::LastStrokeWithPlayableLie(report.strikes())), row.lie) << text;
    }
    // The 1 after the hole would be the playoff, but the report's own playoff field goes first.
    EXPECT_EQ(Ground(Reports::Playoff(Report("strikes { m: 99 } strikes { m: 1 } playoff { m: 2 }"))), 2);
}

TEST(Reports, StrokesAreReturnedOnceTheyHaveEnded) {
    const auto seen = [](const std::string& text, std::int64_t elapsed) {
        std::vector<std::int64_t> ends;
        for (const auto& strike : Reports::EndedStrokes(Report(text), elapsed)) ends.push_back(strike.ee());
        return ends;
    };
    const std::string two = "strikes { ee: 5000 } strikes { ee: 9000 } ";
    EXPECT_THAT(seen(two, 4999), ElementsAre());
    EXPECT_THAT(seen(two, 6000), ElementsAre(5000));
    // An end equal to the elapsed time counts as ended, and the playoff comes after the strikes.
    EXPECT_THAT(seen(two + "playoff { ee: 12000 }", 12000), ElementsAre(5000, 9000, 12000));
    EXPECT_THAT(seen(two + "playoff { ee: 9000 }", 9000), ElementsAre(5000, 9000));  // the report has this stroke twice
}
