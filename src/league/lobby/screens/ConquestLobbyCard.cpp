/*
 * Fills the lobby's conquest card from the course list and the player's progress, and keeps it
 * current while the card is enabled. Refresh picks a course and stores it in course_; the handler
 * of OnSecondUpdate reuses that pointer to move the car without choosing again. The button that
 * returns to an unfinished hole is set from the match data, independent of the course shown.
 */
#include "league/lobby/screens/ConquestLobbyCard.h"

#include <proto/proto_conquest_course.pb.h>

#include "core/ActionManager.h"
#include "league/LG.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/IconUtil.h"

class LGConquestCourseMatchMapListUI;

// Only subscribes. The first fill needs a call of Refresh from outside, or one of the two events
// that lead to it.
void ConquestLobbyCard::OnEnable() {
    listeners_.Add(conquestCourseMatchButton->onClick, [] {
        PlayClickAndLog("LGMainUI", "ConquestCourseMatch");
        UIController::Instance().ShowPanel<LGConquestCourseMatchMapListUI>();
    });
    listeners_.Add(conquestCourseMatchGoOnButton->onClick, this, &ConquestLobbyCard::ResumeHole);
    listeners_.Add(ActionManager::UpdateData::RefreshConquestCourse, this, &ConquestLobbyCard::Refresh);
    listeners_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, this, &ConquestLobbyCard::Refresh);
    listeners_.Add(ActionManager::Update::OnSecondUpdate, [this] {
        // course_ is null until Refresh has found a course, and stays so when there is none.
        if (course_) conquestCourseMatchHolePanel->MoveCar(ConquestProgress::Of(*course_));
        RefreshUnfinishedHole();
    });
}

// Shows the first course that is not conquered, or the last one when all are.
void ConquestLobbyCard::Refresh() {
    // Comes before the early return below, so that the button is also right when no course is
    // shown.
    RefreshUnfinishedHole();
    const auto courses = ConquestRules::ShownCourses();
    auto shownCourse =
        std::ranges::find_if(courses, [](auto* row) { return !ConquestProgress::Of(*row).IsConquered(); });
    // The search ends behind the last course when all are conquered, so one step back selects that
    // course. An empty list has nothing to step back to.
    if (shownCourse == courses.end() && !courses.empty()) --shownCourse;
    course_ = courses.empty() ? nullptr : *shownCourse;
    SetCourseVisible(course_);
    if (!course_) return;
    conquestCourseMatchMapImage->sprite = IconUtil::GetLGConquestCourseMainMap(course_->Id);
    // Counts from one: the third of 8 courses gives "3/8".
    conquestCourseMatchMapCountText->text =
        Utility::SafeFormat("{0}/{1}", shownCourse - courses.begin() + 1, courses.size());
    conquestCourseMatchPositionText->text = course_->City;
    conquestCourseMatchHolePanel->Show(ConquestProgress::Of(*course_));
}

void ConquestLobbyCard::SetCourseVisible(bool isVisible) {
    conquestCourseMatchMapCountText->GetNode()->SetActive(isVisible);
    conquestCourseMatchPositionPanel->SetActive(isVisible);
    conquestCourseMatchHolePanel->GetNode()->SetActive(isVisible);
    conquestCourseMatchNotOpenPanel->SetActive(!isVisible);
}

void ConquestLobbyCard::RefreshUnfinishedHole() {
    const UnfinishedGame& unfinishedHole = LG::Match().UnfinishedConquestHole();
    conquestCourseMatchGoOnButton->GetNode()->SetActive(bool(unfinishedHole));
    conquestCourseMatchLeftText->text = UnfinishedHoleText("cs_lg_waiting", unfinishedHole.deadline);
}

void ConquestLobbyCard::ResumeHole() {
    PlayClickAndLog("LGMainUI", "GoOnWithConquest");
    // Read at the moment of the press, so the request names the hole that is unfinished now, not
    // the one last drawn.
    const UnfinishedGame& unfinishedHole = LG::Match().UnfinishedConquestHole();
    LG::Network().SendConquestCourseStart(
        unfinishedHole.courseId, unfinishedHole.hole,
        MakeReturnToHoleCallback<proto::ConquestCourseStartReq>(this, conquestCourseMatchGoOnButton,
                                                                &LGMatchManager::UnfinishedConquestHole));
}
