/*
 * Looks up a hole and its course in the configuration tables and writes them into the widgets of
 * whichever screen asks.
 */
#include "league/duel/screens/HoleTexts.h"

#include "core/Utility.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

// `map` must stay declared before `course`, because members are initialized in that order and the
// second lookup reads the first.
HoleTexts::HoleTexts(int courseId)
    : map(ConfTable<ConfPvpCourseMap>().GetByIDS({courseId, 1})),
      course(map ? ConfTable<ConfPvpCourse>().GetByID(map->CourseId) : nullptr) {}

void HoleTexts::Show(Image* picture, Text* name, Text* hole, Text* par) const {
    picture->sprite = map ? IconUtil::GetPvpMap(map->MapId) : nullptr;
    name->text = course ? course->Name : std::string();
    hole->text = map ? Utility::SafeFormat("#{0}", map->Hole) : std::string();
    par->text = map ? Utility::SafeFormat(UIUtil::Local("cs_lg_find_match_ui_par"), map->Par) : std::string();
}
