/*
 * Derives facts about a hole from the ground type and end time of its strokes. The first stroke in
 * the hole splits the list: CountStrokes turns its position into a count, and PlayoffStroke uses
 * that count as the index of the stroke that follows. Returned pointers refer into the caller's
 * message, while EndedStrokes returns copies.
 */
#include "protocol/HoleReport.h"

#include <algorithm>
#include <ranges>

#include "data/conf/ConfPvpEnums.h"

namespace {
bool InHole(const proto::StrikeData& strike) { return strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE); }
bool IsPlayable(const proto::StrikeData& strike) {
    return strike.m() != static_cast<int>(ConfPvpGroundTypeEnum::WATER) &&
           strike.m() != static_cast<int>(ConfPvpGroundTypeEnum::OUT_OF_BOUNDS);
}
}  // namespace

int HoleReport::CountStrokes(const Strikes& strikes) {
    const auto holed = std::ranges::find_if(strikes, InHole);
    // A ball holed at index 2 gives 2 + 1 = 3; if none is holed, the distance is the whole size
    // and nothing is added.
    return static_cast<int>(holed - strikes.begin()) + (holed != strikes.end());
}

bool HoleReport::HasHoledOut(const Strikes& strikes) { return std::ranges::any_of(strikes, InHole); }

const proto::StrikeData* HoleReport::PlayoffStroke(const proto::ReportData& report) {
    if (report.has_playoff()) return &report.playoff();
    const int count = CountStrokes(report.strikes());
    return HasHoledOut(report.strikes()) && count < report.strikes_size() ? &report.strikes(count) : nullptr;
}

const proto::StrikeData* HoleReport::LastStrokeWithPlayableLie(const Strikes& strikes) {
    for (int i = strikes.size(); i-- > 0;) {
        if (IsPlayable(strikes[i])) return &strikes[i];
    }
    return nullptr;
}

HoleReport::Strikes HoleReport::EndedStrokes(const proto::ReportData& report, std::int64_t millisecondsSinceStart) {
    Strikes endedStrokes;
    for (const auto& strike : report.strikes()) {
        if (strike.ee() <= millisecondsSinceStart) *endedStrokes.Add() = strike;
    }
    const auto& playoff = report.playoff();
    const auto equal = [&](const auto& strike) { return AreEqual(strike, playoff); };
    // The play-off's stroke may already be among the strikes, so it is added only if no equal one
    // is there.
    if (report.has_playoff() && playoff.ee() <= millisecondsSinceStart && std::ranges::none_of(endedStrokes, equal))
        *endedStrokes.Add() = playoff;
    return endedStrokes;
}
