// The scorecard of the player's golfer after a round: every hole, and the experience gained.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/shows/ResultAnimations.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// ── all holes in one line ──

struct HoleGrossData : MyOSAItemDataBase {
    HoleGrossData(int holeNum, int gross, int par) : holeNum(holeNum), gross(gross), par(par) {}
    int holeNum, gross, par;  // holeNum counts from 1; gross is the strokes played
};

class HoleGrossItem final : public MyOSAItemBase<HoleGrossData> {
public:
    Field<HoleItem> holeItem{this, "holeItem"};
    Field<GrossItem> grossItem{this, "grossItem"};
    void SetData(int index, HoleGrossData& data) override;
};

class HoleGrossOSA final : public MyItemOSABase<HoleGrossItem, HoleGrossData> {};

// ── one hole ──

class BattleStrokePlayHoleItem final : public MyOSAItemBase<BattleStrokePlayHoleData> {
public:
    Field<Image> itemBg{this, "itemBg"}, ballType{this, "ballType"};
    Field<Text> strokesNum{this, "strokesNum"}, hostIndex{this, "hostIndex"}, yardsNum{this, "yardsNum"};
    FieldList<Image> shaftList{this, "shaftList"};  // the clubs in the order played
    Value<bool> isBigBg{this, "isBigBg", false};

    void SetData(int index, BattleStrokePlayHoleData& data) override;
    // Slides the card to x = 0 and its score to x = 2, both while they fade in.
    void PlayShowAnim(float duration, float delay);

private:
    Sequence showSeq_;
};

// ── the card ──

class BattleStrokePlayHolesUI final : public APanelController<VOBattleStrokePlayHolesData>, public ICheckNextPop {
public:
    Field<BattleEighteenHolesUIAnim> anim{this, "anim"};
    Field<PlaceInfoItem> placeInfoItem{this, "placeInfoItem"};
    Field<Text> roundText{this, "roundText"};
    Field<Text> parTotle{this, "parTotle"}, strokeTotle{this, "strokeTotle"};
    Field<HoleGrossOSA> holeGrossOSA{this, "holeGrossOSA"};

    Field<Node> slideBtns{this, "slideBtns"};
    Field<Button> leftBtn{this, "leftBtn"}, rightBtn{this, "rightBtn"};  // with the children "EnableBg" and "DisableBg"
    Field<Text> tabText{this, "tabText"};
    FieldList<BattleStrokePlayHoleItem> holeDataItems{this, "holeDataItems"};  // one page of cards, one card per hole
    Field<Text> bestHitNum{this, "bestHitNum"}, preferGreenNum{this, "preferGreenNum"}, laneRate{this, "laneRate"};

    // Experience gained in the round. A round of an individual tour brings none and shows tourTipPanel instead.
    Field<Node> expPanel{this, "expPanel"}, expDotsItemPanel{this, "expDotsItemPanel"},
        tourTipPanel{this, "tourTipPanel"};
    Field<Text> tourTipTitleText{this, "tourTipTitleText"};
    Field<Text> endExpNum{this, "endExpNum"}, baseExpNum{this, "baseExpNum"}, performNum{this, "performNum"},
        luckyBallNum{this, "luckyBallNum"}, coachBonusText{this, "coachBonusText"};
    Field<Button> luckyBallButton{this, "luckyBallButton"}, coachBonusAddBtn{this, "coachBonusAddBtn"},
        coachBonusHelpBtn{this, "coachBonusHelpBtn"};
    Field<Node> expCoachLine{this, "expCoachLine"};
    // The background without expCoachLine, and with it.
    Field<Node> leftPanelBg2{this, "leftPanelBg2"}, leftPanelBg3{this, "leftPanelBg3"};

    Field<Node> rewardPanel{this, "rewardPanel"}, expAddPanel{this, "expAddPanel"},
        talentAddPanel{this, "talentAddPanel"};
    Field<Text> expAddText{this, "expAddText"}, talentAddText{this, "talentAddText"};
    Field<NewFeatureItem> newFeatureItem{this, "newFeatureItem"};

    Field<Node> fullScreenNextButtonPanel{this, "fullScreenNextButtonPanel"};  // holds nextBtn
    Field<Button> nextBtn{this, "nextBtn"};
    Field<Button> confirmButton{this, "confirmButton"};  // replaces nextBtn in a tour

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void OnDisable() override { StopAnimations(); }

private:
    void StopAnimations();
    void SetCoachBonus();
    void SetTalentPointAndExp();
    void CountUp(Node* panel, Text* text, int count, std::function<void()> onComplete);
    void SetNewFeature();
    void InitHoleGrossOSA();
    void SetSummary();
    void ChangeTab(int tab, bool isInit);
    void SetPlayerDataList();

    void OnClickNextBtn();
    void OnClickLuckyBallButton();
    void OnClickBonusAddBtn();
    void OnClickBonusHelpBtn();

    int HoleCount() const { return static_cast<int>(Properties().HoleDatas.size()); }
    int currentTab_ = 0;  // index of the page's first hole
    std::vector<Sequence> countUps_;
};
