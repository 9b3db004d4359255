/*
 * Fills the card of a course from its configuration: name, picture, pars, stars and a row of
 * facts. All of it happens when the properties are set, and a missing course is logged instead.
 */
#include "career/competitions/screens/CourseInfoUI.h"

#include <numeric>

#include "core/FairwayType.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCourses.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
int Sum(const std::vector<int>& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
}  // namespace

void CourseInfoUI::OnPropertiesSet() {
    const ConfCourse* course = Properties().confCourse;
    // Nothing below runs without a course, so the card keeps what it showed before.
    if (!course) return GolfDebug::LogError("ConfCourse is null,confId = ", Properties().courseConfId);
    courseName->text = course->Name;
    courseIcon->sprite = IconUtil::GetCourseIcon(course->MapPic);
    SetHoles(course->Holes.Array);
    SetStar(course->Difficulty);
    // The order has to match the texts in the template, which may hold at most four. The sum of
    // Yards.Array is ten times the figure shown: 71234 becomes "7123.4".
    const std::string facts[] = {
        std::to_string(Sum(course->Holes.Array)), Utility::SafeFormat("{0:F1}", Sum(course->Yards.Array) * 0.1),
        i18nEnumTool::Local(course->Fairwary), i18nEnumTool::GreenSpeedLocal(course->Stimpmeter)};
    for (int i = 0; i < infoNumTextList.Count(); ++i) infoNumTextList[i]->text = facts[i];
}

void CourseInfoUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<CourseInfoUI>); }

void CourseInfoUI::SetHoles(const std::vector<int>& pars) {
    const int count = static_cast<int>(pars.size());
    holesLine2->SetActive(count > 9);
    for (int i = 0; i < holes.Count(); ++i) {
        // Items beyond the last hole are hidden, and their par is not read because pars has no
        // entry for them.
        holes[i]->GetNode()->SetActive(i < count);
        if (i < count) holes[i]->SetData(i + 1, pars[i]);
    }
}

void CourseInfoUI::SetStar(int num) {
    for (int i = 0; i < stars.Count(); ++i) {
        stars[i]->GetNode()->SetActive(i < num);
        // The stars pop up 0.1 s apart, from the first to the last.
        UIAnimUtil::ShowScaleShowAnim(stars[i], 0.3f, 0.1f * static_cast<float>(i), 1.2f);
    }
}
