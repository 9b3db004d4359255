// Plays a hole from lines of text. Each line is a stroke, "power aim" in percent and in degrees to the right of the
// hole, or "golfer 50": then a computer golfer of skill 50 finishes the hole.
#pragma once

#include <istream>

#include "data/conf/Bands.h"
#include "league/console/HolePlay.h"

// "par 4, 382 yards"
std::string Describe(const HoleCard& hole);

struct HoleSetting {
    int star = 1;
    Wind wind;
    std::uint64_t seed = 1;
};

// The path of a stroke, for a picture of the play.
struct StrokeTrack {
    std::vector<GolfBallistics::State> flight, roll;
    Vector2Double rest;
};

class HoleConsole {
public:
    HoleConsole(const GolfBallistics::MapInfo& map, const HoleCard& hole, const HoleSetting& setting, SayLine say);

    // Stops at the first invalid line, says what is wrong with it and returns false.
    bool Run(std::istream& lines);
    const std::vector<StrokeTrack>& Tracks() const { return tracks_; }

private:
    std::string Obey(const std::string& line);  // returns what is wrong with it, or an empty text
    void Strike(const Swing& swing);

    const GolfBallistics::MapInfo& map_;
    const HoleCard hole_;
    const HoleSetting setting_;
    const SayLine say_;
    HolePlay play_;
    std::vector<StrokeTrack> tracks_;
};
