// The league's shot screen: one hole at a time, for head-to-head matches and for the three kinds of holes played alone.
// It keeps the order of things; what is seen and heard is the business of its pieces. A further piece is a FightPart
// with a template, a field here, its place in Parts(), and a line in this screen's template.
#pragma once

#include "engine/canvas/Toggle.h"
#include "league/play/screens/BigMap.h"
#include "league/play/screens/EnemyShots.h"
#include "league/play/screens/ExtraGamePanel.h"
#include "league/play/screens/GreenView.h"
#include "league/play/screens/GuideBattle.h"
#include "league/play/screens/HoleBar.h"
#include "league/play/screens/MiniMap.h"
#include "league/play/screens/ShotControls.h"
#include "league/play/screens/ShotShow.h"
#include "league/play/screens/ShotTalk.h"
#include "league/play/screens/SoloHoles.h"
#include "league/play/screens/TurnClock.h"
#include "league/screens/HoleWays.h"
#include "ui/framework/Screen.h"

class LGFightUI final : public APanelController<LGFightUIProperties> {
public:
    Field<Group> battleTransitionContent{this, "battleTransitionContent"};
    Field<Button> returnBtn{this, "returnBtn"};
    Field<Group> waitPanel{this, "waitPanel"};
    Field<Node> debugPanel{this, "debugPanel"};            // for developers; always hidden
    Field<Toggle> enterSwitchBtn{this, "enterSwitchBtn"};  // the strokes are to go in

    Field<HoleBar> holeBar{this, "holeBar"};
    Field<BigMap> bigMap{this, "bigMap"};
    Field<MiniMap> miniMap{this, "miniMap"};
    Field<GreenView> greenView{this, "greenView"};
    Field<ShotShow> shotShow{this, "shotShow"};
    Field<ShotTalk> shotTalk{this, "shotTalk"};
    Field<TurnClock> turnClock{this, "turnClock"};
    Field<EnemyShots> enemyShots{this, "enemyShots"};
    Field<ExtraGamePanel> extraGamePanel{this, "extraGamePanel"};
    Field<ShotControls> shotControls{this, "shotControls"};
    Field<GuideBattle> guideBattle{this, "guideBattle"};
    Field<SoloHoles> soloHoles{this, "soloHoles"};

    static constexpr float kMapTop = -304;  // of the hole's picture, where strokes are counted above it

    FightState state;

    // ── the order of things ──
    void OpenHole();  // everything is drawn from LGMatchManager, and play goes on from there
    void EnterNextPlay(bool isWindowOpen);
    void BeginTurn(bool isWindowOpen);
    void PlayControlPanelEnterAnim(bool isWindowOpen, std::function<void()> entered);  // ... without its clock
    void OnShoot(const SentSwing& swing);
    void CheckPlayEnd();  // of a head-to-head match
    void ShakeEndFlag();  // somebody has holed out
    // Whether a stroke of the player's is being shown. Ends and further holes wait for it.
    bool IsPlayingShootAnim() const { return state.strike.IsPlaying() || isPlayingMyExtraTimeEndAnim_; }

    void PlayShowWaitPanelAnim();
    void PlayHideWaitPanelAnim();

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void WhileHiding() override;

private:
    std::vector<FightPart*> Parts() const;
    void PrepareBattleTransition();
    void ClearAll();
    void EndTurn();                // without a stroke of the player's own
    void GoOn(bool isWindowOpen);  // nothing moves any more: what follows
    void PlayOnceBlueEnd();

    void SendStrike(ConfPvpClubEnum club, const SentSwing& swing);
    template <class Resp>
    auto OnGetShootBack(std::shared_ptr<Resp> CurrentMatch::* place);
    void AfterStrike(PendingStrike::Next next);
    void Land();
    void ShowLanding(bool isFormGreen);
    void OnLanded();
    void PlayMyExtraTimeEndAnim();

    template <class Notify>
    void OnNotifyStrike(const Notify& notify);
    // A stroke of the player's that the server made, or counted, when his time was over.
    void OnTimeOutStrike(const proto::StrikeData& strike);

    bool playBattleTransitionOnActive_ = false, isPlayingMyExtraTimeEndAnim_ = false, isEndProcessStarted_ = false;
    Sequence endProcess_;
};
