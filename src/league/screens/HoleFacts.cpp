/*
 * Fills the labels with a hole's par, yards and speeds, explains the power gauge when its tile is
 * pressed, and finds a name for a birdie stage's course.
 */
#include "league/screens/HoleFacts.h"

#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "league/screens/PlayClickAndLog.h"

void GaugeTile::OnCreate() {
    button->onClick.Attach([] {
        PlayClickAndLog("GaugeTile", "button");
        UIUtil::ShowHelpTip(UIUtil::Local("cs_lg_gauge"), UIUtil::Local("cs_lg_gauge_tip"));
    });
}

std::string HoleFacts::FormatGaugeSweepTime(int milliseconds) {
    return Utility::SafeFormat("{0:0.0}s", milliseconds / 1000.0);
}

void HoleFacts::Show(int par, int yards, int greenSpeed, int gaugeMilliseconds) {
    parNumText->text = std::to_string(par);
    yardNumText->text = std::to_string(yards);
    greenSpeedNumText->text = std::to_string(greenSpeed);
    rularSpeedNumText->text = FormatGaugeSweepTime(gaugeMilliseconds);
}

// The course's own name wins. Otherwise the number before the underscore in the map id picks a
// conquest course, so "2_12" looks up 2. Without an underscore the whole id is parsed. If no row
// matches, the name is built from `courseId`.
std::string BirdieCourseName(int courseId, const std::string& mapId) {
    const auto* const course = ConfTable<ConfPvpCourse>().GetByID(courseId);
    if (course && !course->Name.empty()) return course->Name;
    int id = 0;
    TryParse(mapId.substr(0, mapId.find('_')), id);
    const auto* const conquest = ConfTable<ConfPvpConquestCourse>().GetByID(id);
    return conquest ? conquest->Name.Text() : Utility::SafeFormat("Birdie Course #{0}", courseId);
}
