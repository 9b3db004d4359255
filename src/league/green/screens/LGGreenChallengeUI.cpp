/*
 * Runs the display around a round of putting, while the controller in `challenge` holds the
 * session, the clock and the phase. OnPropertiesSet resets the flags and opens the controller,
 * AfterActive starts the countdown, and OnLateFrame then polls the controller and opens the result
 * once it has finished. Confirming the result leads through OnResultConfirmed back to the start
 * screen, with a wipe if that screen can serve as its target. The flags isOpening_,
 * resultPresented_ and returningToEntry_ decide what each frame may do.
 */
#include "league/green/screens/LGGreenChallengeUI.h"

#include <proto/proto_match_green.pb.h>

#include <cmath>
#include <numeric>

#include "core/AudioManager.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Touch.h"
#include "league/LG.h"
#include "league/green/GreenScore.h"
#include "league/green/screens/GreenEndProperties.h"
#include "ui/common/UIUtil.h"

class LGGreenChallengeEndUI;

namespace {
constexpr Color kClockGold{1, 0.78f, 0.32f, 1}, kPale{0.757f, 0.82f, 0.808f, 1};
constexpr float kGoldClockSeconds = 60;  // the clock is gold during the last 60 seconds

// Null without a frame or while the panel is not shown. Callers look it up afresh each time
// instead of keeping the pointer, because the panel can be hidden between two steps of the way
// back.
IUIScreenController* FindEntryPanel() {
    UIFrame* const frame = UIController::Instance().Frame();
    return frame && UIController::Instance().IsPanelShow("LGGreenChallengeEnterUI")
               ? frame->GetPanel("LGGreenChallengeEnterUI")
               : nullptr;
}
// A dynamic_cast of null gives null, so one test covers both a missing panel and one of another
// type.
GreenStartScreen* FindStartScreen() { return dynamic_cast<GreenStartScreen*>(FindEntryPanel()); }
}  // namespace

// ── opening ──

void LGGreenChallengeUI::OnPropertiesSet() {
    panelModeButton->GetNode()->SetActive(false);
    // A flag left over from an earlier round would keep the new result from opening or make
    // OnLateFrame return early.
    returningToEntry_ = resultPresented_ = false;
    // This also clears openingEntryTransitionPending_, so a value set before this point is lost.
    StopBattleOpening();
    handBonva->GetNode()->SetActive(false);
    guideCell->ShowIcon();
    if (!LG::Match().IsGreenEnded()) LG::Match().ClearSoloDeadlines();
    // Must follow StopBattleOpening, which would set isOpening_ back to false.
    isOpening_ = LG::Match().ConsumeGreenMatchOpening();
    challenge->Open(isOpening_);
    RefreshPutter();
    SetDebugPanel(false);
    RefreshCourseInfo();
    guideCell->Refresh(*challenge);
    // The countdown is dropped if there is no session, the round is finished, no time is left or
    // the connection is gone. StopBattleOpening then also lifts the controller's opening lock,
    // which matters because Open was told that an opening follows.
    if (isOpening_ && CanPlayCountdown()) {
        openingOverlay->Prepare(RectTransform::Of(fightTimerText->GetNode()->Parent()));
    } else {
        StopBattleOpening();
    }
    AudioManager::Instance().PlayBgmMixing("Nature", 0.5f, true);
}

void LGGreenChallengeUI::AfterActive() {
    idleSince_ = Clock::UnscaledTime();
    // OnPropertiesSet may have dropped the opening, so the flag is tested again here.
    if (isOpening_) StartCoroutine(PlayBattleOpening());
}

void LGGreenChallengeUI::AddListeners() {
    challenge->BindEvents();
    On(challenge->CloseRequested, [this] { UIController::Instance().HidePanel<LGGreenChallengeUI>(); });
    On(panelModeButton, [this] {
        if (isOpening_) return;
        UIUtil::PlayClick();
        SetDebugPanel(!isDebugPanel_);
    });
    On(putterButton, [this] { OnPutter(); });
    On(guideCell->pathGoodsItem, [this] {
        if (!isOpening_) guideCell->ShowTip();
    });
    On(guideCell->pathGoodsUseButton, [this] { guideCell->UsePutterGuide(*challenge); });
    On(devPanel->debugFullPowerSlider->onChange, [this](float speed) {
        challenge->SetFullPowerSpeed(speed);
        devPanel->Refresh(*challenge);
    });
}

void LGGreenChallengeUI::RemoveListeners() {
    StopBattleOpening();
    guideCell->StopEffect();
    challenge->UnbindEvents();
}

void LGGreenChallengeUI::WhileHiding() {
    handBonva->GetNode()->SetActive(false);
    StopBattleOpening();
    // The exchange clears the flag as it is read, so the window is closed only if this screen
    // presented it, and only once even when CloseResultAndExit ran before.
    if (std::exchange(resultPresented_, false)) UIUtil::CloseWindowsIfOpen<LGGreenChallengeEndUI>();
    challenge->Close();
    AudioManager::Instance().StopBgmMixing();
}

