/*
 * Runs the map of a conquest course from stored records: which holes are passed, where the car is,
 * and which button the selected hole offers. RefreshUI rebuilds it, going from course to holes to
 * markers and then to SelectHole, which fills the details and places the car. Among other times it
 * runs on opening, on changed records and when RefreshCountdown sees a journey begin or end. The
 * other parts rely on course_ and holes_ set there; a filled holes_ implies a course_. Speed-up
 * and start requests each have a flag against a second press.
 */
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"

#include <proto/proto_conquest_course.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "league/modes/screens/ConquestGoods.h"
#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/framework/Transitions.h"

using HoleState = LGConquestCourseMatchMapHoleState;

namespace {
constexpr const char* kHoleScreen = "LGConquestCourseMatchMapHoleUI";
constexpr const char* kRoadClip = "ConquestTravel/road";
constexpr float kFightButtonAppearTime = 0.3f;

// Turns the configured y, which grows downwards, into an anchored y: a row at (120, 200) goes to
// (120, -200), below the top left anchor set in RefreshMarkers.
Vec2 PositionOf(const ConfPvpConquestCourseMap& row) { return {row.PosX, -row.PosY}; }

bool HasSpeedUp() {
    return PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(),
                                        static_cast<int>(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD)) > 0;
}
}  // namespace

// ── opening and closing ──

void LGConquestCourseMatchMapHoleUI::OnPropertiesSet() {
    PrepareWindowFx();
    ReenableButtons();
    ResetSpeedUpAnimationState();
    // gotoPanel may still be active from an earlier opening; with this cleared, RefreshUI does not
    // take that for a journey that has just ended.
    hasCompletedInitialRefresh_ = false;
    RefreshUI();
}

void LGConquestCourseMatchMapHoleUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog(kHoleScreen, "OnClickCloseBtn");
        UIController::Instance().HidePanel(kHoleScreen);
    });
    On(completeIconImageButton, [] { OnBadgePressed(kHoleScreen); });
    On(speedUpButton, [this] { OnClickSpeedUpButton(); });
    On(retryButton, [this] { StartFight("RetryButton", retryButton); });
    On(fightButton, [this] { StartFight("FightButton", fightButton); });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshCountdown(); });
    On(ActionManager::UpdateData::RefreshConquestCourse, [this] { RefreshUI(); });
    On(ActionManager::Login::OnReconnectSuccess, [this] { ReenableButtons(); });
}

void LGConquestCourseMatchMapHoleUI::RemoveListeners() {
    carImage->Stop();
    ResetSpeedUpAnimationState();
    fightButtonPopIn_.Stop();
    // Needed when the screen closes before AfterActive has put the animation back.
    RestoreWindowFx();
}

void LGConquestCourseMatchMapHoleUI::PrepareWindowFx() {
    // Puts back an animation still held from an earlier opening, so that this one starts from the
    // real animIn.
    RestoreWindowFx();
    if (!Properties().SkipWindowFx || !dynamic_cast<WindowFX*>(animIn.Get())) return;
    skippedWindowFx_ = animIn.Get();
    animIn.Set(nullptr);
}

void LGConquestCourseMatchMapHoleUI::RestoreWindowFx() {
    if (skippedWindowFx_) animIn.Set(skippedWindowFx_.Get());
    skippedWindowFx_ = nullptr;
}

void LGConquestCourseMatchMapHoleUI::ReenableButtons() {
    isStartingFight_ = isSpeedingUp_ = false;
    speedUpButton->interactable = true;
}

// ── the whole map ──

void LGConquestCourseMatchMapHoleUI::RefreshUI() {
    // Read before the panels are refreshed, as that changes gotoPanel. The exchange gives false on
    // the first refresh after opening, so the button pops in for an arrival that happened on
    // screen and not for an earlier one.
    const bool wasTravelling = std::exchange(hasCompletedInitialRefresh_, true) && gotoPanel->IsActiveSelf();
    if (!RefreshHoleSelectPanel()) return;
    TryPlaySpeedUpSuccessAnimation();
    // The car has arrived, so a speed-up is no longer needed.
    if (!gotoPanel->IsActiveSelf()) UIUtil::CloseWindowsIfOpen<LGConquestSpeedUpConfirmUI>();
    if (wasTravelling && !gotoPanel->IsActiveSelf() && fightButton->GetNode()->IsActive())
        fightButtonPopIn_.Play(RectTransform::Of(fightButton->GetNode()), kFightButtonAppearTime);
}

