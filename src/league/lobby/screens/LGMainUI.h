// The league's lobby: the player's profile, the levels of head-to-head matches, leaderboards, and buttons for
// everything else.
#pragma once

#include "engine/canvas/Image.h"
#include "league/lobby/screens/LGMainCoins.h"
#include "league/lobby/screens/LGMainMatchOSA.h"
#include "league/lobby/screens/LGMainRankBox.h"
#include "league/lobby/screens/SoloGameLobbyCards.h"
#include "league/screens/TicketPanel.h"
#include "ui/framework/Screen.h"
#include "ui/framework/Transitions.h"

// Leaves the mode cards, the leaderboards and the flying coins to their own widgets, and itself
// fills the profile, the red dots and the pager of levels. OnPropertiesSet starts a full refresh;
// RefreshMainAll repeats it together with the entrance animation.
class LGMainUI final : public APanelController<> {
public:
    Field<LGAllResourceItem> lGAllResourceItem{this, "lGAllResourceItem"};
    Field<TicketPanel> ticketPanel{this, "ticketPanel"};
    Field<Button> settingButton{this, "settingButton"}, returnBtn{this, "returnBtn"},
        changeModeBtn{this, "changeModeBtn"};
    Field<Button> shopBtn{this, "shopBtn"}, questBtn{this, "questBtn"}, battlePassButton{this, "battlePassButton"};
    Field<Node> questBtnRedDot{this, "questBtnRedDot"}, battlePassRedDot{this, "battlePassRedDot"};
    Field<Image> playerIcon{this, "playerIcon"}, nationalIcon{this, "nationalIcon"};
    Field<Text> palyerName{this, "palyerName"}, myCupNumText{this, "myCupNumText"},
        titleContentText{this, "titleContentText"};
    Field<LGMainMatchOSA> lGMainMatchOSA{this, "lGMainMatchOSA"};
    Field<LGMainCoins> coinFlyRoot{this, "coinFlyRoot"};
    Field<WindowFX> lGMainUIWindowFX{this, "lGMainUIWindowFX"};  // animates the buttons' entrance, also after a hole
    Field<SoloGameLobbyCards> modes{this, "modes"};
    Field<LGMainRankBox> rankBox{this, "rankBox"};

    Field<Node> debugButtonPanel{this, "debugButtonPanel"};  // for developers; hidden at each refresh
    Field<Button> developBtnPVE{this, "developBtnPVE"}, developBtnPVP{this, "developBtnPVP"},
        coinTestBtn1{this, "coinTestBtn1"}, coinTestBtn2{this, "coinTestBtn2"}, coinTestBtn3{this, "coinTestBtn3"};

    // Widgets from which the wipe to a hole starts and at which the wipe back ends.
    RectTransform* BattleAnimFitPanel() const { return RectTransform::Of(GetNode()); }
    // Depends on the page that the pager shows at the moment of the call, so ask again after a
    // page turn instead of keeping the pointer.
    RectTransform* BattleAnimTarget() const { return lGMainMatchOSA->GetCurrentVisibleEnterMainMatchButton(); }
    RectTransform* WeeklyBattleAnimTarget() const {
        return RectTransform::Of(modes->weekly->weeklyMatchLogoButton->GetNode());
    }

    void OnPropertiesSet() override { RefreshMain(); }
    void OnCreate() override;
    void AfterActive() override { coinFlyRoot->InitCoinPool(); }
    void AddListeners() override;
    // The title's name is written by code from a config table, so it must be set again for a new
    // language. The red dots are redrawn along the way.
    void OnLanguageChange() override { RefreshPlayerInfo(); }
    void RefreshMainAll();
    // Updates the weekly card alone, without requesting the leaderboard again or moving the pager.
    void RefreshWeeklyMatchAfterBattle() { modes->weekly->Refresh(); }

private:
    void RefreshMain();
    void RefreshPlayerInfo();
    void RefreshRedDots();
    // Static because it works only with shared managers and touches no widget of the lobby.
    static void ShowNextMissedNotice();
    void OnClickReturnBtn();
    void OnClickChangeModeBtn();
    void OnClickDevelopBtnPVP();

    // ── the pager ──
    void SetSelectLevelToNowMax();
    void RefreshMainMatch();
    void TurnPage(int delta);
    // Counts from 1; the pager's page is this minus 1. It is set at each refresh and page turn,
    // and read when the pager is filled.
    int selectLevel_ = 1;
};
