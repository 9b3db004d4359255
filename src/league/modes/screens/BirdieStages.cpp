/*
 * Counts the stages of a course in the config table, leaving out rows with an OldTag, and fills a
 * row of stage items.
 */
#include "league/modes/screens/BirdieStages.h"

#include <algorithm>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"

int BirdieStages::Count(int courseId) {
    return static_cast<int>(std::ranges::count_if(ConfTable<ConfPvpBirdieCourseMap>().GetList(), [&](const auto& row) {
        return row.CourseId == courseId && row.OldTag == 0;
    }));
}

void BirdieStages::Show(const FieldList<LGBirdieMatchUISatgeItem>& stages, int passedStages, int count, int selected) {
    for (int i = 0; i < stages.Count(); ++i) {
        const StageState state = i < passedStages    ? StageState::Passed
                                 : i == passedStages ? StageState::Current
                                                     : StageState::Locked;
        // Items count from 0, stages from 1: with two stages passed, item 2 is stage 3 and
        // current.
        stages[i]->SetData(i + 1, state, i + 1 == selected, i < count);
    }
}
