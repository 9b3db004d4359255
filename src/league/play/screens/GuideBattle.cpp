/*
 * Drives the guided match as a state machine: step_ moves through spoken dialogs and shots, and
 * Enter applies the hints, locks and dialog of a step. TryContinueGame takes over each turn from
 * the screen and picks the first step once the controls have come in. A released drag goes through
 * OnDragEnd, which either resets it for another try or lets OnShoot pass a swing to the screen.
 */
#include "league/play/screens/GuideBattle.h"

#include "core/Numbers.h"
#include "league/LG.h"
#include "league/play/screens/LGFightUI.h"
#include "league/screens/LGNpcUI.h"
#include "ui/common/UIUtil.h"

using Step = GuideBattleStep;

// The screen has just cleared its parts, so an early return leaves the guide off for this hole.
void GuideBattle::OnHoleOpened() {
    if (!fight->mapInfo || !LG::Match().match1V1GameInfoData || LG::Match().IsSolo() || !LG::HasBattleGuide()) return;
    step_ = Step::WaitingControlPanel;
    SetGuideControlsLocked(true);
}

// Returning true stops the screen's ContinueGame, so BeginTurn never runs for a guided turn: no
// countdown starts, and dragging stays disabled until a shot step enables it.
bool GuideBattle::TryContinueGame(bool isWindowOpen) {
    if (!IsRunning()) return false;
    SetGuideControlsLocked(true);
    if (LG::Match().IsMyEnd()) {
        Enter(Step::FinalDialog);
        return true;
    }
    step_ = Step::WaitingControlPanel;
    ShowHints();
    screen->PlayControlPanelEnterAnim(isWindowOpen, [this] {
        const proto::ReportData* const report = LG::Match().MyReportData();
        // The step follows from the strokes already stored and the current lie, so a reopened hole
        // resumes at the right place. A missing report counts as zero strokes.
        Enter(GuideSteps::FirstStepOfTurn(report ? report->strikes_size() : 0, fight->IsOnGreen()));
    });
    return true;
}

void GuideBattle::Enter(Step step) {
    if (!IsRunning()) return;  // the screen was closed while the guide spoke
    // Must be set before CheckPlayEnd below, which shows no result while the guide is running.
    step_ = step;
    ShowHints();
    if (step == Step::Finished) {
        SetGuideControlsLocked(false);
        return screen->CheckPlayEnd();
    }
    if (GuideSteps::IsShotReady(step)) return EnableGuideShot();
    const char* const textKey = GuideSteps::DialogTextKey(step);
    if (!textKey) return;
    SetGuideControlsLocked(true);
    // NextStep is looked up when the dialog ends, not when it opens. If Clear has reset step_ by
    // then, Enter does nothing.
    const auto properties = std::make_shared<LGNpcUIProperties>(
        UIUtil::Local(textKey),
        [this, self = Ref<GuideBattle>(this)] { self ? Enter(GuideSteps::NextStep(step_)) : void(); }, true);
    if (step != Step::FinalDialog)
        properties->smallGuideY = step == Step::FirstMapDialog || step == Step::GreenDialog ? -150 : 230;
    UIController::Instance().ShowPanel<LGNpcUI>(properties);
}

void GuideBattle::ShowHints() {
    const StrengthPanel& gauge = *screen->shotControls->strengthPanel;
    const bool marksFullPower = step_ == Step::FirstPowerDialog, marksPowerToHole = step_ == Step::GreenPowerDialog;
    guideMap->SetActive(step_ == Step::FirstMapDialog);
    guideWay->SetActive(step_ == Step::WayDialog);
    guideBestPower->GetNode()->SetActive(marksFullPower || marksPowerToHole);
    if (marksFullPower) guideBestPower->SetWorldPosition(gauge.bestStrengthImage->WorldPosition());
    if (marksPowerToHole) guideBestPower->SetWorldPosition(gauge.holePosPanel->WorldPosition());
}

bool GuideBattle::IsSpeaking() const { return step_ == Step::WaitingControlPanel || GuideSteps::DialogTextKey(step_); }

// ── strokes ──

