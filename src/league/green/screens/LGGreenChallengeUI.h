// The screen for a round of the green challenge. The controller runs the round; the screen adds the countdown, the
// clock, the slope, putter guides and putter, the result, and the way back.
#pragma once

#include "league/green/screens/GreenChallengeController.h"
#include "league/green/screens/GreenGuideCell.h"
#include "league/green/screens/GreenOpening.h"
#include "league/green/screens/GreenTuningPanel.h"
#include "ui/framework/Screen.h"

class GreenStartScreen;

class LGGreenChallengeUI final : public APanelController<> {
public:
    static constexpr double IdleHandDelay = 8;  // seconds

    Field<GreenChallengeController> challenge{this, "challenge"};
    Field<RectTransform> handBonva{this, "handBonva"};  // a hand that shows how to putt; its fingertip is at the pivot
    Field<Node> fightPanel{this, "fightPanel"};
    Field<GreenTuningPanel> devPanel{this, "devPanel"};
    Field<Button> panelModeButton{this, "panelModeButton"};  // hidden from players
    Field<Text> panelModeText{this, "panelModeText"};
    Field<Text> topPlaceName{this, "topPlaceName"}, weeklyShotsText{this, "weeklyShotsText"};
    Field<Text> slopeStrengthNumText{this, "slopeStrengthNumText"}, fightTimerText{this, "fightTimerText"};
    Field<Image> slopeDirectionImage{this, "slopeDirectionImage"};
    Field<Button> putterButton{this, "putterButton"};
    Field<Text> putterStarText{this, "putterStarText"};
    Field<GreenGuideCell> guideCell{this, "guideCell"};
    Field<GreenOpening> openingOverlay{this, "openingOverlay"};

    bool IsDebugPanel() const { return isDebugPanel_; }
    bool IsOpening() const { return isOpening_; }
    // True while the wipe that shows this screen is still running: the countdown waits for it.
    void SetOpeningEntryTransitionPending(bool pending) { openingEntryTransitionPending_ = pending; }

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void WhileHiding() override;
    void OnLateFrame() override;
    void OnLanguageChange() override { RefreshCourseInfo(); }

private:
    Coroutine PlayBattleOpening();
    void StopBattleOpening();
    bool CanPlayCountdown() const;

    void RefreshCourseInfo();
    void RefreshFightHud();
    void RefreshPutter();
    void UpdateIdleHand();
    void SetDebugPanel(bool show);

    void OnPutter();
    void ShowResult();
    void OnResultConfirmed();
    void CloseResultAndExit();

    bool isDebugPanel_ = false, isOpening_ = false, openingEntryTransitionPending_ = false;
    bool resultPresented_ = false, returningToEntry_ = false;
    double idleSince_ = 0;
    const ConfPvpClub* putter_ = nullptr;
};
