// A hole played by text: one stroke a line, "power aim" in percent and degrees from the line to the hole, or "golfer
// 50", who plays on from there.
#pragma once

#include <istream>
#include <optional>

#include "data/conf/Bands.h"
#include "league/console/HolePlay.h"

// "par 4, 382 yards"
std::string Describe(const HoleCard& hole);

struct HoleSetting {
    int star = 1;
    Wind wind;
    std::uint64_t seed = 1;
};

// What a picture of the play wants of each stroke.
struct StrokeTrack {
    std::vector<GolfBallistics::State> flight, roll;
    Vector2Double rest;
};

class HoleConsole {
public:
    HoleConsole(const GolfBallistics::MapInfo& map, const HoleCard& hole, const HoleSetting& setting, SayLine say);

    // False, after a line that says why, when one of them makes no sense.
    bool Run(std::istream& lines);
    const std::vector<StrokeTrack>& Tracks() const { return tracks_; }

private:
    std::string Obey(const std::string& line);  // what is wrong with it
    void Strike(const Swing& swing);

    const GolfBallistics::MapInfo& map_;
    const HoleCard hole_;
    const HoleSetting setting_;
    const SayLine say_;
    HolePlay play_;
    std::vector<StrokeTrack> tracks_;
};
