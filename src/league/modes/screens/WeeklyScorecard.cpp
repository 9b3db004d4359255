/*
 * Fills the scorecard's columns from the lists of a push, which may be shorter than the card: a
 * hole without an entry shows a dash or an empty item.
 */
#include "league/modes/screens/WeeklyScorecard.h"

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/UIUtil.h"

void WeeklyScorecard::Show(int courseId, const Numbers& pars, const Numbers& strokes, const Numbers& scores) {
    const auto* const course = ConfTable<ConfPvpCourse>().GetByID(courseId);
    const std::string name = course ? course->Name : std::string();
    // An unknown course leaves the name empty, and the headings shrink from "Name(#1)" to "#1".
    for (int i = 0; i < mapNameTexts.Count(); ++i) {
        mapNameTexts[i]->text =
            name.empty() ? Utility::SafeFormat("#{0}", i + 1) : Utility::SafeFormat("{0}(#{1})", name, i + 1);
    }
    for (int i = 0; i < parNumTexts.Count(); ++i) {
        parNumTexts[i]->text =
            i < pars.size() ? Utility::SafeFormat(UIUtil::Local("cs_par"), pars[i]) : std::string("-");
    }
    // An entry of 0 strokes also counts as not played, so its points show a dash even if `scores`
    // has a number.
    const auto isPlayed = [&](int hole) { return hole < strokes.size() && strokes[hole] > 0; };
    for (int i = 0; i < grossItems.Count(); ++i) {
        if (isPlayed(i)) {
            grossItems[i]->SetData(strokes[i], strokes[i] - (i < pars.size() ? pars[i] : 0));
        } else {
            grossItems[i]->SetEmpty();
        }
    }
    for (int i = 0; i < scoreNumTexts.Count(); ++i)
        scoreNumTexts[i]->text = isPlayed(i) && i < scores.size() ? std::to_string(scores[i]) : "-";
}
