// The lines on the big map that show the ways of the player's ball: one over the hole, one of the playoff.
//     const BigMapLinePathData data = BuildBigMapLinePathData(map, strikes, true);
//     for (const LineStep& step : DrawingOf(data)) ... in step.seconds, with `part` from 0 to 1:
//         show(PartOfLine(data.LatestPath(), step, part));
#pragma once

#include <vector>

#include "engine/base/Types.h"
#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"

// On the picture of a hole, whose middle is (0, 0).
Vec2 MapPosToLocalPosition(const GolfBallistics::MapInfo& map, Vector2Double place);
Vec2 StrikePosToLocalPosition(const GolfBallistics::MapInfo& map, int x, int y);

// What stands where a stroke ended; one that was never made leaves nothing.
enum class BigMapMark { None, Tee, Cross };
BigMapMark GetBigMapMark(const proto::StrikeData& strike);

struct BigMapLinePathData {
    std::vector<Vec2> NormalPath, ExtraPath;  // in metres
    bool HasLatestStrike = false;             // it added points
    bool LatestStrikeIsExtra = false;
    std::size_t LatestStrikeStartCount = 0;      // points before it
    std::size_t LatestStrikeFlightEndCount = 0;  // ... and with its flight, without its roll

    const std::vector<Vec2>& LatestPath() const { return LatestStrikeIsExtra ? ExtraPath : NormalPath; }
};
// A stroke into water or beyond the posts is seen while it lands, and never again.
BigMapLinePathData BuildBigMapLinePathData(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes,
                                           bool includeLatestFailedStrike);

// How the latest stroke grows: first its flight, then its roll.
struct LineStep {
    std::size_t start, end;  // counts of points
    float seconds;
};
std::vector<LineStep> DrawingOf(const BigMapLinePathData& data);
// The points up to the step's start, and that part of the way to its end.
std::vector<Vec2> PartOfLine(const std::vector<Vec2>& line, const LineStep& step, float part);