const ConfPvpConquestCourse* LGConquestCourseMatchMapHoleUI::ChosenCourse() const {
    const auto courses = ConquestRules::ShownCourses();
    const auto requestedCourse = std::ranges::find(courses, Properties().CourseId, &ConfPvpConquestCourse::Id);
    if (requestedCourse != courses.end()) return *requestedCourse;
    const auto firstCourse =
        std::ranges::find_if(courses, [](auto* course) { return !ConquestRules::HolesOf(course->Id).empty(); });
    return firstCourse == courses.end() ? nullptr : *firstCourse;
}

bool LGConquestCourseMatchMapHoleUI::RefreshHoleSelectPanel() {
    const ConfPvpConquestCourse* const course = ChosenCourse();
    // Hole numbers belong to a course, so a selection must not carry over to another.
    if (course != std::exchange(course_, course)) selectedHole_ = 0;
    holes_ = course ? ConquestRules::HolesOf(course->Id) : decltype(holes_)();
    if (holes_.empty()) {
        RefreshMarkers({});
        GolfDebug::LogError(kHoleScreen,
                            " , RefreshHole , hole config not found , courseId = ", course ? course->Id : 0);
        return false;
    }
    const auto progress = ConquestProgress::Of(*course);
    courseNameTitleText->text = course->Name;
    holeMapImage->sprite = IconUtil::GetLGConquestCourseHoleMap(course->Id);
    RefreshHoleInfoTopPanel(progress);
    RefreshMarkers(progress);

    const bool isOnMap = std::ranges::any_of(holes_, [this](auto* row) { return row->Hole == selectedHole_; });
    // With 9 holes and 3 passed this is index 3, the fourth hole; with all 9 passed it stays at 8,
    // the last. holes_ is not empty here, so size() - 1 cannot wrap.
    const auto nextIndex = std::min(static_cast<std::size_t>(PassedHoleCount()), holes_.size() - 1);
    // A conquered course keeps the player's choice through a refresh; before that, the next hole
    // is selected again. The markers must already exist, since SelectHole reaches for one per
    // hole.
    SelectHole(progress.IsConquered() && isOnMap ? selectedHole_ : holes_[nextIndex]->Hole, false);
    return true;
}

void LGConquestCourseMatchMapHoleUI::RefreshHoleInfoTopPanel(const ConquestProgress& progress) {
    listMapImage->sprite = IconUtil::GetLGConquestCourseListMap(course_->Id);
    mapPositionText->text = course_->City;
    countryImage->sprite = IconUtil::GetPvpCountryIcon(course_->Country);
    completeIconImageButton->GetNode()->SetActive(progress.IsRewardClaimed());
    weather->SetWind(course_->WindSpeed, course_->WindAngle);
    weather->SetTemp(course_->Temp);
}

void LGConquestCourseMatchMapHoleUI::RefreshMarkers(const ConquestProgress& progress) {
    // PassedHoleCount reads *course_, which is null when no course was chosen, so a progress
    // without a course counts as 0 without calling it.
    const int passedHoles = progress.course ? PassedHoleCount() : 0;
    Extensions::FillChildren<LGConquestCourseMatchMapHoleItem>(holeRoot, holes_.size(), [&](auto& marker, int i) {
        RectTransform* const rect = RectTransform::Of(marker.GetNode());
        rect->SetAnchors({0, 1}, {0, 1});
        rect->SetAnchoredPosition(PositionOf(*holes_[i]));
        const bool isLast = i + 1 == static_cast<int>(holes_.size());
        // With 3 holes passed, indexes 0 to 2 are HasPass, 3 is NotPass and the rest NotOpen. When
        // all are passed, no index equals passedHoles and none is NotPass.
        marker.SetData(*holes_[i], isLast ? std::nullopt : std::optional(PositionOf(*holes_[i + 1])),
                       i < passedHoles    ? HoleState::HasPass
                       : i == passedHoles ? HoleState::NotPass
                                          : HoleState::NotOpen,
                       [this](int hole) { OnSelectHole(hole); });
    });
}

