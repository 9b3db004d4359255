// Runs a round of the green challenge: aiming, the stroke, the roll and the next aim, until the server ends the round.
// The server decides each stroke, and the screen replays it from the server's reply. Whenever something may have been
// missed, the game is read from the server again, and the ball jumps to where it lies.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "league/GreenMatch.h"
#include "league/green/GreenChallengeGuideState.h"
#include "league/green/screens/GreenChallengeAudio.h"
#include "league/green/screens/GreenChallengeDragInput.h"
#include "league/green/screens/GreenChallengeView.h"

struct ConfPvpGreenCourseMap;

// `Synchronizing`: the game is being read from the server again. `WaitingForEnd`: the time is over, the ball is in, or
// the round could not be loaded.
NAMED_ENUM(GreenState, Aiming, WaitingForStrike, Striking, Rolling, CameraMoving, Celebrating, Synchronizing,
           WaitingForEnd, Finished, Closing);

class GreenChallengeController final : public Component, public PullListener {
public:
    // Near the hole the player need not aim: after this time, the ball is putted straight into the cup.
    static constexpr double AutoPuttDelaySeconds = 2;

    Field<GreenChallengeView> sceneImage{this, "sceneImage"};
    Field<GreenChallengeDragInput> dragInput{this, "dragInput"};
    Field<GreenChallengeAudio> shotAudio{this, "shotAudio"};
    // Visible to players.
    Field<Text> statusText{this, "statusText"}, powerText{this, "powerText"}, angleText{this, "angleText"};
    Field<Button> exitButton{this, "exitButton"};  // appears after a load error or a long wait
    // Visible only to those who design greens.
    Field<Text> distanceText{this, "distanceText"}, strokeText{this, "strokeText"}, timerText{this, "timerText"};
    Field<Text> detailText{this, "detailText"}, previewButtonText{this, "previewButtonText"};
    Field<Text> resultTitle{this, "resultTitle"}, resultDetail{this, "resultDetail"};
    // Despite its name, this button closes the screen, like exitButton. It is disabled during a restart.
    Field<Button> resultRestartButton{this, "resultRestartButton"};
    Field<Slider> gridDensitySlider{this, "gridDensitySlider"};
    Field<Text> gridDensityText{this, "gridDensityText"};
    Field<Button> trajectoryStyleButton{this, "trajectoryStyleButton"};
    Field<Text> trajectoryStyleText{this, "trajectoryStyleText"};

    Value<float> minimumDrag{this, "minimumDrag", 0.3f};  // 0 to 1; shorter pulls don't play the putt
    Value<float> fullPowerSpeed{this, "fullPowerSpeed", GreenChallengeSession::DefaultFullPowerSpeed};

    Signal<void()> CloseRequested;

    // ── called by the screen ──
    void Open(bool openingLocked);
    void Close();
    void Exit();
    // Starts another round after the end of this one, for another ticket. No button of the game calls it.
    void Restart();
    void BindEvents();
    void UnbindEvents();
    void SetOpeningLocked(bool locked);  // locked during the countdown, when the player can't aim yet
    void SetFullPowerSpeed(double speed);
    bool TryUsePutterGuide();

    GreenChallengeSession* Session() const { return session_.get(); }
    const ConfPvpGreenCourseMap* CourseMap() const { return courseMap_; }
    bool CanAim() const;
    bool CanDrag() const override { return CanAim() && !NearHole(); }
    float Remaining() const;  // seconds
    bool IsFinished() const { return state_ == GreenState::Finished; }
    bool NearHole() const { return session_ && session_->NearHole(); }
    std::string_view Phase() const { return EnumName(state_); }
    bool IsPutterGuideActive() const { return guide_ && guide_->IsActive(); }
    std::int64_t RemainingPutterGuides() const { return guide_ ? guide_->Remaining() : 0; }
    bool CanClickPutterGuide() const;

    // ── called by GreenChallengeDragInput ──
    void Preview(float amount, float degrees) override;
    void Release(float amount, float degrees) override;
    void CancelDrag() override;

    void OnCreate() override { dragInput->listener = this; }
    void OnFrame() override;
    void OnDisable() override { Close(); }
    void OnDestroy() override { UnbindEvents(); }

private:
    void EnterState(GreenState state);
    void LoadRound();
    int ConfigureEquipment();  // returns the putter's id
    void RefreshPutterGuide();
    void CompleteGuideStroke();

    void PrepareStroke();
    void RefreshPullTexts();  // shows the pull's power and angle, and what to do next
    void PredictPath();
    void RunAutoPutt();
    void Submit(float amount, float degrees, bool isAutomatic);
    void OnStrikeReply(const GreenShot& predicted, bool isAutomatic, proto::RetCode code,
                       const proto::MatchGreenStrikeResp* reply);
    void StartRoll();
    Coroutine StrikeAndPlay(GreenShot shot);
    Coroutine PlayShot(GreenShot shot, bool withPutter);
    void OnRollEnded(const GreenShot& shot);

    void StopStrokeAnimation();  // ends the stroke's animation and hides the preview
    void Synchronize();
    void OnSynchronized(proto::RetCode code);
    void WaitForEnd();
    void OnMatchEnd(const proto::NotifyMatchGreenEnd& notify);
    void FinishFromServer();

    void ShowStatus(const char* key);
    void ShowCountdown();
    void RefreshHud(bool includeDetails);
    void ChangeGridDensity(float value);
    void ApplyTrajectoryStyle();

    GreenState state_ = GreenState::Closing;
    std::unique_ptr<GreenChallengeSession> session_;
    std::shared_ptr<proto::MatchGreenGameInfoData> game_;
    std::optional<GreenChallengeGuideState> guide_;
    const ConfPvpGreenCourseMap* courseMap_ = nullptr;
    int guideBonusPercent_ = 0;
    std::int64_t roundEndTime_ = 0, ownerUid_ = 0;
    int viewVersion_ = 0;  // increased when the round is closed: replies to earlier requests are ignored
    bool openingLocked_ = false, pendingPreview_ = false, autoPuttPending_ = false, needsResync_ = false;
    bool autoPuttFailed_ = false, groundGlow_ = true;
    double autoPuttReadyAt_ = 0, nextSyncAt_ = 0, waitingSince_ = 0;  // seconds of real time
    float dragPower_ = 0, aimDegrees_ = 0, secondsSincePrediction_ = 0;
    GreenShot previewShot_;
    ScopedListeners listeners_;
};
