/*
 * Joins a course's config row with the player's record for it and leaves the rules of travel and
 * opening to ConquestRules. Times are compared with the server clock, so the answers change from
 * call to call.
 */
#include "league/ConquestProgress.h"

#include <algorithm>

#include "data/conf/ConfigManger.h"
#include "league/LG.h"

namespace {
ConquestRules::Travel TravelOf(const proto::ConquestCourse& record) {
    return {record.courseid(), record.hole(), record.turboendtime(), record.originturboendtime()};
}
}  // namespace

ConquestProgress ConquestProgress::Of(const ConfPvpConquestCourse& course) {
    ConquestProgress progress{.course = &course};
    for (const auto& record : LG::Data().UpdateListData().conquestcourse()) {
        // If a course has several records, the one with the highest id is used.
        if (record.courseid() == course.Id && (!progress.record || record.id() > progress.record->id()))
            progress.record = &record;
    }
    return progress;
}

bool ConquestProgress::IsTravelling() const {
    return record && ConquestRules::IsTravelling(*course, TravelOf(*record), LG::Time().ServerTimeEx());
}

std::int64_t ConquestProgress::MillisecondsToArrival() const {
    // After the arrival the difference is negative: an end at 5000 read at 5600 gives 0, not -600.
    return record ? std::max<std::int64_t>(0, record->turboendtime() - LG::Time().ServerTimeEx()) : 0;
}

float ConquestProgress::TravelProgress(std::string* errorText) const {
    return record ? ConquestRules::TravelProgress(TravelOf(*record), LG::Time().ServerTimeEx(), errorText) : 1;
}

bool ConquestProgress::IsOpen(int courseId) {
    // ConquestRules asks for the passed holes of the courses it needs; an id without a config row
    // counts as 0.
    return ConquestRules::IsOpen(courseId, [](int id) {
        const auto* const course = ConfTable<ConfPvpConquestCourse>().GetByID(id);
        return course ? Of(*course).PassedHoles() : 0;
    });
}
