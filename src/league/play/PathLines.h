// The big map's marks where strokes ended, and its lines that show the path of the player's ball: one for the hole, one
// for the play-off.
//     const BigMapLinePathData data = BuildBigMapLinePathData(map, strikes, true);
//     for (const LineStep& step : DrawingOf(data)) ... in step.seconds, with `part` from 0 to 1:
//         show(PartOfLine(data.LatestPath(), step, part));
#pragma once

#include <vector>

#include "engine/base/Types.h"
#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"

// Convert to places on the hole's picture, in pixels from its middle.
Vec2 MapPosToLocalPosition(const GolfBallistics::MapInfo& map, Vector2Double place);
Vec2 StrikePosToLocalPosition(const GolfBallistics::MapInfo& map, int x, int y);

// The mark where a stroke ended. A stroke that was never made leaves none.
enum class BigMapMark { None, Tee, Cross };
BigMapMark GetBigMapMark(const proto::StrikeData& strike);

struct BigMapLinePathData {
    std::vector<Vec2> NormalPath, ExtraPath;  // in metres
    bool HasLatestStrike = false;             // the latest stroke has added points
    bool LatestStrikeIsExtra = false;
    std::size_t LatestStrikeStartCount = 0;      // points before it
    std::size_t LatestStrikeFlightEndCount = 0;  // points up to the end of its flight

    const std::vector<Vec2>& LatestPath() const { return LatestStrikeIsExtra ? ExtraPath : NormalPath; }
};
// Missed turns are left out, as are strokes into water or out of bounds, unless they belong to the play-off.
// `includeLatestFailedStrike` shows the latest stroke all the same, while it lands.
BigMapLinePathData BuildBigMapLinePathData(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes,
                                           bool includeLatestFailedStrike);

// A step in drawing the latest stroke: first its flight, then its roll.
struct LineStep {
    std::size_t start, end;  // counts of points
    float seconds;
};
std::vector<LineStep> DrawingOf(const BigMapLinePathData& data);
// The line up to the step's start, and this part (0 to 1) of the way from there to the step's end.
std::vector<Vec2> PartOfLine(const std::vector<Vec2>& line, const LineStep& step, float part);
