// Plays a hole by commands, one per line. "<power> <aim>" plays a stroke, with the power in percent and the aim in
// degrees to the right of the hole. After "golfer 50", a computer golfer of skill 50 finishes the hole.
#pragma once

#include <istream>

#include "data/conf/BalanceBands.h"
#include "league/console/HolePlay.h"

// For example, "par 4, 382 yards".
std::string DescribeHole(const HoleData& hole);

struct HoleConsoleSettings {
    int star = 1;
    Wind wind;
    std::uint64_t seed = 1;
};

// The path of a stroke, for a picture of the hole as it was played.
struct StrokeTrack {
    std::vector<GolfBallistics::State> flight, roll;
    Vector2Double restPosition;
};

class HoleConsole {
public:
    HoleConsole(const MapInfo& map, const HoleData& hole, const HoleConsoleSettings& settings, LinePrinter printLine);

    // Stops at the first invalid line, prints what is wrong with it and returns false.
    bool Run(std::istream& input);
    const std::vector<StrokeTrack>& Tracks() const { return tracks_; }

private:
    std::string RunCommand(const std::string& line);  // returns an error message, empty if there is none
    void PlayAndPrintStroke(const Swing& swing);

    const MapInfo& map_;
    const HoleData hole_;
    const HoleConsoleSettings settings_;
    const LinePrinter printLine_;
    HolePlay play_;
    std::vector<StrokeTrack> tracks_;
};
