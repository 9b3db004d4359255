// The league's green tab: this week's green with its leaderboard, the player's equipment, and the start button, out of
// which the green opens and into which it closes again.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "league/green/screens/GreenEndProperties.h"
#include "league/green/screens/GreenWeek.h"
#include "league/green/screens/LGGreenChallengeBallItem.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

// Besides being a panel, this class is the GreenStartScreen that the green's screen finds by
// dynamic_cast when a round ends. That screen first asks CanUseBattleAnimTarget, then calls
// SetReturningFromBattle(true), and during the way back RefreshAfterBattle followed by
// BattleAnimTarget; SetReturningFromBattle(false) comes last. The display is split into separate
// refresh methods, three of which run again when the language changes. Entering a round has a
// coroutine of its own, with a handle kept as a member.
class LGGreenChallengeEnterUI final : public APanelController<>, public GreenStartScreen {
public:
    Field<LGGreenChallengeRankOSA> rankOSA{this, "rankOSA"};
    Field<Node> waitingPanel{this, "waitingPanel"}, startDarkImage{this, "startDarkImage"},
        putterIcon{this, "putterIcon"};
    Field<Text> statusText{this, "statusText"}, countdownText{this, "countdownText"},
        countdownLabelText{this, "countdownLabelText"}, startText{this, "startText"};
    Field<Text> guideNameText{this, "guideNameText"}, guideDescriptionText{this, "guideDescriptionText"};
    Field<Text> putterStarText{this, "putterStarText"};
    Field<Button> startButton{this, "startButton"}, buyButton{this, "buyButton"}, putterButton{this, "putterButton"};
    Field<RewardItem> pathRewardItem{this, "pathRewardItem"}, ticketResourceItem{this, "ticketResourceItem"},
        diamondResourceItem{this, "diamondResourceItem"}, entryCostItem{this, "entryCostItem"};
    Field<LGGreenChallengeBallItem> freeBallItem{this, "freeBallItem"}, paidBallItem{this, "paidBallItem"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void OnLanguageChange() override {
        RefreshPreparation();
        RefreshResources();
        RefreshState();
    }

    // ── called by the green's screen ──
    bool CanUseBattleAnimTarget() const override;
    // Called straight after RefreshAfterBattle, so the tab has been refreshed before the target is
    // read. If CanUseBattleAnimTarget is false, the caller uses an empty ShrinkTarget instead.
    ShrinkTarget BattleAnimTarget() const override;
    // The caller looks the tab up again before it passes false, so that call is left out if the
    // tab has been hidden meanwhile.
    void SetReturningFromBattle(bool returning) override;
    void RefreshAfterBattle() override;

private:
    void RefreshPreparation();
    void RefreshResources();
    void RefreshState();
    void RefreshBalls();

    bool IsEntryBusy() const;
    void OnStartButton();
    void OnBuyGuide();
    void OnPutter();
    void ShakeEntryCost();
    void EnterBattle();
    Coroutine CaptureAndEnterBattle(std::int64_t vsId);
    void EndEntryTransition();

    GreenWeek week_{this};
    const ConfPvpClub* putter_ = nullptr;
    bool enteringBattle_ = false, returningFromBattle_ = false;
    CoroutineHandle entryCoroutine_;
    Tween entryCostShake_;
};
