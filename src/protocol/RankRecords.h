// Each row of a leaderboard holds its result as one number (RankData.record). These types convert results to such
// numbers and back; a better result gives a greater number. Infinity, NaN and numbers that are too large count as 0.
#pragma once

#include <cstdint>

struct WeeklyRecord {
    std::int64_t strokes = 0;
    double distance = 0;  // sum of the distances from ball to pin, in ten-thousandths of a metre
    static WeeklyRecord Unpack(double record);
    double Pack() const;
};

struct BirdieRecord {
    std::int64_t holes = 0;
    int tries = 0, seconds = 0;
    static BirdieRecord Unpack(double record);
    double Pack() const;
};

struct ConquestRecord {
    std::int64_t holes = 0;  // number of holes passed on all courses together
    std::int64_t seconds = 0;
    static ConquestRecord Unpack(double record);
    double Pack() const;
};
