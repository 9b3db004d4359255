// The one number of a board's row (RankData.record) and what is packed into it; a better result is the greater number.
// A number that is none, or too large to be counted, reads as 0.
#pragma once

#include <cstdint>

struct WeeklyRecord {
    std::int64_t strokes = 0;
    double distance = 0;  // from ball to pin, summed: what the points are made of
    static WeeklyRecord Read(double record);
    double Pack() const;
};

struct BirdieRecord {
    std::int64_t holes = 0;
    int tries = 0, seconds = 0;
    static BirdieRecord Read(double record);
    double Pack() const;
};

struct ConquestRecord {
    std::int64_t holes = 0;  // passed on all courses, 18 to a course
    std::int64_t seconds = 0;
    static ConquestRecord Read(double record);
    double Pack() const;
};
