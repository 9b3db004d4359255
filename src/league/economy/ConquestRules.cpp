/*
 * Derives the state of courses, holes and the car's journey from the tables and from progress that
 * the caller passes in; nothing is stored between calls. The lists of courses and holes share one
 * filter, and their order decides which hole comes next and which course opens another.
 */
#include "league/economy/ConquestRules.h"

#include <algorithm>

#include "data/conf/ConfigManger.h"

namespace {
// The pointers lead to the table's own rows, not to copies. Rows with equal keys keep the table's
// order.
template <class Row, class Predicate, class SortKey>
std::vector<const Row*> FilterAndSortRows(Predicate isIncluded, SortKey Row::* sortKey) {
    std::vector<const Row*> rows;
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (isIncluded(row)) rows.push_back(&row);
    }
    std::stable_sort(rows.begin(), rows.end(), [&](auto* a, auto* b) { return a->*sortKey < b->*sortKey; });
    return rows;
}
}  // namespace

std::vector<const ConfPvpConquestCourse*> ConquestRules::ShownCourses() {
    return FilterAndSortRows([](const ConfPvpConquestCourse& row) { return row.IsShow; }, &ConfPvpConquestCourse::Id);
}

std::vector<const ConfPvpConquestCourseMap*> ConquestRules::HolesOf(int courseId) {
    return FilterAndSortRows(
        [&](const ConfPvpConquestCourseMap& row) { return row.CourseId == courseId && row.OldTag == 0; },
        &ConfPvpConquestCourseMap::Hole);
}

const ConfPvpConquestCourseMap* ConquestRules::NextHole(int courseId, int passedHoles) {
    const auto holes = HolesOf(courseId);
    if (holes.empty()) return nullptr;
    // The number of passed holes is also the index of the next one. With 9 holes, 3 passed gives
    // index 3, the fourth hole, and 9 or more gives index 8.
    return holes[static_cast<std::size_t>(std::clamp<int>(passedHoles, 0, static_cast<int>(holes.size()) - 1))];
}

bool ConquestRules::IsConquered(const ConfPvpConquestCourse& course, int passedHoles) {
    // A course with a HoleCount of 0 is never conquered, so the course after it stays closed.
    return course.HoleCount > 0 && passedHoles >= course.HoleCount;
}

bool ConquestRules::IsOpen(int courseId, const std::function<int(int)>& getPassedHoles) {
    const ConfPvpConquestCourse* previous = nullptr;
    // Only the course directly before the wanted one is asked for its progress. Hidden courses are
    // not in the list and so block nothing.
    for (const auto* course : ShownCourses()) {
        if (course->Id == courseId) return !previous || IsConquered(*previous, getPassedHoles(previous->Id));
        previous = course;
    }
    // Reached for hidden courses and unknown ids.
    return false;
}

bool ConquestRules::IsTravelling(const ConfPvpConquestCourse& course, const Travel& travel, std::int64_t now) {
    return !IsConquered(course, travel.passedHoles) && now < travel.end;
}

float ConquestRules::TravelProgress(const Travel& travel, std::int64_t now, std::string* errorText) {
    const auto fail = [&](const std::string& reason) {
        if (errorText) *errorText = reason;
        return 0.f;
    };
    // An end below 1 means that no journey is running, which counts as arrived and needs no row.
    if (travel.end < 1 || now >= travel.end) return 1;
    const auto* const hole = ConfTable<ConfPvpConquestCourseMap>().GetByIDS({travel.courseId, travel.passedHoles, 0});
    if (!hole) return fail("hole config not found");
    if (hole->CdTime <= 0) return fail("invalid cdTime = " + std::to_string(hole->CdTime));
    // CdTime is in seconds. The start comes from the arrival time without speed-ups, so a speed-up
    // shortens the journey but doesn't move its start. With a CdTime of 600 and an originalEnd of
    // 1000000, the start is 400000; if `end` is now 700000, the progress at 550000 is 150000 /
    // 300000 = 0.5.
    const std::int64_t start =
        (travel.originalEnd >= 1 ? travel.originalEnd : travel.end) - std::int64_t{hole->CdTime} * 1000;
    // A speed-up can move the end back to the start or before it, and the division below needs a
    // positive length.
    if (travel.end - start < 1) return 1;
    return std::clamp(static_cast<float>(now - start) / static_cast<float>(travel.end - start), 0.f, 1.f);
}
