// Plays one hole with one ball.
#pragma once

#include <string>
#include <vector>

#include "league/ball/AutoGolfer.h"
#include "league/ball/CourseMaps.h"

// A hole's data from the tables.
struct HoleData {
    std::string map;
    int par = 0, yards = 0, gaugeTime = 0;
    int star = 1;        // number of stars that players' clubs usually have at this hole
    std::string target;  // the target of a conquest hole
};
// The holes of head-to-head matches, weekly rounds and conquest courses in the order of the tables, each map only once.
std::vector<HoleData> LeagueHoles();

// Random wind for a trial: any direction, up to 6 m/s.
Wind RandomWind(RandomSource& weather);

class HolePlay {
public:
    HolePlay(const GolfBallistics::MapInfo& map, const HoleData& card, const Wind& wind, std::uint64_t seed);

    const StrokeEnd& Play(const Swing& swing);
    // Plays the golfer's next stroke. Returns null when the ball is in or the hole has been given up.
    const StrokeEnd* Play(AutoGolfer& golfer);

    const Lie& Now() const { return lie_; }
    const std::vector<Lie>& Ends() const { return ends_; }  // where each stroke ended
    int Strokes() const { return static_cast<int>(ends_.size()); }
    bool In() const { return lie_.ground == ConfPvpGroundTypeEnum::HOLE; }
    bool Over() const { return In() || Strokes() >= card_.par + ConfPvpConst::MAX_OVER_PAR_STROKES; }
    const Stroke& Last() const { return stroke_; }

private:
    const HoleData card_;
    const Wind wind_;
    Stroke stroke_;
    Lie lie_;
    std::vector<Lie> ends_;
    RandomSource chance_;
};
