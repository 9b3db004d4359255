/*
 * Works out how hops at the rim lengthen a putt's playback and lift the ball, leaving the samples
 * as they are.
 */
#include "league/green/GreenShot.h"

#include <algorithm>

double GreenShot::PlaybackDuration(double bounceSeconds) const {
    return RimBounceTimes.empty() ? Duration()
                                  : std::max(Duration(), RimBounceTimes.back() + std::max(0.0, bounceSeconds));
}

double GreenShot::GetRimBounceHeight(double time, double height, double seconds) const {
    if (seconds <= 0 || height <= 0 || InHole) return 0;
    double highest = 0;
    for (const double bounce : RimBounceTimes) {
        const double fraction = (time - bounce) / seconds;
        // A parabola: 0 at both ends of the hop, and 4 * 0.5 * 0.5 = 1 times `height` halfway.
        if (fraction > 0 && fraction < 1) highest = std::max(highest, 4 * fraction * (1 - fraction) * height);
    }
    return highest;
}