int LGConquestCourseMatchMapHoleUI::PassedHoleCount() const {
    const auto progress = ConquestProgress::Of(*course_);
    const int count = static_cast<int>(holes_.size());
    // A conquered course counts as fully passed whatever number the record holds. Otherwise the
    // count is kept within the shown holes: 12 passed with 9 holes shown gives 9.
    return progress.IsConquered() ? count : std::clamp(progress.PassedHoles(), 0, count);
}

LGConquestCourseMatchMapHoleItem* LGConquestCourseMatchMapHoleUI::Marker(int index) const {
    return holeRoot->Children().at(static_cast<std::size_t>(index))->GetOrThrow<LGConquestCourseMatchMapHoleItem>();
}

// Finds the marker by hole number, not by index, and gives null when the number is not on the map,
// which callers must allow for.
RectTransform* LGConquestCourseMatchMapHoleUI::BattleAnimTarget() const {
    for (int i = 0; i < static_cast<int>(holes_.size()); ++i) {
        if (holes_[i]->Hole == selectedHole_) return RectTransform::Of(Marker(i)->GetNode());
    }
    return nullptr;
}

void LGConquestCourseMatchMapHoleUI::RefreshCountdown() {
    if (holes_.empty()) return;
    const auto progress = ConquestProgress::Of(*course_);
    // gotoPanel tells what was last drawn. When it disagrees with the progress, the car has set
    // off or arrived since, and the whole map is redrawn, markers and buttons included.
    if (progress.IsTravelling() != gotoPanel->IsActiveSelf()) return RefreshUI();
    // The button text may hold the deadline of an unfinished game, so it is renewed each second
    // too.
    if (!progress.IsTravelling()) return RefreshUnfinishedHole();
    leftTimeText->text = Utility::FormatLeftTimeByMilliseconds(progress.MillisecondsToArrival());
    RefreshCarPosition(false);
}

// ── the selected hole ──

void LGConquestCourseMatchMapHoleUI::OnSelectHole(int hole) {
    const auto progress = ConquestProgress::Of(*course_);
    // Free choice of a hole begins once the course is conquered; until then a press just explains.
    // With 3 holes passed, index 1 says to retry later, 5 that a previous hole is not passed, and
    // 3 that the car is on its way or that this is the current hole.
    if (progress.IsConquered()) return SelectHole(hole, true);
    const auto row = std::ranges::find(holes_, hole, &ConfPvpConquestCourseMap::Hole);
    const auto index = row - holes_.begin(), passedHoles = decltype(index){PassedHoleCount()};
    UIUtil::ShowTip(UIUtil::Local(index < passedHoles       ? "cs_conquest_retry_after_all_holes_tip"
                                  : index > passedHoles     ? "cs_conquest_previous_hole_not_passed_tip"
                                  : progress.IsTravelling() ? "cs_conquest_heading_to_hole_tip"
                                                            : "cs_conquest_current_hole_tip"));
}

void LGConquestCourseMatchMapHoleUI::SelectHole(int hole, bool animateCar) {
    // Selecting the same hole again, as a refresh may do, places the car without animation.
    const bool isNewHole = hole != std::exchange(selectedHole_, hole);
    for (int i = 0; i < static_cast<int>(holes_.size()); ++i) Marker(i)->SetSelected(holes_[i]->Hole == hole);
    RefreshSelectedHoleInfo();
    RefreshCarPosition(animateCar && isNewHole);
}

