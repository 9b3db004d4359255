// Plays one hole with one ball.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/conf/ConfPvpEnums.h"
#include "league/ball/AutoGolfer.h"
#include "league/ball/CourseMaps.h"

// What the tables say about a hole, whatever kind of game is played on it.
struct HoleData {
    std::string map;
    int par = 0, yards = 0, gaugeTime = 0;
    int star = 1;              // number of stars that players' clubs usually have at this hole
    std::string target;        // the target of a conquest hole
    std::optional<Wind> wind;  // the constant wind of a conquest course
};
// The holes of head-to-head matches, weekly rounds and conquest courses in the order of the tables, each map only once.
std::vector<HoleData> LeagueHoles();

// Random wind for a trial: any direction, up to 6 m/s.
Wind RandomWind(RandomSource& random);

class HolePlay {
public:
    HolePlay(const MapInfo& map, const HoleData& hole, const Wind& wind, std::uint64_t seed);

    const StrokeResult& PlayStroke(const Swing& swing);
    // Plays the golfer's next stroke. Returns null when the ball is in or the hole has been given up.
    const StrokeResult* PlayStroke(AutoGolfer& golfer);

    const Lie& CurrentLie() const { return lie_; }
    const std::vector<Lie>& LiesAfterStrokes() const { return liesAfterStrokes_; }  // where each stroke ended
    int StrokeCount() const { return static_cast<int>(liesAfterStrokes_.size()); }
    bool IsHoledOut() const { return lie_.ground == ConfPvpGroundTypeEnum::HOLE; }
    bool IsOver() const { return IsHoledOut() || StrokeCount() >= hole_.par + ConfPvpConst::MAX_OVER_PAR_STROKES; }
    const Stroke& LastStroke() const { return stroke_; }

private:
    const HoleData hole_;
    const Wind wind_;
    Stroke stroke_;
    Lie lie_;
    std::vector<Lie> liesAfterStrokes_;
    RandomSource random_;
};
