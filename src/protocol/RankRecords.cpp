#include "protocol/RankRecords.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double kWeekly = 1e12;   // a stroke outweighs every distance
constexpr double kDistance = 1e6;  // for each thousandth of a point
constexpr int kHoles = 18;
// The highest tries and seconds that fit. Fewer are better, so the packed number holds the difference to these.
constexpr std::int64_t kTries = 0x1FFFFF, kSeconds = 0x1FFFFFF;
constexpr int kTriesAt = 25, kHolesAt = 46;

double Sound(double record) { return std::isfinite(record) && std::abs(record) < 0x1p63 ? record : 0; }
// Cut toward zero.
std::int64_t Whole(double number) { return static_cast<std::int64_t>(Sound(number)); }
}  // namespace

WeeklyRecord WeeklyRecord::Read(double record) {
    record = Sound(record);
    return {Whole(-record / kWeekly), std::fmod(-record, kWeekly) / kDistance};
}
double WeeklyRecord::Pack() const { return -(static_cast<double>(strokes) * kWeekly + distance * kDistance); }

BirdieRecord BirdieRecord::Read(double record) {
    const auto bits = static_cast<std::uint64_t>(Whole(record));
    return {static_cast<std::int64_t>(bits >> kHolesAt), static_cast<int>(~(bits >> kTriesAt) & kTries),
            static_cast<int>(~bits & kSeconds)};
}
double BirdieRecord::Pack() const {
    return static_cast<double>(holes << kHolesAt | (kTries - std::min<std::int64_t>(tries, kTries)) << kTriesAt |
                               (kSeconds - std::min<std::int64_t>(seconds, kSeconds)));
}

ConquestRecord ConquestRecord::Read(double record) {
    record = Sound(record);
    const double rest = std::fmod(record, 10);
    return {std::max<std::int64_t>(0, Whole(record / 10) % 100 + kHoles * (Whole(record / 1000) - 1)),
            rest > 0 ? Whole(9 / rest) : 0};
}
double ConquestRecord::Pack() const {
    const std::int64_t course = holes / kHoles + 1, hole = holes % kHoles;
    // Without the 0.5, rounding would make every other number read one second short.
    return static_cast<double>(1000 * course + 10 * hole) +
           9 / (static_cast<double>(std::max<std::int64_t>(1, seconds)) + 0.5);
}