void LGConquestCourseMatchMapHoleUI::RefreshSelectedHoleInfo() {
    const auto found = std::ranges::find(holes_, selectedHole_, &ConfPvpConquestCourseMap::Hole);
    if (found == holes_.end()) return;
    const ConfPvpConquestCourseMap& row = **found;
    const auto progress = ConquestProgress::Of(*course_);
    selectHoleText->text = Utility::SafeFormat(UIUtil::Local("cs_hole_conquest_hole"), row.Hole, holes_.size());
    const bool isPassed = found - holes_.begin() < PassedHoleCount();
    completePanel->SetActive(isPassed);
    holeFacts->SetData(row);
    RefreshBestScore(row);

    const bool travelling = progress.IsTravelling();
    gotoPanel->SetActive(travelling);
    targetPanel->SetActive(!travelling);
    gotoHoleText->text = Utility::SafeFormat(UIUtil::Local("cs_goto_hole"), row.Hole);
    leftTimeText->text = Utility::FormatLeftTimeByMilliseconds(progress.MillisecondsToArrival());
    targetText->text = row.Desc;
    const auto rewards = LGRewardUtil::StrToRewardList(row.Reward);
    RewardUtil::SetItemDataListToFixRewardItemList(rewards, rewardItemList, true);
    // Runs for a passed hole and stops at the shorter list: 3 cells and 2 rewards redraw 2 cells.
    for (int i = 0; isPassed && i < std::min(rewardItemList.Count(), static_cast<int>(rewards.size())); ++i) {
        // Grey, because the player already has this reward.
        rewardItemList[i]->SetData(rewards[static_cast<std::size_t>(i)], 1, true);
    }

    RefreshUnfinishedHole();
    speedUpButton->GetNode()->SetActive(travelling);
    retryButton->GetNode()->SetActive(progress.IsConquered());
    fightButton->GetNode()->SetActive(!travelling && !progress.IsConquered());
    costItemImage->sprite = IconUtil::GetItemIcon(MakeOneItem(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD));
    speedUpCostText->text = "-1";
}

void LGConquestCourseMatchMapHoleUI::RefreshUnfinishedHole() {
    const UnfinishedGame& unfinishedHole = LG::Match().UnfinishedConquestHole();
    const bool isUnfinished =
        unfinishedHole && unfinishedHole.courseId == course_->Id && unfinishedHole.hole == selectedHole_;
    fightText->text = isUnfinished ? UnfinishedHoleText("cs_lg_hole_waits", unfinishedHole.deadline)
                                   : UIUtil::Local("cs_welcome_enter");
    retryText->text = isUnfinished ? fightText->text : UIUtil::Local("cs_conquest_again");
}

void LGConquestCourseMatchMapHoleUI::RefreshBestScore(const ConfPvpConquestCourseMap& row) {
    const proto::ConquestCourseMap* best = nullptr;
    for (const auto& record : LG::Data().UpdateListData().conquestcoursemap()) {
        // Several records may match a hole; the one with the highest id wins, whatever its
        // strokes.
        if (record.courseid() == row.CourseId && record.hole() == row.Hole && (!best || record.id() > best->id()))
            best = &record;
    }
    std::string score = "--";
    // A record without a played match or strokes shows "--" like a missing one. Otherwise 3
    // strokes on a par 4 pass -1 to GetStrokesStr.
    if (best && best->matchcount() > 0 && best->strokes() > 0) {
        score = Utility::SafeFormat(UIUtil::Local("cs_conquest_best_num"), best->strokes(),
                                    Utility::GetStrokesStr(best->strokes() - row.Par));
    }
    bestParText->text = Utility::SafeFormat(UIUtil::Local("cs_conquest_best_title"), score);
}

void LGConquestCourseMatchMapHoleUI::RefreshCarPosition(bool animate) {
    // The argument is an index into holes_, as for Marker, not a hole number.
    const auto markerTransform = [this](int hole) { return RectTransform::Of(Marker(hole)->GetNode()); };
    const auto progress = ConquestProgress::Of(*course_);
    const int nextIndex = std::min(PassedHoleCount(), static_cast<int>(holes_.size()) - 1);
    // A conquered course parks the car at the selected hole; a journey drives it from marker
    // nextIndex - 1 to nextIndex. The first hole has no marker before it, so there the car parks
    // even while travelling.
    if (progress.IsConquered()) {
        if (const RectTransform* const selectedMarker = BattleAnimTarget()) carImage->Park(selectedMarker, animate);
    } else if (nextIndex > 0 && progress.IsTravelling()) {
        carImage->Drive(markerTransform(nextIndex - 1), markerTransform(nextIndex), progress.TravelProgress());
    } else {
        carImage->Park(markerTransform(nextIndex), animate);
    }
}

