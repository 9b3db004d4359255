/*
 * Turns strokes into lines of points in metres and cuts them for the animation.
 * BuildBigMapLinePathData appends stroke after stroke to one of two lines and notes which points
 * the latest one added. GetDrawingSteps splits that range into flight and roll, and PartOfLine
 * cuts the line within one such step. Both lines begin with a tee, so a line is never empty and
 * each added point has a predecessor.
 */
#include "league/play/PathLines.h"

#include <algorithm>
#include <cmath>

#include "data/conf/ConfPvpEnums.h"

namespace {
constexpr int BigMapLineCurveSegments = 8;
constexpr float kSamePointSquaredMeters = 1e-6f;

float SquaredLength(Vec2 v) { return v.x * v.x + v.y * v.y; }
float Length(Vec2 v) { return std::sqrt(SquaredLength(v)); }
Vec2 ToVec2(Vector2Double position) { return {static_cast<float>(position.x), static_cast<float>(position.y)}; }

bool IsFailedBigMapStrike(const proto::StrikeData& strike) {
    return strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::WATER) ||
           strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::OUT_OF_BOUNDS);
}

// `path` must not be empty. The limit is a squared length, so points within a millimetre of the
// last one are dropped.
void AppendPointIfDifferent(std::vector<Vec2>& path, Vec2 point) {
    if (SquaredLength(point - path.back()) > kSamePointSquaredMeters) path.push_back(point);
}

// The curve passes through every knot. An end knot stands in for its own missing neighbour. The
// first knot isn't appended, so `path` must already end there, and fewer than two knots add
// nothing.
void AppendCatmullRomCurve(std::vector<Vec2>& path, const std::vector<Vec2>& knots) {
    for (std::size_t i = 0; i + 1 < knots.size(); ++i) {
        const Vec2 p0 = knots[i > 0 ? i - 1 : 0], p1 = knots[i], p2 = knots[i + 1];
        const Vec2 p3 = knots[std::min(i + 2, knots.size() - 1)];
        for (int step = 1; step <= BigMapLineCurveSegments; ++step) {
            const float t = static_cast<float>(step) / BigMapLineCurveSegments;
            AppendPointIfDifferent(path, (p1 * 2 + (p2 - p0) * t + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * (t * t) +
                                          (p1 * 3 - p0 - p2 * 3 + p3) * (t * t * t)) *
                                             0.5f);
        }
    }
}

// Appends the flight as a curve and the roll as a straight line. Returns the number of points up to the end of the
// flight.
std::size_t AppendStrikeCurve(std::vector<Vec2>& path, const proto::StrikeData& strike, double pixelPerMeter) {
    // Coordinates come in thousandths of a pixel. At 2 pixels per metre, 3000 becomes 1.5 metres.
    const auto point = [scale = static_cast<float>(pixelPerMeter * 1000)](int x, int y) {
        return Vec2{static_cast<float>(x) / scale, static_cast<float>(y) / scale};
    };
    std::vector<Vec2> knots;
    if (strike.paths_size() > 1) {
        for (const auto& pathPoint : strike.paths()) knots.push_back(point(pathPoint.x(), pathPoint.y()));
    } else {
        // Without a recorded path, the landing and resting points have to do. The flight then has
        // only two knots and comes out straight.
        knots = {path.back(), point(strike.lx(), strike.ly()), point(strike.x(), strike.y())};
    }
    // Must be decided before the start is inserted below, which would turn a path of two points
    // into three and give it a flight.
    const bool hasFlight = knots.size() >= 3;
    // The stroke has to begin exactly where the line ends, or the curve would start with a gap. A
    // start that is nearly the same is replaced, a different one gets the line's end put before
    // it.
    if (SquaredLength(knots.front() - path.back()) < kSamePointSquaredMeters) {
        knots.front() = path.back();
    } else {
        knots.insert(knots.begin(), path.back());
    }
    // The resting point is kept out of the curve, as it would bend the flight towards the roll.
    const Vec2 restPoint = knots.back();
    knots.pop_back();
    if (hasFlight) AppendCatmullRomCurve(path, knots);
    const std::size_t flightEndCount = path.size();
    AppendPointIfDifferent(path, restPoint);
    return flightEndCount;
}
}  // namespace

