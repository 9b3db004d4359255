// Facts about a player's strokes on a hole. The first stroke that ends in the hole is the last one that counts; a
// stroke after it belongs to the play-off.
#pragma once

#include "protocol/Messages.h"

namespace HoleReport {
using Strikes = google::protobuf::RepeatedPtrField<proto::StrikeData>;

int CountStrokes(const Strikes& strikes);
bool HasHoledOut(const Strikes& strikes);
// Returns the stroke of the play-off, or null.
const proto::StrikeData* PlayoffStroke(const proto::ReportData& report);
// Returns the last stroke after which the ball lay where it can be played from, or null if it still lies on the tee.
const proto::StrikeData* LastStrokeWithPlayableLie(const Strikes& strikes);
// Returns the strokes that had ended by then. The play-off's stroke comes last.
Strikes EndedStrokes(const proto::ReportData& report, std::int64_t millisecondsSinceStart);
}  // namespace HoleReport
