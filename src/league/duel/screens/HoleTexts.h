// The picture and texts of a head-to-head match's hole, for the search and the result.
#pragma once

#include "data/conf/ConfPvpCourses.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

struct HoleTexts {
    explicit HoleTexts(int courseId);
    const ConfPvpCourseMap* map;  // either may be null
    const ConfPvpCourse* course;

    // What is missing stays empty.
    void Show(Image* picture, Text* name, Text* hole, Text* par) const;
};
