// Players and course designers speak of yards, the ball model of metres.
#pragma once

constexpr double kYardsPerMeter = double{1.0936133f};
constexpr double MetersToYards(double meters) { return meters * kYardsPerMeter; }
constexpr double YardsToMeters(double yards) { return yards / kYardsPerMeter; }