// ── a speed-up ──

void LGConquestCourseMatchMapHoleUI::OnClickSpeedUpButton() {
    if (isSpeedingUp_ || !course_ || !ConquestProgress::Of(*course_).IsTravelling()) return;
    PlayClickAndLog(kHoleScreen, "SpeedUpButton");
    if (!HasSpeedUp()) return UIUtil::ShowTip(UIUtil::Local("cs_goods_not_enougn"));
    if (LGConquestSpeedUpConfirmUI::ShouldSkipConfirmation()) return UseSpeedUpItem();
    UIController::Instance().OpenWindow<LGConquestSpeedUpConfirmUI>(
        std::make_shared<LGConquestSpeedUpConfirmUIProperties>([self = Ref(this)] {
            // The confirm window may outlive this screen, so the callback holds a Ref and checks
            // it.
            if (self) self->UseSpeedUpItem();
        }));
}

// Checks again whether the car is travelling, because it may have arrived while the player was asked to confirm.
void LGConquestCourseMatchMapHoleUI::UseSpeedUpItem() {
    const auto progress = ConquestProgress::Of(*course_);
    if (isSpeedingUp_ || !progress.IsTravelling()) return;
    if (!HasSpeedUp()) return UIUtil::ShowTip(UIUtil::Local("cs_goods_not_enougn"));
    // Must be stored before the request is sent, because the changed records may come before the
    // reply and need this time to compare with.
    turboEndTimeBeforeSpeedUp_ = progress.record->turboendtime();
    isSpeedingUp_ = true;
    speedUpButton->interactable = false;
    const auto onReply = [this](proto::RetCode code, const auto&) {
        isSpeedingUp_ = false;
        speedUpButton->interactable = true;
        if (code != proto::RetCode::SUCCESS) turboEndTimeBeforeSpeedUp_.reset();
        // Still set means the animation has not played yet, so the refresh tries again with the
        // records at hand.
        if (turboEndTimeBeforeSpeedUp_ && GetNode()->IsActive()) RefreshUI();
    };
    LG::Network().SendConquestCourseSpeedup({this, onReply});
}

// The new arrival time comes with the changed records, before or after the reply. This is called for both, and plays
// the animation as soon as the new time is known.
void LGConquestCourseMatchMapHoleUI::TryPlaySpeedUpSuccessAnimation() {
    const auto progress = ConquestProgress::Of(*course_);
    if (!turboEndTimeBeforeSpeedUp_ || !progress.record) return;
    // With 1000 stored, a record that still says 1000 keeps waiting, and one that says 700 goes
    // on. The stored time is then cleared, so one speed-up plays once.
    if (progress.record->turboendtime() >= *turboEndTimeBeforeSpeedUp_) return;
    turboEndTimeBeforeSpeedUp_.reset();
    if (gotoEffect->GetNode()->IsActive()) gotoEffect->Play(kRoadClip, true);
    if (carImage->GetNode()->IsActive()) carImage->Appear();
}

void LGConquestCourseMatchMapHoleUI::ResetSpeedUpAnimationState() {
    turboEndTimeBeforeSpeedUp_.reset();
    carImage->Stop();
}

// ── starting the hole ──

void LGConquestCourseMatchMapHoleUI::StartFight(const char* buttonName, Button* pressedButton) {
    if (isStartingFight_ || !course_ || selectedHole_ <= 0) return;
    PlayClickAndLog(kHoleScreen, buttonName);
    isStartingFight_ = true;
    const auto onReply = [this, pressed = Ref(pressedButton)](proto::RetCode code, const auto& reply) {
        // Stays set after a success, which blocks a second start while the hole is being entered;
        // a failed or empty reply clears it for another try.
        isStartingFight_ = code == proto::RetCode::SUCCESS && reply->has_info();
        if (isStartingFight_) {
            EnterHole(reply, reply->mutable_info(), *this, pressed.Get());
        } else if (IsOpen()) {
            RefreshSelectedHoleInfo();
        }
    };
    LG::Network().SendConquestCourseStart(course_->Id, selectedHole_, {this, onReply});
}
