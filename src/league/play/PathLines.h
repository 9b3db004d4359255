// What the big map shows of the strokes: a mark where each one ended, and the path of the player's ball as two lines,
// one for the hole and one for the play-off.
//     const BigMapLinePathData data = BuildBigMapLinePathData(map, strikes, true);
//     for (const DrawingStep& step : GetDrawingSteps(data)) ... in step.seconds, with `stepFraction` from 0 to 1:
//         show(PartOfLine(data.LatestPath(), step, stepFraction));
#pragma once

#include <vector>

#include "engine/base/Types.h"
#include "league/ball/MapInfo.h"
#include "protocol/HoleReport.h"

// These convert to positions on the hole's picture, in pixels from its middle.
Vec2 MapPosToLocalPosition(const MapInfo& map, Vector2Double position);
Vec2 StrikePosToLocalPosition(const MapInfo& map, int x, int y);

// The mark where a stroke ended. A stroke that was never made leaves none.
enum class BigMapMark { None, Tee, Cross };
BigMapMark GetBigMapMark(const proto::StrikeData& strike);

struct BigMapLinePathData {
    std::vector<Vec2> NormalPath, ExtraPath;  // in metres
    bool HasLatestStrike = false;             // the latest stroke has added points
    bool LatestStrikeIsExtra = false;
    std::size_t LatestStrikeStartCount = 0;      // number of points before the latest stroke
    std::size_t LatestStrikeFlightEndCount = 0;  // points up to the end of its flight

    const std::vector<Vec2>& LatestPath() const { return LatestStrikeIsExtra ? ExtraPath : NormalPath; }
};
// Builds the lines without missed turns, and without strokes into water or out of bounds unless they belong to the
// play-off. With `includeLatestFailedStrike` the latest stroke is included in any case, to show it while it lands.
BigMapLinePathData BuildBigMapLinePathData(const MapInfo& map, const HoleReport::Strikes& strikes,
                                           bool includeLatestFailedStrike);

// A step in drawing the latest stroke: first its flight, then its roll.
struct DrawingStep {
    std::size_t start, end;  // numbers of points in the line before and after this step
    float seconds;
};
std::vector<DrawingStep> GetDrawingSteps(const BigMapLinePathData& data);
// The line during the animation: up to the start of `step`, plus this part (0 to 1) of the way to the end of the step.
std::vector<Vec2> PartOfLine(const std::vector<Vec2>& line, const DrawingStep& step, float stepFraction);
