// The developers' panel of the career. It grants money, items and abilities, moves time forward, and opens screens that
// a career shows only after years. Each button is a row of the table in CareerTools.cpp. Players don't see the buttons
// that open the panel.
#pragma once

#include "engine/canvas/InputField.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// One round of the simulated season.
struct DevelopMultiBattleResultItemData : MyOSAItemDataBase {
    std::string round;
    int rank = 0;
    int total = 0;  // strokes relative to par
};

class DevelopMultiBattleResultItem final : public MyOSAItemBase<DevelopMultiBattleResultItemData> {
public:
    Field<Text> roundText{this, "roundText"}, rankText{this, "rankText"}, totalText{this, "totalText"};
    void SetData(int index, DevelopMultiBattleResultItemData& data) override;
};

class DevelopMultiBattleOSA final
    : public MyItemOSABase<DevelopMultiBattleResultItem, DevelopMultiBattleResultItemData> {};

struct CareerTool;

class DevelopUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};

    // ── resources ──
    Field<InputField> moneyInput{this, "moneyInput"}, diamondInput{this, "diamondInput"},
        energyInput{this, "energyInput"}, chipInput{this, "chipInput"},
        christmasTreeCandyInput{this, "christmasTreeCandyInput"},
        christmasTreeSockInput{this, "christmasTreeSockInput"};
    Field<Button> addMoneyBtn{this, "addMoneyBtn"}, addDiamondBtn{this, "addDiamondBtn"},
        addEnergyBtn{this, "addEnergyBtn"}, addChipBtn{this, "addChipBtn"},
        addChristmasTreeCandyBtn{this, "addChristmasTreeCandyBtn"},
        addChristmasTreeSockBtn{this, "addChristmasTreeSockBtn"};
    Field<Button> addBallBtn{this, "addBallBtn"}, addBallBox{this, "addBallBox"}, openBallBox{this, "openBallBox"},
        addTourTicket{this, "addTourTicket"}, addTalentPoint{this, "addTalentPoint"},
        abilityMaxBtn{this, "abilityMaxBtn"}, completeAllAchvBtn{this, "completeAllAchvBtn"},
        clearAllAchvBtn{this, "clearAllAchvBtn"};

    // ── time ──
    Field<InputField> skipInput{this, "skipInput"};
    Field<Button> skipBtn{this, "skipBtn"}, addAgeBtn{this, "addAgeBtn"}, matchPromoteBtn{this, "matchPromoteBtn"},
        timeLineDevelopBtn{this, "timeLineDevelopBtn"}, speed1Btn{this, "speed1Btn"}, speed5Btn{this, "speed5Btn"},
        speed20Btn{this, "speed20Btn"}, jumpCrossStarCD{this, "jumpCrossStarCD"}, setTourEnd{this, "setTourEnd"},
        clearTour{this, "clearTour"}, setBattlePassExpire{this, "setBattlePassExpire"},
        clearLuckyWheelCd{this, "clearLuckyWheelCd"}, clearChristmasTreeCd{this, "clearChristmasTreeCd"};
    Field<Text> matchPromoteText{this, "matchPromoteText"};

    // ── constants ──
    Field<InputField> windyInput{this, "windyInput"};
    Field<Button> windyBtn{this, "windyBtn"}, windyInfoPropBtn{this, "windyInfoPropBtn"},
        devConstUIBtn{this, "devConstUIBtn"};
    Field<Text> windyInfoProp{this, "windyInfoProp"};
    Field<Node> devConstUI{this, "devConstUI"};
    Field<Toggle> devConstSkipSeasonCdCheck{this, "devConstSkipSeasonCdCheck"};
    Field<Button> devConstUICloseBtn{this, "devConstUICloseBtn"};

    // ── tests and screens ──
    Field<Button> testBattleBtn{this, "testBattleBtn"}, startMatchBtn{this, "startMatchBtn"},
        multiBattleBtn{this, "multiBattleBtn"}, nationResultBtn{this, "nationResultBtn"},
        nationPlayerBtn{this, "nationPlayerBtn"}, nationDetailBtn{this, "nationDetailBtn"},
        toCGLPlayerOffBtn{this, "toCGLPlayerOffBtn"}, UITestBtn{this, "UITestBtn"}, allEventBtn{this, "allEventBtn"},
        bonvaBtn{this, "bonvaBtn"}, developListAnimBtn{this, "developListAnimBtn"}, testBtn{this, "testBtn"},
        showFrameBtn{this, "showFrameBtn"}, hideFrameBtn{this, "hideFrameBtn"}, nextGuideBtn{this, "nextGuideBtn"},
        openChooseGift{this, "openChooseGift"}, openChooseGiftEvent{this, "openChooseGiftEvent"},
        openLeagueUI{this, "openLeagueUI"}, startAppleAuth{this, "startAppleAuth"}, removeAdBtn{this, "removeAdBtn"},
        needAdBtn{this, "needAdBtn"}, playAdBtn{this, "playAdBtn"}, adDebugBtn{this, "adDebugBtn"},
        shopReviewBtn{this, "shopReviewBtn"};
    Field<Node> multiBattleUI{this, "multiBattleUI"};
    Field<Button> multiBattleStartBtn{this, "multiBattleStartBtn"}, multiCloseBtn{this, "multiCloseBtn"};
    Field<DevelopMultiBattleOSA> multiBattleOSA{this, "multiBattleOSA"};

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;

    void ShowWindChance();
    void SimulateSeason();

private:
    void OnClickTool(const CareerTool& tool);
    void RunTool(const CareerTool& tool, int number);
};

// A button of the panel. The members after `input` say what a press on it does, from first to last.
struct CareerTool {
    Field<Button> DevelopUI::* button;
    Field<InputField> DevelopUI::* input = nullptr;  // holds a whole number for `action`
    bool playsClickSound = false;
    bool closesPanel = false;
    void (*action)(DevelopUI& panel, int number) = nullptr;
    const char* screen = "";  // name of a panel to open, without data
    const char* tip = "";
};
const std::vector<CareerTool>& CareerTools();
