// The hole of a head-to-head match, as search and result introduce it.
#pragma once

#include "data/conf/ConfPvpCourses.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

struct HoleTexts {
    explicit HoleTexts(int courseId);
    const ConfPvpCourseMap* map;  // either may be null
    const ConfPvpCourse* course;

    // What is missing stays blank.
    void Show(Image* picture, Text* name, Text* hole, Text* par) const;
};
