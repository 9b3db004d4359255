// The league's lobby: who the player is, and the ways on from here.
#pragma once

#include "engine/canvas/Image.h"
#include "league/lobby/screens/LGMainModes.h"
#include "league/screens/LGAllResourceItem.h"
#include "league/screens/TicketPanel.h"
#include "ui/framework/Screen.h"

class LGMainUI final : public APanelController<> {
public:
    Field<LGAllResourceItem> lGAllResourceItem{this, "lGAllResourceItem"};
    Field<TicketPanel> ticketPanel{this, "ticketPanel"};
    Field<Button> settingButton{this, "settingButton"}, returnBtn{this, "returnBtn"},
        changeModeBtn{this, "changeModeBtn"};
    Field<Image> playerIcon{this, "playerIcon"}, nationalIcon{this, "nationalIcon"};
    Field<Text> palyerName{this, "palyerName"}, myCupNumText{this, "myCupNumText"};
    Field<LGMainModes> modes{this, "modes"};

    // For the wipes from and to a hole.
    RectTransform* BattleAnimFitPanel() const { return RectTransform::Of(GetNode()); }
    RectTransform* WeeklyBattleAnimTarget() const {
        return RectTransform::Of(modes->weekly->weeklyMatchLogoButton->GetNode());
    }
    void RefreshWeeklyMatchAfterBattle() { modes->weekly->Refresh(); }

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void RefreshPlayerInfo();
    void OnClickSettingButton();
    void OnClickReturnBtn();
    void OnClickChangeModeBtn();
};
