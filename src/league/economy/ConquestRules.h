// The chain of conquest courses: what is open, what is conquered, and how far the car has come. `passed` is the number
// of a course's holes that the player has passed, 0 for a course never begun.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "data/conf/ConfPvpCourses.h"

namespace ConquestRules {
std::vector<const ConfPvpConquestCourse*> ShownCourses();            // by id
std::vector<const ConfPvpConquestCourseMap*> HolesOf(int courseId);  // those in use, by number
// The last one once all are passed; null for a course without holes.
const ConfPvpConquestCourseMap* NextHole(int courseId, int passed);

bool IsConquered(const ConfPvpConquestCourse& course, int passed);
// The first shown course is, and each whose predecessor is conquered.
bool IsOpen(int courseId, const std::function<int(int courseId)>& passedOf);

// From the hole passed last to the next one. Times are the server's, in Unix milliseconds.
struct Travel {
    int courseId = 0, passed = 0;
    std::int64_t end = 0, originalEnd = 0;  // the second before anything sped it up
};
bool IsTravelling(const ConfPvpConquestCourse& course, const Travel& travel, std::int64_t now);
// From 0 to 1. Where the tables can't tell, it is 0 and `fault` says why.
float TravelProgress(const Travel& travel, std::int64_t now, std::string* fault = nullptr);
}  // namespace ConquestRules
