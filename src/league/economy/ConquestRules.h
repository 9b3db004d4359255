// Rules of the conquest courses: which are open, which are conquered, and how far the car has driven.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "data/conf/ConfPvpCourses.h"

namespace ConquestRules {
std::vector<const ConfPvpConquestCourse*> ShownCourses();            // sorted by id
std::vector<const ConfPvpConquestCourseMap*> HolesOf(int courseId);  // only those in use, sorted by number
// Returns the last hole when all are passed, null for a course without holes.
const ConfPvpConquestCourseMap* NextHole(int courseId, int passedHoles);

bool IsConquered(const ConfPvpConquestCourse& course, int passedHoles);
// The first shown course is always open, each other one when the course before it is conquered.
bool IsOpen(int courseId, const std::function<int(int courseId)>& getPassedHoles);

// The car's journey from the last passed hole to the next one. Times are Unix milliseconds of the server's clock.
struct Travel {
    int courseId = 0, passedHoles = 0;
    std::int64_t end = 0, originalEnd = 0;  // originalEnd: the arrival time without speed-ups
};
bool IsTravelling(const ConfPvpConquestCourse& course, const Travel& travel, std::int64_t now);
// From 0 to 1. When the hole's row is missing or invalid, this returns 0 and sets `errorText`.
float TravelProgress(const Travel& travel, std::int64_t now, std::string* errorText = nullptr);
}  // namespace ConquestRules
