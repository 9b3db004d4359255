// The developers' panel of the league. It asks the league's server for changes that would take weeks of play, and opens
// rarely seen screens. Each button but `closeBtn` is a row of the table in LeagueTools.cpp. The server decides who may
// change anything.
#pragma once

#include "engine/canvas/InputField.h"
#include "league/ball/GolfBallistics.h"
#include "league/lobby/screens/LGMainCoins.h"
#include "ui/framework/Screen.h"

class LGDevelopUI final : public APanelController<> {
public:
    Field<LGAllResourceItem> lGAllResourceItem{this, "lGAllResourceItem"};
    Field<LGMainCoins> coinFlyRoot{this, "coinFlyRoot"};  // the lobby's coins would fly behind this panel
    Field<Button> closeBtn{this, "closeBtn"};

    // ── the player ──
    Field<InputField> moneyInput{this, "moneyInput"}, diamondInput{this, "diamondInput"}, expInput{this, "expInput"},
        levelInput{this, "levelInput"}, cupInput{this, "cupInput"}, goodsInput{this, "goodsInput"};
    Field<Button> addMoneyBtn{this, "addMoneyBtn"}, addDiamondBtn{this, "addDiamondBtn"}, addExpBtn{this, "addExpBtn"},
        setLevelBtn{this, "setLevelBtn"}, addCupBtn{this, "addCupBtn"}, addGoodsBtn{this, "addGoodsBtn"},
        clearDailyDataBtn{this, "clearDailyDataBtn"}, finishAllAchvBtn{this, "finishAllAchvBtn"},
        finishAllConquestCourseBtn{this, "finishAllConquestCourseBtn"};

    // ── seasons ──
    Field<InputField> weeklyCourseInput{this, "weeklyCourseInput"}, greenCourseInput{this, "greenCourseInput"};
    Field<Button> weeklyCourseBtn{this, "weeklyCourseBtn"}, nextWeeklyMatchBtn{this, "nextWeeklyMatchBtn"},
        clearWeeklyMatchCountBtn{this, "clearWeeklyMatchCountBtn"}, greenCourseBtn{this, "greenCourseBtn"},
        nextGreenMatchBtn{this, "nextGreenMatchBtn"};

    // ── tests ──
    Field<Button> normalMatchEndTestBtn{this, "normalMatchEndTestBtn"},
        extraMatchEndTestBtn{this, "extraMatchEndTestBtn"}, dailyRewardBtn{this, "dailyRewardBtn"},
        fightGreenDevBtn{this, "fightGreenDevBtn"}, greenChallengeBtn{this, "greenChallengeBtn"},
        simulatePutterOnceBtn{this, "simulatePutterOnceBtn"}, allClubDistanceBtn{this, "allClubDistanceBtn"};

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { coinFlyRoot->InitCoinPool(); }
    void WhileHiding() override { coinFlyRoot->Clear(); }

    // Returns the typed number, or 0 after showing a tip that says what is wrong.
    static int GetIntByInput(const InputField& input, const std::string& label);

    void SetGreenCourseFromInput();
    void PreviewMatchEnd(bool isExtra);
    void LogPuttSimulationTime();

private:
    bool nextNormalPreviewMyWin_ = true, nextExtraPreviewMyWin_ = true;
    std::optional<MapInfo> mapInfo_;  // the map of simulated putts, loaded for the first one
    GolfBallistics golfBallistics_;
};

// A button of the panel. It sends a command to the server, or calls `action` instead.
struct LeagueTool {
    Field<Button> LGDevelopUI::* button;
    Field<InputField> LGDevelopUI::* input = nullptr;
    const char* label = "";  // names the whole number that `input` must hold; empty: any text may be typed
    const char* command = "";
    const char* textPrefix = "";  // text that is sent before the typed one
    const char* tip = "";         // shown when the server has done what the command says
    void (*onSuccess)(LGDevelopUI& panel, int number) = nullptr;
    void (*action)(LGDevelopUI& panel) = nullptr;
};
const std::vector<LeagueTool>& LeagueTools();
