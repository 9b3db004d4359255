// The start screen of the weekly round. It shows the round's holes, the player's best round and rank, and how many
// rounds and how much time are left.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "league/WeeklySeason.h"
#include "league/modes/screens/HolePages.h"
#include "league/screens/HoleFacts.h"
#include "league/screens/TicketPanel.h"
#include "league/screens/WeatherItem.h"
#include "ui/framework/Screen.h"

class LGWeeklyMatchUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"}, tipsButton{this, "tipsButton"}, startBtn{this, "startBtn"},
        rankButton{this, "rankButton"}, rankPanelButton{this, "rankPanelButton"};
    Field<Text> startText{this, "startText"};
    Field<Node> startPrice{this, "startPrice"}, startBtnRedDot{this, "startBtnRedDot"};
    Field<TicketPanel> ticketPanel{this, "ticketPanel"};
    Field<HolePages> pages{this, "pages"};
    Field<Text> mapNameText{this, "mapNameText"}, holeText{this, "holeText"};
    Field<HoleFacts> holeFacts{this, "holeFacts"};
    Field<WeatherItem> weather{this, "weather"};
    Field<Text> strokesText{this, "strokesText"}, scoreText{this, "scoreText"}, playsText{this, "playsText"},
        rankText{this, "rankText"}, leftTimeText{this, "leftTimeText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void OnLanguageChange() override { OnPropertiesSet(); }

private:
    void Refresh();
    void RefreshMapInfo(int hole);
    void RefreshPlayerInfo();
    void RefresTimeLeft();
    void RefreshStartButton();
    void OnClickStartBtn();
    void StartOrResumeRound(const char* refusalTextKey);

    WeeklySeason::Course course_;
    bool isStartingFight_ = false;  // true until the request fails, the client reconnects or the screen opens again
};
