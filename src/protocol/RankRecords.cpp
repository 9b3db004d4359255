#include "protocol/RankRecords.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double kStrokeFactor = 1e12;  // one stroke counts more than any distance
constexpr double kDistanceFactor = 1e6;
constexpr int kHolesPerCourse = 18;
// The highest tries and seconds that fit. Fewer are better, so the packed number holds these limits minus the result.
constexpr std::int64_t kMaxTries = 0x1FFFFF, kMaxSeconds = 0x1FFFFFF;
constexpr int kTriesShift = 25, kHolesShift = 46;

double FiniteOrZero(double record) { return std::isfinite(record) && std::abs(record) < 0x1p63 ? record : 0; }
// Drops the decimals.
std::int64_t Truncate(double number) { return static_cast<std::int64_t>(FiniteOrZero(number)); }
}  // namespace

WeeklyRecord WeeklyRecord::Unpack(double record) {
    record = FiniteOrZero(record);
    return {Truncate(-record / kStrokeFactor), std::fmod(-record, kStrokeFactor) / kDistanceFactor};
}
double WeeklyRecord::Pack() const {
    return -(static_cast<double>(strokes) * kStrokeFactor + distance * kDistanceFactor);
}

BirdieRecord BirdieRecord::Unpack(double record) {
    const auto bits = static_cast<std::uint64_t>(Truncate(record));
    return {static_cast<std::int64_t>(bits >> kHolesShift), static_cast<int>(~(bits >> kTriesShift) & kMaxTries),
            static_cast<int>(~bits & kMaxSeconds)};
}
double BirdieRecord::Pack() const {
    return static_cast<double>(holes << kHolesShift |
                               (kMaxTries - std::min<std::int64_t>(tries, kMaxTries)) << kTriesShift |
                               (kMaxSeconds - std::min<std::int64_t>(seconds, kMaxSeconds)));
}

ConquestRecord ConquestRecord::Unpack(double record) {
    record = FiniteOrZero(record);
    const double fraction = std::fmod(record, 10);
    return {std::max<std::int64_t>(0, Truncate(record / 10) % 100 + kHolesPerCourse * (Truncate(record / 1000) - 1)),
            fraction > 0 ? Truncate(9 / fraction) : 0};
}
double ConquestRecord::Pack() const {
    const std::int64_t course = holes / kHolesPerCourse + 1, hole = holes % kHolesPerCourse;
    // Without the 0.5, rounding errors would often make Unpack return one second too few.
    return static_cast<double>(1000 * course + 10 * hole) +
           9 / (static_cast<double>(std::max<std::int64_t>(1, seconds)) + 0.5);
}
