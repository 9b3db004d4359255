// Each row of a board holds its result as one number (RankData.record). These types pack results into such numbers,
// better ones into greater numbers, and read them. Infinity, NaN and numbers that are too large count as 0.
#pragma once

#include <cstdint>

struct WeeklyRecord {
    std::int64_t strokes = 0;
    double distance = 0;  // from ball to pin, summed, in thousandths of a point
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
    std::int64_t holes = 0;  // passed, on all courses together
    std::int64_t seconds = 0;
    static ConquestRecord Read(double record);
    double Pack() const;
};