bool LGGreenChallengeUI::CanPlayCountdown() const {
    return challenge->Session() && !challenge->IsFinished() && challenge->Remaining() > 0 &&
           LG::Match().IsGreenConnected();
}

Coroutine LGGreenChallengeUI::PlayBattleOpening() {
    // The countdown starts only when the player can see a still picture and the round agrees with
    // the server: the wipe is over, the camera rests, and no synchronization or request is
    // pending.
    co_await Wait::Until([this] {
        const auto& match = LG::Match();
        return IsVisible() && !openingEntryTransitionPending_ && !challenge->sceneImage->CameraMoving() &&
               !match.GreenNeedsSync() && !match.GreenRequestPending() &&
               challenge->Phase() != EnumName(GreenState::Synchronizing);
    });
    // The overlay calls StopBattleOpening when it is done, and that gives the controls back to the
    // player.
    if (isOpening_) openingOverlay->Play([this] { StopBattleOpening(); });
}

// Can be called at any time, also without an opening. It ends a PlayBattleOpening that is still
// waiting, so the overlay cannot start afterwards.
void LGGreenChallengeUI::StopBattleOpening() {
    openingEntryTransitionPending_ = isOpening_ = false;
    StopAllCoroutines();
    openingOverlay->Stop();
    challenge->SetOpeningLocked(false);
}

// ── each frame ──

void LGGreenChallengeUI::OnLateFrame() {
    // Comes before the early returns, so that the hand is also hidden on the way back and without
    // a session.
    UpdateIdleHand();
    if (returningToEntry_) return;
    // The conditions are checked in every frame: a connection lost during the countdown ends it
    // and unlocks the controls.
    if (isOpening_ && !CanPlayCountdown()) StopBattleOpening();
    guideCell->Refresh(*challenge);
    if (!challenge->Session()) return;
    if (challenge->IsFinished() && !resultPresented_) ShowResult();
    if (isDebugPanel_) devPanel->Refresh(*challenge);
    RefreshFightHud();
}

void LGGreenChallengeUI::RefreshFightHud() {
    const GreenChallengeSession* const session = challenge->Session();
    if (!session) return;
    const auto* const course = challenge->CourseMap();
    const float allSeconds = course ? static_cast<float>(course->Time) : 0;
    int strokes = session->Strokes();
    float remainingSeconds = std::min(challenge->Remaining(), allSeconds);  // all of them during the countdown
    if (LG::Match().IsGreenEnded()) {
        // While the last putt rolls, the strokes stay and the clock runs on: a jump would give away that it drops.
        const auto& end = *LG::Match().notifyMatchGreenEnd;
        // With a course time of 180 and a duration of 100, the round ended with 80 seconds left.
        // While the last putt rolls, the clock may run down to 80 and waits there; once the
        // controller has finished, it shows exactly 80.
        const float secondsAtEnd = allSeconds - static_cast<float>(end.duration());
        if (challenge->IsFinished()) {
            strokes = std::accumulate(end.strokes().begin(), end.strokes().end(), 0);
            remainingSeconds = secondsAtEnd;
        }
        remainingSeconds = std::max(remainingSeconds, secondsAtEnd);
    }
    weeklyShotsText->text = Utility::SafeFormat(UIUtil::Local("cs_shots"), strokes);
    // Rounding up keeps the clock from showing zero while time is left. The colour uses the
    // unrounded value: at 59.2 the clock reads 60 seconds and is already gold.
    fightTimerText->text = GreenScore::FormatTime(static_cast<std::int64_t>(std::ceil(remainingSeconds)));
    fightTimerText->color = remainingSeconds < kGoldClockSeconds ? kClockGold : kPale;

    const double slope = std::abs(session->Green().slopeRate);
    slopeStrengthNumText->text = Utility::SafeFormat("{0:P0}", slope);
    const Vec2 downhill = session->Downhill(), toHole = session->Hole() - session->Position();
    const bool isSloped = Dot(downhill, downhill) > 1e-4f;
    // With no slope or with the ball at the hole there is no angle to measure, so the arrow keeps
    // its last rotation.
    if (isSloped && Dot(toHole, toHole) > 1e-4f) {
        // The arrow points straight up when the green falls towards the hole.
        const float radians = std::atan2(downhill.y * toHole.x - downhill.x * toHole.y, Dot(toHole, downhill));
        // The angle is signed and runs from the direction of the hole to the downhill direction.
        // With toHole (0, 1) and downhill (1, 0), atan2(-1, 0) gives -90 degrees.
        slopeDirectionImage->Rect()->SetRotation(radians * 180 / 3.14159265f);
    }
    slopeDirectionImage->GetNode()->SetActive(isSloped && slope > 1e-6);
}

