// The league's shot screen. It shows one hole at a time, for head-to-head matches and for all solo games but the green
// challenge. It controls the order of events; its parts do most of the drawing and play most of the sounds. To add a
// part, derive it from FightPart, register it in PlayScreens.cpp, and give it a field here, an entry in Parts(), and a
// line in this screen's template. A part that draws something also needs a template of its own.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Toggle.h"
#include "league/play/screens/BallGround.h"
#include "league/play/screens/BigMap.h"
#include "league/play/screens/EnemyShots.h"
#include "league/play/screens/ExtraGamePanel.h"
#include "league/play/screens/GreenView.h"
#include "league/play/screens/GuideBattle.h"
#include "league/play/screens/HoleBar.h"
#include "league/play/screens/LandBall.h"
#include "league/play/screens/MatchEndShow.h"
#include "league/play/screens/MiniMap.h"
#include "league/play/screens/ShotControls.h"
#include "league/play/screens/ShotShow.h"
#include "league/play/screens/ShotTalk.h"
#include "league/play/screens/SoloHoles.h"
#include "league/play/screens/TurnClock.h"
#include "league/screens/HoleTransitions.h"
#include "ui/framework/Screen.h"

class LGFightUI final : public APanelController<LGFightUIProperties> {
public:
    Field<Group> battleTransitionContent{this, "battleTransitionContent"};
    Field<RectTransform> playPanel{this, "playPanel"};  // all but the bar at the top
    Field<Button> returnBtn{this, "returnBtn"};
    Field<Group> waitPanel{this, "waitPanel"};
    Field<Node> debugPanel{this, "debugPanel"};            // for developers; only scripts in tests/drive show it
    Field<Toggle> enterSwitchBtn{this, "enterSwitchBtn"};  // on: the server is asked to hole each stroke

    Field<HoleBar> holeBar{this, "holeBar"};
    Field<RectTransform> landPanel{this, "landPanel"};
    Field<BallGround> ballGround{this, "ballGround"};
    Field<LandBall> landBall{this, "landBall"};  // lies over the same area
    Field<BigMap> bigMap{this, "bigMap"};
    Field<MiniMap> miniMap{this, "miniMap"};
    Field<GreenView> greenView{this, "greenView"};
    Field<ShotShow> shotShow{this, "shotShow"};
    Field<ShotTalk> shotTalk{this, "shotTalk"};
    Field<TurnClock> turnClock{this, "turnClock"};
    Field<EnemyShots> enemyShots{this, "enemyShots"};
    Field<ExtraGamePanel> extraGamePanel{this, "extraGamePanel"};
    Field<MatchEndShow> matchEndShow{this, "matchEndShow"};
    Field<ShotControls> shotControls{this, "shotControls"};
    Field<GuideBattle> guideBattle{this, "guideBattle"};
    Field<SoloHoles> soloHoles{this, "soloHoles"};

    FightState state;

    // ── the order of events ──
    void OpenHole();  // draws LGMatchManager's current hole and continues the game there
    void EnterNextPlay(bool isWindowOpen);
    void BeginTurn(bool isWindowOpen);
    // Only shows the controls of a turn, without starting its clock.
    void PlayControlPanelEnterAnim(bool isWindowOpen, std::function<void()> onEntered);
    void OnShoot(const SentSwing& swing);
    void CheckPlayEnd();   // shows the result of a head-to-head match if it has ended
    void ShakeHoleFlag();  // called when a player has holed out
    // Whether a stroke of the player is being shown. Results and the next hole wait for its end.
    bool IsPlayingShootAnim() const { return state.pendingStrike.IsInProgress() || isPlayingMyExtraTimeEndAnim_; }

    void PlayShowWaitPanelAnim();
    void PlayHideWaitPanelAnim();

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void OnLateFrame() override;
    void WhileHiding() override;

private:
    std::vector<FightPart*> Parts() const;
    void PrepareBattleTransition();
    void PositionLandPanel();
    void ClearAll();
    void EndTurn();                        // ends a turn in which the player has not played a stroke
    void ContinueGame(bool isWindowOpen);  // decides what follows when all animations have ended
    void PlayOnceBlueEnd();

    void SendStrike(ConfPvpClubEnum club, const SentSwing& swing);
    template <class Resp>
    auto OnGetShootBack(std::shared_ptr<Resp> CurrentMatch::* replyMember);
    void HandleNextAction(PendingStrike::NextAction next);
    void ShowLandingAndFlightData();  // shows the landing and, except for putts, the data of the flight
    void ShowBallLanding(bool isFormGreen);
    void WalkToBall();
    void OnLanded();
    void PlayMyExtraTimeEndAnim();

    template <class Notify>
    void OnNotifyStrike(const Notify& notify);
    // Handles a stroke that the server has made or counted for the player because their time was over.
    void OnTimeOutStrike(const proto::StrikeData& strike);

    bool playBattleTransitionOnActive_ = false, isPlayingMyExtraTimeEndAnim_ = false, isResultScheduled_ = false;
    bool hasSkippedLanding_ = false;  // the server has struck again while its last stroke was being shown
    Sequence resultSequence_;
};
