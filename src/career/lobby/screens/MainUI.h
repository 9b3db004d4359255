// The career's home page: the golfer, the next tournament, the message feed, the clubs, and the buttons to all other
// screens. NextButton.h says what a press of Next does; HomeEntries.cpp lists the other buttons and their red dots.
#pragma once

#include <map>

#include "career/competitions/screens/Surroundings.h"
#include "career/flow/HomeData.h"
#include "career/lobby/NextButton.h"
#include "career/lobby/screens/HomeRows.h"
#include "data/conf/ConfEnumTypes.h"
#include "ui/common/Radar.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/framework/Screen.h"

struct HomeEntry;

class MainUI final : public APanelController<VOMainUIData>, public INextButtonHost {
public:
    // ── the golfer ──
    Field<Text> playerName{this, "playerName"}, ageText{this, "ageText"}, universityText{this, "universityText"},
        rankText{this, "rankText"}, rankName{this, "rankName"}, pointsText{this, "pointsText"};
    Field<Image> nationalIcon{this, "nationalIcon"}, playerIcon{this, "playerIcon"}, stateIcon{this, "stateIcon"};
    Field<RegularPolygonDraw> regularPolygonDraw{this, "regularPolygonDraw"};
    Field<PropertyGraph> propertyGraph{this, "propertyGraph"};
    Field<DateItem> dateItem{this, "dateItem"};

    // ── energy ──
    Field<Image> progressBar{this, "progressBar"};
    Field<Text> progressText{this, "progressText"}, cdTimeText{this, "cdTimeText"};
    Field<Node> cdTimePanel{this, "cdTimePanel"};
    Value<Color> EnergyProgressNormalColor{this, "EnergyProgressNormalColor"},
        EnergyProgressEmptyColor{this, "EnergyProgressEmptyColor"};

    // ── the next tournament; without one, restInfo is shown ──
    Field<Node> eventInfo{this, "eventInfo"}, restInfo{this, "restInfo"}, sides{this, "sides"};
    Field<Text> windSpeedValue{this, "windSpeedValue"}, tempValue{this, "tempValue"}, courseName{this, "courseName"},
        restText{this, "restText"};
    Field<RectTransform> windIcon{this, "windIcon"};
    Field<Image> tempProgress{this, "tempProgress"};
    Field<Node> leftInfor{this, "leftInfor"}, rightInfor{this, "rightInfor"};
    Field<Text> leftCountryName{this, "leftCountryName"}, rightCountryName{this, "rightCountryName"};
    Field<Image> leftCountryIcon{this, "leftCountryIcon"}, rightCountryIcon{this, "rightCountryIcon"};

    // ── news ──
    Field<Text> message{this, "message"};
    Field<MainUIAnim> anim{this, "anim"};
    Field<MainMessageOSA> mainMessageOSA{this, "mainMessageOSA"};
    Field<Surroundings> surroundings{this, "surroundings"};

    // ── clubs, ball, battle pass ──
    FieldList<BrassieItem> brassieItems{this, "brassieItems"};
    Field<Image> ballIconImage{this, "ballIconImage"}, ballLockImage{this, "ballLockImage"};
    Field<Text> battlePassLevelText{this, "battlePassLevelText"};
    FieldList<RectTransform> battlePassExpImageList{this, "battlePassExpImageList"};  // new points that fly to the pass

    // ── entries ──
    Field<Button> addEnergyBtn{this, "addEnergyBtn"}, stateItem{this, "stateItem"}, settingBtn{this, "settingBtn"},
        courseInfoBtn{this, "courseInfoBtn"}, achvBtn{this, "achvBtn"}, adFreeBtn{this, "adFreeBtn"},
        sponsorBtn{this, "sponsorBtn"}, cheeringBtn{this, "cheeringBtn"}, golfShaftBtn{this, "golfShaftBtn"},
        tempBtn{this, "tempBtn"}, windSpeedBtn{this, "windSpeedBtn"}, shopButton{this, "shopButton"},
        slamBtn{this, "slamBtn"}, tourBtn{this, "tourBtn"}, crossStarBtn{this, "crossStarBtn"},
        battlePassButton{this, "battlePassButton"}, mailBtn{this, "mailBtn"}, ballEntryBtn{this, "ballEntryBtn"},
        luckyWheelBtn{this, "luckyWheelBtn"}, xmasBtn{this, "xmasBtn"}, changeModeBtn{this, "changeModeBtn"};
    Field<Node> achvRedDot{this, "achvRedDot"}, shaftUpgradeRedDot{this, "shaftUpgradeRedDot"},
        battlePassRedDot{this, "battlePassRedDot"}, shopRedDot{this, "shopRedDot"}, tourRedDot{this, "tourRedDot"},
        crossStarRedDot{this, "crossStarRedDot"}, luckyWheelBtnRedDot{this, "luckyWheelBtnRedDot"},
        xmasBtnRedDot{this, "xmasBtnRedDot"};
    Field<Button> developBtn{this, "developBtn"}, devForUITextBtn{this, "devForUITextBtn"};  // hidden from players

    // ── the column on the right, and the arrow that moves it out of the way ──
    Field<RectTransform> rightLayer{this, "rightLayer"}, arrowBtnArrow{this, "arrowBtnArrow"};
    Field<Button> arrowBtn{this, "arrowBtn"};

    // ── Next ──
    Field<Button> nextBtn{this, "nextBtn"}, debugNext{this, "debugNext"};
    Field<Image> mainBtnIcon{this, "mainBtnIcon"};
    Field<Text> mainBtnName{this, "mainBtnName"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void OnLanguageChange() override { Refresh(); }

    void OpenTheDevBtn() { developBtn->GetNode()->SetActive(true); }  // hidden again when the home page is next shown

    // Used by the table in HomeEntries.cpp.
    void OnClickEntry(const HomeEntry& entry);
    void OnClickCourseInfoBtn();
    void OnClickStateBtn();
    void OnClickChangeModeBtn();

private:
    // Overrides for the Next button.
    void PlayNextButtonAnim(bool withWipe) override;
    void SetNextButtonEnabled(bool enabled) override;
    void ClearNextButtonAnim();

    // These do nothing while a career step is running, as it owns the golfer's records.
    void Refresh();
    void SetMessageList();
    void SetGolfShaftInfo();
    void RefreshEnergy();
    void RefreshBall();
    void RefreshBattlePassLevel();
    void RefreshRedDot();
    void RefreshRedDotOf(const Field<Button> MainUI::* button);
    void CheckEmailShow(bool isShow);

    void ShowGolferInfo();
    void SetBattleInfo();
    void ShowMatchTeams();
    void ShowTeam(bool left, SpritePtr icon, const std::string& name);
    void ChangeNextBtnIcon();
    void RefreshXmasBtn();
    void SetDevelopBtn();
    void AddEntryButtonListeners();

    void AnimateTopButtons();
    void ShowNewBattlePassPoints();
    void PlayBattlePassPointsAnim();
    void OnClickArrowBtn();

    NextButton nextButton_{*this};
    std::shared_ptr<void> stepHold_;  // keeps the career step waiting until the transition has ended
    Sequence nextSeq_, expFlySeq_;
    std::map<ConfGolfShaftEnum, Ref<BrassieItem>> golfShaftDict_;
    int oldPoint_ = 0;  // battle pass points when the home page was last shown
    bool isRightButtonExpand_ = true;
};
