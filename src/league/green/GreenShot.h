// The path of a putt, predicted or played: where the ball is at which time.
#pragma once

#include <limits>
#include <vector>

#include "engine/base/Types.h"

struct GreenShot {
    struct Sample {
        Vec2 Position;  // metres on the course map
        double Time = 0, Speed = 0;
    };
    std::vector<Sample> Samples;  // the first one is the start, at time 0
    std::vector<double> RimBounceTimes;
    bool InHole = false;           // the ball drops into the hole at the last sample
    bool OutsideGreen = false;     // the ball leaves the green; the last sample is on its edge
    bool PassedTooFast = false;    // the ball crosses the cup without dropping
    bool CenteredCapture = false;  // the ball rolls exactly to the middle of the hole
    // Metres between the path and the middle of the hole; infinity when this was not computed.
    float CenterMissDistance = std::numeric_limits<float>::infinity();

    double Duration() const { return Samples.back().Time; }
    Vec2 End() const { return Samples.back().Position; }
    // A ball that runs over the hole hops at each of RimBounceTimes. The duration includes a hop that ends after the
    // roll. `bounceSeconds` and `seconds`: the duration of a hop; `height`: its maximum.
    double PlaybackDuration(double bounceSeconds) const;
    double GetRimBounceHeight(double time, double height, double seconds) const;
};
