// One ball on its way through one hole.
#pragma once

#include <string>
#include <vector>

#include "league/ball/AutoGolfer.h"
#include "league/ball/CourseMaps.h"

// What the tables say of a hole.
struct HoleCard {
    std::string map;
    int par = 0, yards = 0, gaugeTime = 0;
    int star = 1;      // of the clubs that golfers have when they come there
    std::string pass;  // the target of a conquest hole
};
// Every map that a hole plays on, in the order of the tables.
std::vector<HoleCard> LeagueHoles();

// The weather of a trial: from any side, up to 6 m/s.
Wind AnyWind(RandomSource& weather);

class HolePlay {
public:
    HolePlay(const GolfBallistics::MapInfo& map, const HoleCard& card, const Wind& wind, std::uint64_t seed);

    const StrokeEnd& Play(const Swing& swing);
    // Until the ball is in, or the hole is given up; null then.
    const StrokeEnd* Play(AutoGolfer& golfer);

    const Lie& Now() const { return lie_; }
    const std::vector<Lie>& Ends() const { return ends_; }  // of all strokes
    int Strokes() const { return static_cast<int>(ends_.size()); }
    bool In() const { return lie_.ground == ConfPvpGroundTypeEnum::HOLE; }
    bool Over() const { return In() || Strokes() >= card_.par + ConfPvpConst::MAX_OVER_PAR_STROKES; }
    const Stroke& Last() const { return stroke_; }

private:
    const HoleCard card_;
    const Wind wind_;
    Stroke stroke_;
    Lie lie_;
    std::vector<Lie> ends_;
    RandomSource chance_;
};
