// Shows the picture and texts of a head-to-head match's hole, during the search and in the result.
#pragma once

#include "data/conf/ConfPvpCourses.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

struct HoleTexts {
    explicit HoleTexts(int courseId);
    const ConfPvpCourseMap* map;  // `map` and `course` are null when the tables don't contain them
    const ConfPvpCourse* course;

    // Texts without data stay empty.
    void Show(Image* picture, Text* name, Text* hole, Text* par) const;
};
