// What a player's strokes on a hole tell. The first stroke that ends in the hole is the last one that counts; one after
// it was made in the playoff.
#pragma once

#include "protocol/Messages.h"

namespace Reports {
using Strikes = google::protobuf::RepeatedPtrField<proto::StrikeData>;

int Count(const Strikes& strikes);
bool HasHole(const Strikes& strikes);
// The stroke of the playoff, or null.
const proto::StrikeData* Playoff(const proto::ReportData& report);
// The last stroke that left the ball where it can be played from, or null: then it lies on the tee.
const proto::StrikeData* Lie(const Strikes& strikes);
// The strokes that have been played this many milliseconds after the start, the playoff's last.
Strikes Due(const proto::ReportData& report, std::int64_t elapsed);
}  // namespace Reports
