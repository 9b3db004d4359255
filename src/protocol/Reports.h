// Facts about a player's strokes on a hole. The first stroke that ends in the hole is the last one that counts; a
// stroke after it belongs to the play-off.
#pragma once

#include "protocol/Messages.h"

namespace Reports {
using Strikes = google::protobuf::RepeatedPtrField<proto::StrikeData>;

int Count(const Strikes& strikes);
bool HasHole(const Strikes& strikes);
// The stroke of the play-off, or null.
const proto::StrikeData* Playoff(const proto::ReportData& report);
// The last stroke that left the ball where it can be played from, or null: then it lies on the tee.
const proto::StrikeData* Lie(const Strikes& strikes);
// The strokes that are over this many milliseconds after the start. That of the play-off comes last.
Strikes Due(const proto::ReportData& report, std::int64_t elapsed);
}  // namespace Reports