// Shows how to putt when the player has done nothing for a while.
void LGGreenChallengeUI::UpdateIdleHand() {
    const double now = Clock::UnscaledTime();
    const bool isIdle = IsVisible() && !isOpening_ && !isDebugPanel_ && !resultPresented_ && !returningToEntry_ &&
                        challenge->CanDrag() && !challenge->sceneImage->CameraMoving() && Application::IsFocused() &&
                        Touches::Count() == 0;
    // Anything that interrupts idling restarts the wait from the beginning.
    if (!isIdle) idleSince_ = now;
    // The later of the two times counts. If idling began at 100 and the last input came at 103,
    // the hand appears at 111.
    const bool isHandVisible = isIdle && now - std::max(idleSince_, Application::LastInputTime()) >= IdleHandDelay;
    if (isHandVisible) {
        const Vec2 ball = challenge->sceneImage->Rect()->ToWorld()(challenge->sceneImage->BallLocalPosition());
        handBonva->SetWorldPosition({ball.x, ball.y, 0});
    }
    handBonva->GetNode()->SetActive(isHandVisible);
}

// ── around the green ──

void LGGreenChallengeUI::RefreshCourseInfo() {
    const auto& game = LG::Match().matchGreenGameInfoData;
    // Without game info or a matching course, the name falls back to the general title.
    const auto* const course = game ? ConfTable<ConfPvpGreenCourse>().GetByID(game->courseid()) : nullptr;
    std::string name = course ? course->Name.Text() : UIUtil::Local("cs_green_challenge_title");
    if (const auto* const map = challenge->CourseMap())
        name += Utility::SafeFormat(" <color=#F5DC69>(#{0})</color>", map->Hole);
    topPlaceName->text = name;
}

void LGGreenChallengeUI::RefreshPutter() {
    putter_ = OwnedPutter();
    // Without an owned putter, putter_ is null: the button is disabled and the star count becomes
    // a dash.
    putterButton->interactable = putter_ != nullptr;
    putterStarText->text =
        putter_ ? std::to_string(PlayerRecords::GetClubStar(LG::Data().UpdateListData(), putter_->Id)) : "-";
}

void LGGreenChallengeUI::OnPutter() {
    if (isOpening_ || !putter_) return;
    UIUtil::PlayClick();
    UIUtil::ShowHelpTip(putter_->Name.Text(), putter_->Desc.Text());
}

void LGGreenChallengeUI::SetDebugPanel(bool show) {
    // A drag in progress is cancelled first, so that it does not carry on while the panels change.
    if (challenge->dragInput->Dragging()) challenge->dragInput->Cancel();
    isDebugPanel_ = show;
    devPanel->GetNode()->SetActive(show);
    fightPanel->SetActive(!show);
    panelModeText->text = UIUtil::Local(show ? "cs_green_challenge_show_fight" : "cs_green_challenge_show_debug");
    if (show) devPanel->Refresh(*challenge);
    // Returns at once without a session, so SetDebugPanel can also be used while the screen is
    // being set up.
    RefreshFightHud();
}

// ── the end ──

void LGGreenChallengeUI::ShowResult() {
    guideCell->StopEffect();
    SetDebugPanel(false);
    // Set before the window opens, because OnLateFrame calls ShowResult for as long as this is
    // false.
    resultPresented_ = true;
    // notifyMatchGreenEnd must be set here, as it is dereferenced without a test.
    LG::Match().MarkResultSeen(LG::Match().notifyMatchGreenEnd->vsid());
    // The window's callback holds a Ref and does nothing if this screen no longer exists when the
    // player confirms.
    UIController::Instance().OpenWindow<LGGreenChallengeEndUI>(std::make_shared<LGGreenChallengeEndUIProperties>(
        LG::Match().notifyMatchGreenEnd, [self = Ref<LGGreenChallengeUI>(this)] {
            if (self) self->OnResultConfirmed();
        }));
}

void LGGreenChallengeUI::OnResultConfirmed() {
    // A second confirmation is ignored. From here on OnLateFrame also stops updating the display.
    if (std::exchange(returningToEntry_, true)) return;
    if (const auto& end = LG::Match().notifyMatchGreenEnd) LG::Network().SendHaveRead(end->vsid(), 0);
    GreenStartScreen* const startScreen = FindStartScreen();
    // Without a usable start screen there is nothing to shrink into, so the screen closes without
    // the wipe.
    if (!startScreen || !startScreen->CanUseBattleAnimTarget()) return CloseResultAndExit();
    startScreen->SetReturningFromBattle(true);
    LeaveHoleScreen(
        [self = Ref<LGGreenChallengeUI>(this)] {
            // The green is left first; then the start screen is looked up again, refreshed and
            // asked for its target. An empty target is returned if it has gone.
            if (self) self->CloseResultAndExit();
            GreenStartScreen* const startScreen = FindStartScreen();
            if (!startScreen || !startScreen->CanUseBattleAnimTarget()) return ShrinkTarget();
            startScreen->RefreshAfterBattle();
            return startScreen->BattleAnimTarget();
        },
        [] {
            // Captures nothing, so it does not depend on this screen, which may be closed by then.
            if (GreenStartScreen* const startScreen = FindStartScreen()) startScreen->SetReturningFromBattle(false);
        });
}

void LGGreenChallengeUI::CloseResultAndExit() {
    if (std::exchange(resultPresented_, false)) UIUtil::CloseWindowsIfOpen<LGGreenChallengeEndUI>();
    challenge->Exit();
}
