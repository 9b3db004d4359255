// The workshop, where fragments upgrade the clubs step by step.
#pragma once

#include "career/flow/HomeData.h"
#include "core/ActionEvent.h"
#include "data/conf/ConfItemEnums.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Toggle.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/UpgradeEffect.h"
#include "ui/framework/Screen.h"

struct GolfShaftData;

// The tab of a kind of club, with the equipped club.
class GolfShaftTabItem final : public Component {
public:
    Field<Toggle> toggle{this, "toggle"};
    Field<Node> darkBg{this, "darkBg"}, lightBg{this, "lightBg"};
    Field<Image> shaftIconDark{this, "shaftIconDark"}, shaftIconLight{this, "shaftIconLight"};
    Field<Text> darkName{this, "darkName"}, lightName{this, "lightName"};
    Field<Text> starCount{this, "starCount"};
    Field<Node> upRedDot{this, "upRedDot"};

    void SetData(const GolfShaftData& club);
    void SetLight(bool isOn);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshRedDot();
    int dbId_ = 0;
    ScopedListeners listeners_;
};

// The five steps of a star.
class StarDetailItem final : public Component {
public:
    FieldList<DarkLightItem> stars{this, "stars"};
    void SetStar(int count);  // lights the first `count` steps
};

class GolfShaftUpgradeUI final : public APanelController<VOGolfShaftUpgradeData> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    FieldList<GolfShaftTabItem> shaftTabItems{this, "shaftTabItems"};  // in the order of ConfGolfShaftEnum
    Field<Image> shaftIcon{this, "shaftIcon"};
    Field<Text> shaftName{this, "shaftName"};
    FieldList<StarDetailItem> starDetailItemList{this, "starDetailItemList"};
    Field<Text> powerNowValue{this, "powerNowValue"}, accuracyNowValue{this, "accuracyNowValue"},
        spinNowValue{this, "spinNowValue"};
    Field<Text> powerNextValue{this, "powerNextValue"}, accuracyNextValue{this, "accuracyNextValue"},
        spinNextValue{this, "spinNextValue"};
    Field<Node> chip{this, "chip"};
    Field<Image> fragmentIcon{this, "fragmentIcon"};
    Field<Text> chipText{this, "chipText"};
    Field<Button> upgradeBtn{this, "upgradeBtn"}, maxBtn{this, "maxBtn"};  // only one of the buttons is visible
    Field<Node> enabledLook{this, "enabledLook"}, disabledLook{this, "disabledLook"};  // of upgradeBtn
    Field<Node> upRedDot{this, "upRedDot"};
    Field<UpgradeEffect> skeletonGraphic{this, "skeletonGraphic"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    const GolfShaftData* SelectedClub() const;  // the equipped club of the selected kind; null when there is none
    void ChangePanel(ConfGolfShaftEnum kind);
    void ShowClub(const GolfShaftData& club);  // shows the club's stars, values and fragments
    void SetStars(int upgradeSteps);
    void SetAbilityInfo(const GolfShaftData& club);
    void SetFragmentInfo(const GolfShaftData& club);
    void RefreshUpgradeBtn();
    void OnClickUpgradeBtn();

    ConfGolfShaftEnum currentEnum_ = ConfGolfShaftEnum::Driver;
};
