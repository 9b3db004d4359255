// One round of the green challenge on this device: aim, stroke, roll, the next place, until the server ends it. Every
// stroke is the server's; what is seen meanwhile is replayed from its answer. After anything that may have been missed
// the game is read anew, and the ball jumps to where it lies.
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

// `Synchronizing`: the game is being read anew; `WaitingForEnd`: its time is over, or the ball is in.
NAMED_ENUM(GreenState, Aiming, WaitingForStrike, Striking, Rolling, CameraMoving, Celebrating, Synchronizing,
           WaitingForEnd, Finished, Closing);

class GreenChallengeController final : public Component, public PullTarget {
public:
    static constexpr double AutoPuttDelaySeconds = 2;

    Field<GreenChallengeView> sceneImage{this, "sceneImage"};
    Field<GreenChallengeDragInput> dragInput{this, "dragInput"};
    Field<GreenChallengeAudio> shotAudio{this, "shotAudio"};
    // While playing.
    Field<Text> statusText{this, "statusText"}, powerText{this, "powerText"}, angleText{this, "angleText"};
    Field<Button> exitButton{this, "exitButton"};  // only where nothing goes on
    // For those who tune greens.
    Field<Text> distanceText{this, "distanceText"}, strokeText{this, "strokeText"}, timerText{this, "timerText"};
    Field<Text> detailText{this, "detailText"}, previewButtonText{this, "previewButtonText"};
    Field<Text> resultTitle{this, "resultTitle"}, resultDetail{this, "resultDetail"};
    Field<Button> resultRestartButton{this, "resultRestartButton"};  // leads out, like the other; off during a restart
    Field<Slider> gridDensitySlider{this, "gridDensitySlider"};
    Field<Text> gridDensityText{this, "gridDensityText"};
    Field<Button> trajectoryStyleButton{this, "trajectoryStyleButton"};
    Field<Text> trajectoryStyleText{this, "trajectoryStyleText"};

    Value<float> minimumDrag{this, "minimumDrag", 0.3f};  // a pull up to it is not played
    Value<float> fullPowerSpeed{this, "fullPowerSpeed", GreenChallengeSession::DefaultFullPowerSpeed};

    Signal<void()> CloseRequested;

    // ── the screen's part ──
    void Open(bool openingLocked);
    void Close();
    void Exit();
    void Restart();  // another round, after the end and for another ticket; no button of the game's own asks for it
    void BindEvents();
    void UnbindEvents();
    void SetOpeningLocked(bool locked);  // the countdown runs: nobody aims yet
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

    // ── the finger's ──
    void Preview(float amount, float degrees) override;
    void Release(float amount, float degrees) override;
    void CancelDrag() override;

    void OnCreate() override { dragInput->target = this; }
    void OnFrame() override;
    void OnDisable() override { Close(); }
    void OnDestroy() override { UnbindEvents(); }

private:
    void Enter(GreenState state);
    void Load();
    int ConfigureEquipment();  // the putter's id
    void RefreshPutterGuide();
    void CompleteGuideStroke();

    void PrepareStroke();
    void ShowPull();  // its figures, and what to do next
    void PredictPath();
    void RunAutoPutt();
    void Submit(float amount, float degrees, bool automatic);
    void OnStrikeReply(const GreenShot& predicted, bool automatic, proto::RetCode code,
                       const proto::MatchGreenStrikeResp* reply);
    void StartRoll();
    Steps StrikeAndPlay(GreenShot shot);
    Steps PlayShot(GreenShot shot, bool withPutter);
    void AfterRoll(const GreenShot& shot);

    void StopShow();  // whatever moves
    void Synchronize();
    void OnSynchronized(proto::RetCode code);
    void WaitForEnd();
    void OnMatchEnd(const proto::NotifyMatchGreenEnd& notify);
    void FinishFromServer();

    void Say(const char* key);
    void SayCountdown();
    void RefreshHud(bool detail);
    void ChangeGridDensity(float value);
    void ShowTrajectoryStyle();

    GreenState state_ = GreenState::Closing;
    std::unique_ptr<GreenChallengeSession> session_;
    std::shared_ptr<proto::MatchGreenGameInfoData> game_;
    std::optional<GreenChallengeGuideState> guide_;
    const ConfPvpGreenCourseMap* courseMap_ = nullptr;
    int guideBonusPercent_ = 0;
    std::int64_t roundEndTime_ = 0, ownerUid_ = 0;
    int viewVersion_ = 0;  // grows with each close: answers to what came before are dropped
    bool openingLocked_ = false, pendingPreview_ = false, autoPuttPending_ = false, needsResync_ = false;
    bool autoPuttFailed_ = false, groundGlow_ = true;
    double autoPuttReadyAt_ = 0, nextSyncAt_ = 0, stuckSince_ = 0;  // real time
    float drag_ = 0, angle_ = 0, predictionClock_ = 0;
    GreenShot preview_;
    Listening listening_;
};
