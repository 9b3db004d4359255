/*
 * Runs the lobby's button for conquest courses and the one that returns to an unfinished hole.
 * Changes of the conquest data or the language lead to Refresh, which chooses the course, stores
 * it in course_ and fills the panels. Between those events, the handler of OnSecondUpdate moves
 * the car on the stored course and renews the state of the unfinished hole.
 */
#include "league/lobby/screens/LGMainConquest.h"

#include "core/ActionManager.h"
#include "league/LG.h"
#include "league/screens/Press.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/IconUtil.h"

class LGConquestCourseMatchMapListUI;

void LGMainConquest::OnEnable() {
    listening_.Add(conquestCourseMatchButton->onClick, [] {
        Press("LGMainUI", "ConquestCourseMatch");
        UIController::Instance().ShowPanel<LGConquestCourseMatchMapListUI>();
    });
    listening_.Add(conquestCourseMatchGoOnButton->onClick, this, &LGMainConquest::ResumeHole);
    listening_.Add(ActionManager::UpdateData::RefreshConquestCourse, this, &LGMainConquest::Refresh);
    // The texts are put together in code, so a new language needs a complete refill.
    listening_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, this, &LGMainConquest::Refresh);
    listening_.Add(ActionManager::Update::OnSecondUpdate, [this] {
        if (course_) conquestCourseMatchHolePanel->MoveCar(ConquestProgress::Of(*course_));
        RefreshUnfinishedHole();
    });
}

// Shows the first course that is not conquered, or the last one when all are.
void LGMainConquest::Refresh() {
    // Independent of the courses, so it is done even when the list is empty and the method returns
    // early.
    RefreshUnfinishedHole();
    const auto courses = ConquestRules::ShownCourses();
    auto shown = std::ranges::find_if(courses, [](auto* row) { return !ConquestProgress::Of(*row).Conquered(); });
    // Only a list that has entries may step back from its end, here to the last course.
    if (shown == courses.end() && !courses.empty()) --shown;
    course_ = courses.empty() ? nullptr : *shown;
    // The pointer serves as the condition: null hides the course's panels and shows the one for
    // "not open".
    SetOpen(course_);
    if (!course_) return;
    conquestCourseMatchMapImage->sprite = IconUtil::GetLGConquestCourseMainMap(course_->Id);
    // The distance from the beginning is zero-based, hence the 1: the first of 5 courses gives
    // "1/5".
    conquestCourseMatchMapCountText->text = Utility::SafeFormat("{0}/{1}", shown - courses.begin() + 1, courses.size());
    conquestCourseMatchPositionText->text = course_->City;
    conquestCourseMatchHolePanel->Show(ConquestProgress::Of(*course_));
}

void LGMainConquest::SetOpen(bool isOpen) {
    conquestCourseMatchMapCountText->GetNode()->SetActive(isOpen);
    conquestCourseMatchPositionPanel->SetActive(isOpen);
    conquestCourseMatchHolePanel->GetNode()->SetActive(isOpen);
    conquestCourseMatchNotOpenPanel->SetActive(!isOpen);
}

void LGMainConquest::RefreshUnfinishedHole() {
    const UnfinishedGame& left = LG::Match().UnfinishedConquestHole();
    conquestCourseMatchGoOnButton->GetNode()->SetActive(bool(left));
    conquestCourseMatchLeftText->text = UnfinishedHoleText("cs_lg_waiting", left.deadline);
}

void LGMainConquest::ResumeHole() {
    Press("LGMainUI", "GoOnWithConquest");
    // Fetched again on the press, since the unfinished hole may have changed after the button was
    // drawn.
    const UnfinishedGame& left = LG::Match().UnfinishedConquestHole();
    LG::Network().SendConquestCourseStart(
        left.courseId, left.hole,
        ReturnToHoleCallback<proto::ConquestCourseStartReq>(this, conquestCourseMatchGoOnButton,
                                                            &LGMatchManager::UnfinishedConquestHole));
}