void GuideBattle::EnableGuideShot() {
    // Forgets the gauge of an earlier stroke, so OnGaugeReady has to be called again before this
    // one counts.
    isStrengthReady_ = false;
    screen->shotControls->SetDragEnabled(true);
}

const RectTransform* GuideBattle::GaugeStopMark() const {
    const StrengthPanel& gauge = *screen->shotControls->strengthPanel;
    return step_ == Step::FirstShotReady    ? gauge.bestStrengthImage.Get()
           : step_ == Step::SecondShotReady ? gauge.holePosPanel.Get()
                                            : nullptr;
}

void GuideBattle::OnDragEnd(bool isStroke) {
    if (!GuideSteps::IsShotReady(step_)) return;
    if (!LG::Match().HasCurrentGame()) return;  // a new login is under way, and will open the hole again
    // The putt is judged by the green view instead of the gauge. Speed is tested first, so a putt
    // that is both too fast and off line gets the strength tip.
    if (step_ == Step::ThirdShotReady) {
        if (screen->greenView->IsSpeedTooFast()) return ResetGuideShot("cs_lg_fight_guide_strength_high_tip");
        if (!screen->greenView->IsInHole()) return ResetGuideShot("cs_lg_fight_guide_aim_tip");
    } else if (!isStroke || !isStrengthReady_) {
        return ResetGuideShot("cs_lg_fight_guide_strength_low_tip");
    }
    OnShoot();
}

void GuideBattle::OnShoot() {
    // The old step still selects the swing below, while step_ has already moved on when the screen
    // starts the stroke.
    const Step finishedStep = std::exchange(step_, GuideSteps::NextStep(step_));
    if (finishedStep == Step::ThirdShotReady) return screen->OnShoot(screen->greenView->SwingToSend());
    // An approach rolls on after its landing, so it gets less than the marked power.
    const double powerToHole = screen->shotControls->strengthPanel->normalBestSpeed;
    // With a mark at 0.6, the approach gets 0.6 * 0.85 = 0.51, sent as 51,000,000; the first shot
    // sends 100,000,000. The lower bound keeps the strength above zero.
    const double power = finishedStep == Step::FirstShotReady ? 1 : std::clamp(powerToHole * 0.85, 0.01, 1.0);
    screen->OnShoot({RoundToInt(power * 100 * 1'000'000), ComputeStrikeAngle(*fight->mapInfo, fight->CurrentLie(), 0)});
}

// Leaves step_ alone, so the player can try the same shot again; nothing is sent.
void GuideBattle::ResetGuideShot(const char* tipKey) {
    isStrengthReady_ = false;
    screen->shotControls->ClearDragAndPuttLine();
    UIUtil::ShowTip(UIUtil::Local(tipKey));
}

// ── between strokes ──

void GuideBattle::SetGuideControlsLocked(bool isLocked) {
    ShotControls& controls = *screen->shotControls;
    for (Button* button : {screen->returnBtn.Get(), controls.strengthPanel->speedScale1Button.Get(),
                           controls.strengthPanel->speedScale2Button.Get()}) {
        button->interactable = !isLocked;
    }
    // Unlocking does not enable dragging: that is left to whoever starts a shot.
    if (isLocked) controls.SetDragEnabled(false);
}

void GuideBattle::OnFrame() {
    if (!IsRunning()) return;
    const bool isShown = step_ == Step::FirstDragDialog || GuideSteps::IsShotReady(step_);
    screen->shotControls->ShowStrikeHint(isShown && !screen->shotControls->IsDragging());
    // Repeated each frame because the screen refits the small map to the comments above it.
    RectTransform::Of(guideWay)->SetHeight(RectTransform::Of(screen->miniMap->GetNode())->Height() + 8);
}

// A reconnect closes and reopens the hole. Without this, the guide would still speak when the player leaves it.
void GuideBattle::OnHiding() {
    if (UIController::Instance().IsPanelShow<LGNpcUI>()) UIController::Instance().HidePanel<LGNpcUI>();
}

void GuideBattle::Clear() {
    // Comes before ShowHints, which hides every mark that does not belong to the current step.
    step_ = Step::None;
    ShowHints();
    SetGuideControlsLocked(false);
}
