/*
 * Fills one row of the course list and keeps it current while the row is enabled. SetData binds
 * the row to a course, or to none when the course is locked, and RefreshItemState then draws the
 * player's progress from a fresh reading. Once a second RefreshCountdown redraws only the travel
 * part, or the whole row when travelling starts or ends. A claim is sent to the server, and its
 * reply changes the row only if the row still shows the course that was claimed.
 */
#include "league/modes/screens/LGConquestCourseMatchMapListItem.h"

#include <proto/proto_conquest_course.pb.h>

#include "core/ActionManager.h"
#include "league/LG.h"
#include "league/modes/screens/ConquestGoods.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "league/screens/LeagueRewards.h"
#include "ui/common/IconUtil.h"

namespace {
constexpr const char* kRowClassName = "LGConquestCourseMatchMapListItem";
}

void LGConquestCourseMatchMapListItem::SetData(int index, LGConquestCourseMatchMapListItemData& data) {
    const ConfPvpConquestCourse& course = *data.CourseConfig;
    const bool isOpen = ConquestProgress::IsOpen(course.Id);
    // This points at the config record and not into `data`, so the record must outlive the
    // binding. A null value makes the countdown, the hole buttons and the claim button do no work
    // on a course.
    course_ = isOpen ? &course : nullptr;
    mapImage->sprite = IconUtil::GetLGConquestCourseListMap(course.Id);
    normalPanel->SetActive(isOpen);
    lockPanel->SetActive(!isOpen);
    // RefreshItemState dereferences `course_`, so a locked row must stop here.
    if (!isOpen) return;
    mapNumberText->text = std::to_string(index + 1);
    mapNameText->text = course.Name;
    mapPositionText->text = course.City;
    countryImage->sprite = IconUtil::GetPvpCountryIcon(course.Country);
    weather->SetWind(course.WindSpeed, course.WindAngle);
    weather->SetTemp(course.Temp);
    RefreshItemState();
}

// Needs a bound course. Everything it draws comes from one reading of the progress, so the texts,
// buttons and track agree with each other.
void LGConquestCourseMatchMapListItem::RefreshItemState() {
    const auto progress = ConquestProgress::Of(*course_);
    track->Show(progress);
    ShowClaimed(progress.IsRewardClaimed());
    claimButtonRedDot->SetActive(progress.IsConquered() && !progress.IsRewardClaimed());
    retryButton->GetNode()->SetActive(progress.IsConquered());
    continueButton->GetNode()->SetActive(!progress.IsConquered());
    const int passedHoles = track->PassedHoles(progress);
    holeText->text = Utility::SafeFormat(UIUtil::Local("cs_hole_conquest_list"), passedHoles, track->Count());

    // Remembered so that RefreshCountdown can notice the second in which travelling starts or
    // ends.
    wasCountingDown_ = progress.IsTravelling();
    gotoLayout->SetActive(wasCountingDown_);
    // The car heads for the hole after the last passed one. On a track of 9, 3 passed holes give
    // 4, while 9 passed holes give 10, which is clamped to 9.
    gotoHoleText->text =
        Utility::SafeFormat(UIUtil::Local("cs_goto_hole"), std::clamp(passedHoles + 1, 1, track->Count()));
    RefreshCarTravel(progress);
}

void LGConquestCourseMatchMapListItem::RefreshCarTravel(const ConquestProgress& progress) {
    gotoTimeText->text = Utility::FormatLeftTimeByMilliseconds(progress.MillisecondsToArrival());
    track->MoveCar(progress);
}

void LGConquestCourseMatchMapListItem::ShowClaimed(bool isClaimed) {
    claimButton->GetNode()->SetActive(!isClaimed);
    completeIconImageButton->GetNode()->SetActive(isClaimed);
}

// When the car arrives, IsTravelling() turns false while `wasCountingDown_` is still true, so the
// whole row is redrawn once. On the next tick both are false and nothing is done.
void LGConquestCourseMatchMapListItem::RefreshCountdown() {
    if (!course_) return;
    const auto progress = ConquestProgress::Of(*course_);
    if (progress.IsTravelling() != wasCountingDown_) {
        RefreshItemState();
    } else if (wasCountingDown_) {
        RefreshCarTravel(progress);
    }
}

void LGConquestCourseMatchMapListItem::OnEnable() {
    listeners_.Add(ActionManager::Update::OnSecondUpdate, this, &LGConquestCourseMatchMapListItem::RefreshCountdown);
    // A reply lost with the connection would otherwise leave the flag set and the claim button
    // dead.
    listeners_.Add(ActionManager::Login::OnReconnectSuccess, [this] { isClaimingReward_ = false; });
    listeners_.Add(retryButton->onClick, [this] { ShowHolePanel("RetryButton"); });
    listeners_.Add(continueButton->onClick, [this] { ShowHolePanel("ContinueButton"); });
    listeners_.Add(claimButton->onClick, this, &LGConquestCourseMatchMapListItem::OnClickClaimButton);
    listeners_.Add(completeIconImageButton->onClick, [] { OnBadgePressed(kRowClassName); });
}

// Unbinding the course also protects the row from a late claim reply: its course no longer equals
// `course_`, so the row is left alone.
void LGConquestCourseMatchMapListItem::OnDisable() {
    listeners_.Clear();
    course_ = nullptr;
    isClaimingReward_ = wasCountingDown_ = false;
}

void LGConquestCourseMatchMapListItem::ShowHolePanel(const char* button) {
    PlayClickAndLog(kRowClassName, button);
    if (!course_) return;
    UIController::Instance().ShowPanel<LGConquestCourseMatchMapHoleUI>(
        std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(course_->Id));
}

void LGConquestCourseMatchMapListItem::OnClickClaimButton() {
    if (!course_ || isClaimingReward_) return;
    PlayClickAndLog(kRowClassName, "ClaimButton");
    // Progress is read again at the press, because the row may have been drawn before the last
    // change. A reward that turns out to be claimed already only causes a redraw, not a second
    // request.
    const auto progress = ConquestProgress::Of(*course_);
    if (!progress.IsConquered()) return UIUtil::ShowTip(UIUtil::Local("cs_conquest_course_reward_tips"));
    if (progress.IsRewardClaimed()) return RefreshItemState();
    isClaimingReward_ = true;
    // `self` is tested before use because the row may be gone when the reply comes. `course` is
    // only compared, never dereferenced.
    LG::Network().SendConquestCourseReward(
        course_->Id, [self = Ref(this), course = course_](proto::RetCode code, const auto& reply) {
            // Cleared before the result is checked, so the player can try again after a failure.
            if (self) self->isClaimingReward_ = false;
            if (code != proto::RetCode::SUCCESS) return;
            UIUtil::ShowRewards(reply->rewards());  // shown even if this list item now has another course
            if (self && self->course_ == course) self->OnClaimed();
        });
}

// Shows the reward as claimed, even if the changed record arrives later.
void LGConquestCourseMatchMapListItem::OnClaimed() {
    // This must come first: it draws from the stored record, which may still say unclaimed, and
    // would bring back the claim button and the red dot if it ran last.
    RefreshItemState();
    ShowClaimed(true);
    claimButtonRedDot->SetActive(false);
}
