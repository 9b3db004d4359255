// The training page, the career's second tab: how the weekly training points are spread, the current special training,
// and the hired trainers.
#pragma once

#include "career/flow/HomeData.h"
#include "core/ActionEvent.h"
#include "data/conf/ConfAbilityEnums.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/framework/Screen.h"

// An area that is trained every week. Its points are six lights: green ones come with the play style, yellow ones were
// placed by the player.
class TalentAddPointItem final : public Component {
public:
    Field<Button> subtractBtn{this, "subtractBtn"}, subtractGaryBtn{this, "subtractGaryBtn"};  // one button is visible
    Field<Button> addBtn{this, "addBtn"}, addGaryBtn{this, "addGaryBtn"};
    Field<Text> talentName{this, "talentName"}, trainedAbilities{this, "trainedAbilities"};
    // Each has a "GreenLight", a "YellowLight", and two that flash: "FakeYellowLight" and "WhiteLight".
    FieldList<Node> pointItems{this, "pointItems"};

    void SetData(ConfTalentEnum talent);
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class LightType { EMPTY, GREEN_LIGHT, YELLOW_LIGHT };
    void ShowLight(int pointIndex, LightType type);
    void RefreshButtons();
    void ChangePointsBy(int points);
    void PlayWhiteFlash();
    void AnimateYellowLight(int pointIndex, bool isShown);

    ConfTalentEnum trainId_{};
    int greenPoint_ = 0, yellowPoint_ = 0;
    Sequence whiteFlashSeq_;
    ScopedListeners listeners_;
};

// One kind of trainer: shows who is hired, or that nobody is.
class PersonalTrainItem final : public AnimatedItem {
public:
    Value<PersonalTrainType> type{this, "type", PersonalTrainType::Physical};
    Field<Group> views{this, "views"};
    Field<Button> addTrainBtn{this, "addTrainBtn"};
    Field<Image> trainBg{this, "trainBg"}, trainIcon{this, "trainIcon"};
    Field<Node> addIcon{this, "addIcon"}, lockIcon{this, "lockIcon"};
    // `desc` is the trainer's name, or says that nobody is hired; `emptyDesc` then says what a trainer would bring.
    Field<Text> desc{this, "desc"}, emptyDesc{this, "emptyDesc"};
    Field<Node> buffNode{this, "buffNode"};
    Field<Text> buffValue{this, "buffValue"}, buff{this, "buff"};
    // costNode shows the weekly salary, lastDaysNode how many days the mental coach, who was paid once, still stays.
    Field<Node> costNode{this, "costNode"}, lastDaysNode{this, "lastDaysNode"};
    Field<Text> costValue{this, "costValue"}, lastDays{this, "lastDays"};

    void SetData();
    void PlayShowAnim(float delay) override;
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    bool IsLocked() const;
    void OnClickAddTrainBtn();
    Sequence showSeq_;
    ScopedListeners listeners_;
};

class TrainUI final : public APanelController<VOTrainUIData> {
public:
    Field<TrainUIAnim> anim{this, "anim"};
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Button> playStyleButton{this, "playStyleButton"};
    Field<Text> playStyleText{this, "playStyleText"};
    Field<Text> leftpPointText{this, "leftpPointText"};
    FieldList<TalentAddPointItem> talentAddPointItems{this, "talentAddPointItems"};

    Field<Button> specialTrainAddBtn{this, "specialTrainAddBtn"};
    Field<Node> specialTrainRedDot{this, "specialTrainRedDot"};
    Field<Node> sepcialTrainIconBg{this, "sepcialTrainIconBg"}, leftDays{this, "leftDays"};  // shown during a training
    Field<Image> specialTrainIcon{this, "specialTrainIcon"};
    Field<Text> specialTrainTitle{this, "specialTrainTitle"}, specialTrainDesc{this, "specialTrainDesc"};
    Field<Text> specialTrainLeftDay{this, "specialTrainLeftDay"}, specialTrainEndDay{this, "specialTrainEndDay"};
    Field<Button> speedUpBtn{this, "speedUpBtn"};

    Field<PersonalTrainItem> personalTrain_1{this, "personalTrain_1"}, personalTrain_2{this, "personalTrain_2"},
        personalTrain_3{this, "personalTrain_3"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { anim->PlayShowAnim(); }

private:
    void InitTalentAddPointItems();
    void RefreshRemainingPoints();
    void RefreshSpecialTrain();
    void RefreshRedDot();
    void OnClickSpeedUpBtn();
    void OnClickPlayStyleButton();
};