Vec2 MapPosToLocalPosition(const MapInfo& map, Vector2Double position) {
    // The axes are swapped: the map's y runs to the right on the picture, and its x runs
    // downwards.
    return ToVec2({position.y * map.pixelPerMeter - MapInfo::kPixelsY / 2,
                   MapInfo::kPixelsX / 2 - position.x * map.pixelPerMeter});
}

Vec2 StrikePosToLocalPosition(const MapInfo& map, int x, int y) {
    return MapPosToLocalPosition(map, {x / 1000.0 / map.pixelPerMeter, y / 1000.0 / map.pixelPerMeter});
}

BigMapMark GetBigMapMark(const proto::StrikeData& strike) {
    if (strike.v() == 0) return BigMapMark::None;
    return IsFailedBigMapStrike(strike) ? BigMapMark::Cross : BigMapMark::Tee;
}

BigMapLinePathData BuildBigMapLinePathData(const MapInfo& map, const HoleReport::Strikes& strikes,
                                           bool includeLatestFailedStrike) {
    BigMapLinePathData data{{ToVec2(map.teePos)}, {ToVec2(map.extraTeePos.value_or(map.teePos))}};
    bool isExtra = false;
    for (const auto& strike : strikes) {
        // If the latest turn was missed, no stroke counts as the latest and nothing is animated.
        if (strike.error() == proto::StrikeData::TIMEOUT) continue;
        // Compares addresses, so `strike` must stay a reference; a copy would never match.
        const bool isLatest = &strike == &*strikes.rbegin();
        if (isExtra || !IsFailedBigMapStrike(strike) || (isLatest && includeLatestFailedStrike)) {
            auto& path = isExtra ? data.ExtraPath : data.NormalPath;
            const std::size_t pointsBefore = path.size();
            const std::size_t flightEnd = AppendStrikeCurve(path, strike, map.pixelPerMeter);
            // A stroke that moved the ball less than a millimetre adds no points, so there is
            // nothing to draw step by step.
            if (isLatest && path.size() > pointsBefore) {
                data.HasLatestStrike = true;
                data.LatestStrikeIsExtra = isExtra;
                data.LatestStrikeStartCount = pointsBefore;
                data.LatestStrikeFlightEndCount = flightEnd;
            }
        }
        // Comes after the stroke is appended: the one that holes the ball still belongs to the
        // hole's line, and those after it to the play-off's.
        isExtra = isExtra || strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    }
    return data;
}

std::vector<DrawingStep> GetDrawingSteps(const BigMapLinePathData& data) {
    if (!data.HasLatestStrike) return {};
    const std::size_t start = data.LatestStrikeStartCount, flightEnd = data.LatestStrikeFlightEndCount;
    const std::size_t end = data.LatestPath().size();
    std::vector<DrawingStep> steps;
    if (flightEnd > start) steps.push_back({start, flightEnd, 0.9f});
    // Flight and roll take 1.2 seconds together; a roll without a flight gets all of that time.
    if (end > flightEnd) steps.push_back({flightEnd, end, flightEnd > start ? 0.3f : 1.2f});
    return steps;
}

// The fraction applies to length, not to the number of points, so the line grows at an even speed.
// With segments of 3 and 1 metres and a fraction of 0.5, 2 metres remain, and the line ends two
// thirds along the first segment. `step.start` must be at least 1, because each segment begins at
// the point before.
std::vector<Vec2> PartOfLine(const std::vector<Vec2>& line, const DrawingStep& step, float stepFraction) {
    float remainingLength = 0;
    for (std::size_t i = step.start; i < step.end; ++i) remainingLength += Length(line[i] - line[i - 1]);
    remainingLength *= stepFraction;
    std::vector<Vec2> visibleLine(line.begin(), line.begin() + static_cast<std::ptrdiff_t>(step.start));
    for (std::size_t i = step.start; i < step.end; ++i) {
        const Vec2 segment = line[i] - line[i - 1];
        const float length = Length(segment);
        // As the comparison is strict, a segment of no length never gets to the division.
        if (remainingLength < length) {
            visibleLine.push_back(line[i - 1] + segment * (remainingLength / length));
            break;
        }
        visibleLine.push_back(line[i]);
        remainingLength -= length;
    }
    return visibleLine;
}
