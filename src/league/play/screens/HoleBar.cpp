/*
 * Fills the bar when a hole opens, from the current match and the state shared by the screen's
 * parts. After that only the stroke count changes, when the screen calls RefreshWeeklyShots.
 * SetWind also controls the wind sound, which the screen stops when it hides.
 */
#include "league/play/screens/HoleBar.h"

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/screens/HoleFacts.h"
#include "ui/common/UIUtil.h"

namespace {
// An unknown id gives an empty name, which SetCourseData tests for.
template <class Row>
std::string CourseName(int id) {
    const Row* const row = ConfTable<Row>().GetByID(id);
    return row ? std::string(row->Name) : "";
}
}  // namespace

void HoleBar::OnHoleOpened() {
    SetCourseData();
    SetWind();
    SetWeeklyData();
}

void HoleBar::SetCourseData() {
    const LGMatchManager& match = LG::Match();
    const std::string hole = Utility::SafeFormat("<color=#F5DC69>(#{0})</color>", match.Hole());
    std::string name;
    if (match.IsConquestCourse()) {
        name = CourseName<ConfPvpConquestCourse>(match.CourseId());
    } else if (match.IsBirdie()) {
        name = BirdieCourseName(match.CourseId(), fight->hole.mapId);
    } else if (name = CourseName<ConfPvpCourse>(match.CourseId()); name.empty()) {
        GolfDebug::LogError("LGFightUI , SetCourseData , confPvpCourse == null , courseId = ", match.CourseId());
    }
    // In solo games, hole 3 of "Lakeside" reads "Lakeside(#3)". Without a name, the number is
    // dropped too.
    placeText->text = match.IsSolo() && !name.empty() ? name + hole : name;
    tempText->text = Utility::SafeFormat("{0}℃", match.Temp());
}

void HoleBar::SetWind() {
    constexpr double kMinShownWind = 5, kMinStrongWind = 9;  // m/s
    // Match data holds scaled integers; dividing by a double keeps the decimals.
    const double speed = LG::Match().WindSpeed() / double{LGMatchManager::GameDataScale};
    const float angle = static_cast<float>(LG::Match().WindAngle()) / LGMatchManager::GameDataScale;
    windIcon->SetRotation(-angle);
    windText->text = Utility::SafeFormat("{0:F1}M/S", speed);
    windAnim->GetNode()->SetActive(speed >= kMinShownWind);
    // Points opposite to the icon: an angle of 30 turns the icon to -30 and the animation to 150.
    RectTransform::Of(windAnim->GetNode())->SetRotation(180 - angle);
    // Uses the unrounded speed, so 4.96 reads 5.0 but shows no animation. Exactly 5 gets the weak
    // clip, exactly 9 the strong one.
    if (speed < kMinShownWind) return AudioManager::Instance().StopWindSound();
    windAnim->Play(speed < kMinStrongWind ? "HoleBar/ruofeng" : "HoleBar/qiangfeng", true);
    if (speed >= kMinStrongWind) AudioManager::Instance().PlayWindSound(SoundId::LG_WIND_STRONG);
}

void HoleBar::SetWeeklyData() {
    weeklyInfoPanel->SetActive(LG::Match().IsSolo());
    if (!LG::Match().IsSolo()) return;
    // A par below 1 is taken as a missing map config. The strokes are still refreshed.
    if (fight->hole.par < 1) {
        GolfDebug::LogError("LGFightUI , SetWeeklyData , map config == null , courseId = ", LG::Match().CourseId(),
                            " , hole = ", LG::Match().Hole());
    } else {
        weeklyParText->text = Utility::SafeFormat(UIUtil::Local("cs_par"), fight->hole.par);
    }
    RefreshWeeklyShots();
}

// Also called after strokes in head-to-head matches, where the panel is hidden. Without a report
// it shows zero.
void HoleBar::RefreshWeeklyShots() {
    const proto::ReportData* const report = LG::Match().MyReportData();
    weeklyShotsText->text = Utility::SafeFormat(UIUtil::Local("cs_shots"), report ? report->strikes_size() : 0);
}
