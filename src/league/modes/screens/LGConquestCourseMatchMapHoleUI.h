// The map of a conquest course: its holes, the car that drives from one to the next, and details of the selected hole.
#pragma once

#include "data/conf/ConfPvpCourses.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "league/ConquestProgress.h"
#include "league/modes/screens/ConquestCar.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleItem.h"
#include "league/screens/HoleFacts.h"
#include "league/screens/WeatherItem.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct LGConquestCourseMatchMapHoleUIProperties final : PanelProperties {
    explicit LGConquestCourseMatchMapHoleUIProperties(int courseId = 0, bool skipWindowFx = false)
        : CourseId(courseId), SkipWindowFx(skipWindowFx) {}
    int CourseId;       // 0: the first course
    bool SkipWindowFx;  // no entrance animation: a wipe uncovers the screen
};

class LGConquestCourseMatchMapHoleUI final : public APanelController<LGConquestCourseMatchMapHoleUIProperties> {
public:
    // ── the course ──
    Field<Button> closeButton{this, "closeButton"}, completeIconImageButton{this, "completeIconImageButton"};
    Field<Text> courseNameTitleText{this, "courseNameTitleText"}, mapPositionText{this, "mapPositionText"};
    Field<Image> listMapImage{this, "listMapImage"}, countryImage{this, "countryImage"};
    Field<WeatherItem> weather{this, "weather"};
    // ── its map ──
    Field<Image> holeMapImage{this, "holeMapImage"};
    Field<Node> holeRoot{this, "holeRoot"};
    Field<ConquestCar> carImage{this, "carImage"};
    // ── the selected hole ──
    Field<Text> selectHoleText{this, "selectHoleText"}, bestParText{this, "bestParText"};
    Field<Node> completePanel{this, "completePanel"};
    Field<HoleFacts> holeFacts{this, "holeFacts"};
    Field<Node> gotoPanel{this, "gotoPanel"}, targetPanel{this, "targetPanel"};
    Field<ClipPlayer> gotoEffect{this, "gotoEffect"};  // shows the road passing by while the car travels
    Field<Text> gotoHoleText{this, "gotoHoleText"}, leftTimeText{this, "leftTimeText"}, targetText{this, "targetText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};
    // ── buttons: one of these is visible ──
    Field<Button> speedUpButton{this, "speedUpButton"}, retryButton{this, "retryButton"},
        fightButton{this, "fightButton"};
    Field<Text> fightText{this, "fightText"}, retryText{this, "retryText"};
    Field<Image> costItemImage{this, "costItemImage"};
    Field<Text> speedUpCostText{this, "speedUpCostText"};

    // The wipe back from a hole ends at these widgets.
    RectTransform* BattleAnimFitPanel() const { return RectTransform::Of(GetNode()); }
    RectTransform* BattleAnimTarget() const;  // the marker of the selected hole

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { RestoreWindowFx(); }
    void RemoveListeners() override;
    void OnLanguageChange() override { RefreshUI(); }
    void RefreshUI();

private:
    const ConfPvpConquestCourse* ChosenCourse() const;
    bool RefreshHoleSelectPanel();
    void RefreshHoleInfoTopPanel(const ConquestProgress& progress);
    void RefreshMarkers(const ConquestProgress& progress);
    void RefreshCountdown();

    void OnSelectHole(int hole);
    void SelectHole(int hole, bool animateCar);
    void RefreshSelectedHoleInfo();
    void RefreshUnfinishedHole();  // shows whether the player has an unfinished game on the selected hole
    void RefreshBestScore(const ConfPvpConquestCourseMap& row);
    void RefreshCarPosition(bool animate);
    int PassedHoleCount() const;  // number of passed holes among those that the map shows
    LGConquestCourseMatchMapHoleItem* Marker(int index) const;

    void OnClickSpeedUpButton();
    void UseSpeedUpItem();
    void TryPlaySpeedUpSuccessAnimation();
    void ResetSpeedUpAnimationState();
    void StartFight(const char* buttonName, Button* pressedButton);
    void ReenableButtons();  // needed when earlier requests may never be answered
    void PrepareWindowFx();
    void RestoreWindowFx();

    const ConfPvpConquestCourse* course_ = nullptr;
    std::vector<const ConfPvpConquestCourseMap*> holes_;
    int selectedHole_ = 0;
    bool hasCompletedInitialRefresh_ = false;
    bool isSpeedingUp_ = false, isStartingFight_ = false;
    // The arrival time before a requested speed-up. It is reset when the records show an earlier arrival, when the
    // request fails, or when the screen closes.
    std::optional<std::int64_t> turboEndTimeBeforeSpeedUp_;
    PopIn fightButtonPopIn_;
    Ref<ATransitionComponent> skippedWindowFx_;
};
