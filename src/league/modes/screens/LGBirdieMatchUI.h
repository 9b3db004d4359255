// The birdie challenge: five stages of one hole each. A birdie opens the next stage.
#pragma once

#include "data/conf/ConfPvpCourses.h"
#include "league/modes/screens/LGBirdieMatchUISatgeItem.h"
#include "league/modes/screens/LGBirdieMatchUISelectBallItem.h"
#include "league/screens/WeatherItem.h"
#include "ui/framework/Screen.h"

// The friction that a stage's rougher ground adds. The first stages have none.
class BirdiePunishment final : public Component {
public:
    Field<Node> unlockPanel{this, "unlockPanel"}, lockPanel{this, "lockPanel"};
    Field<Text> numText{this, "numText"};
    void SetData(int percent, bool isUnlocked);
};

class LGBirdieMatchUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"}, startBtn{this, "startBtn"}, coolDownBtn{this, "coolDownBtn"},
        finishAllBtn{this, "finishAllBtn"};
    Field<Text> startText{this, "startText"}, leftTimeText{this, "leftTimeText"},
        coolDownTimeText{this, "coolDownTimeText"};
    // ── the stage ──
    Field<Image> mapImage{this, "mapImage"};
    Field<Text> mapNameText{this, "mapNameText"}, holeText{this, "holeText"}, parNumText{this, "parNumText"},
        yardNumText{this, "yardNumText"}, rularSpeedNumText{this, "rularSpeedNumText"};
    Field<WeatherItem> weather{this, "weather"};
    Field<BirdiePunishment> sandPunishment{this, "sandPunishment"}, longGrassPunishment{this, "longGrassPunishment"};
    FieldList<LGBirdieMatchUISatgeItem> lGBirdieMatchUISatgeItemList{this, "lGBirdieMatchUISatgeItemList"};
    FieldList<LGBirdieMatchUISelectBallItem> lGBirdieMatchUISelectBallItemList{this,
                                                                               "lGBirdieMatchUISelectBallItemList"};
    // ── the player ──
    Field<Text> challengeCountNumText{this, "challengeCountNumText"}, weekRankNumText{this, "weekRankNumText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void OnLanguageChange() override { RefreshUI(); }
    void RefreshAfterBattle();  // call it when a try has ended

private:
    void RefreshUI();
    void RefreshStage();
    void RefreshStageInfoPanel();
    void RefreshSelectBallPanel();
    void RefreshChallengeInfoPanel();
    void RefreshTimes();

    const ConfPvpBirdieCourseMap* SelectedHoleConfig() const;
    bool SelectLatestStage();
    void SelectDefaultBall();
    void OnSelectBall(const ConfPvpBall& ball, bool isAvailable);
    void OnClickStartBtn();

    int selectedHole_ = 1, selectedBallId_ = 0;
    bool isStartingFight_ = false;  // true until the request fails, the client reconnects or the screen opens again
};
