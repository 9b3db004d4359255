// The golfer's profile, the career's first tab: fame and money, the season, clubs, ball and abilities. A second tab on
// the page shows the talents.
#pragma once

#include "career/flow/HomeData.h"
#include "career/lobby/screens/HomeRows.h"
#include "career/progression/screens/TalentPad.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Transitions.h"

// The page reads its figures from VOUserUIData, but asks the game's services directly about the
// ball, the talent system and the red dot. The functions that fill a section can be called again
// on their own, which the event handlers rely on.
class UserUI final : public APanelController<VOUserUIData> {
public:
    enum class TabType { Personal, Talent };

    Field<Button> personalTabButton{this, "personalTabButton"}, talentTabButton{this, "talentTabButton"};
    // Each tab button has an item that is lit while its pad is open; RefreshTab lights exactly one
    // of the two.
    Field<DarkLightItem> personalTabButtonDarkLightItem{this, "personalTabButtonDarkLightItem"},
        talentTabButtonDarkLightItem{this, "talentTabButtonDarkLightItem"};
    // The lock shows that the talent system is not open yet, whichever tab is selected.
    Field<Node> lockImage{this, "lockImage"}, talentRedDot{this, "talentRedDot"};  // shown on the tab of the talents
    Field<Node> personalPad{this, "personalPad"};
    Field<TalentPad> talentPad{this, "talentPad"};
    // RefreshTab plays only the effect of the pad that it shows.
    Field<WindowFX> personalPadWindowFX{this, "personalPadWindowFX"}, talentPadWindowFX{this, "talentPadWindowFX"};
    Field<ScrollView> scrollView{this, "scrollView"};

    Field<Text> prestigeLevelName{this, "prestigeLevelName"}, fansValue{this, "fansValue"};
    // Progress of the prestige level, as a fill of at most 1.
    Field<Image> prestigeBar{this, "prestigeBar"};
    Field<Text> fundValue{this, "fundValue"}, weeklyExpensesValue{this, "weeklyExpensesValue"};
    Field<Text> seasonName{this, "seasonName"}, rankingValue{this, "rankingValue"}, rankingName{this, "rankingName"},
        pointsValue_{this, "pointsValue_"}, wordRankValue_{this, "wordRankValue_"};
    Field<Button> worldRankBtn{this, "worldRankBtn"};
    // Each item names its own kind of club in confGolfShaftEnum, so their order in the list is
    // free.
    FieldList<GolfShaftItem> golfShaftItems{this, "golfShaftItems"};
    Field<Button> golfShaftTip{this, "golfShaftTip"};
    Field<Button> changeBallBtn{this, "changeBallBtn"};
    // The lock is visible until the ball is unlocked; until then changeBallBtn only shows a tip.
    Field<Image> ballIconImage{this, "ballIconImage"}, ballLockImage{this, "ballLockImage"};
    Field<Node> abilityItemParent{this, "abilityItemParent"};  // a row for each ability, in their order

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void SetPrestigeInfo();
    void SetEventInfo();
    void SetGolfShaftInfo();
    void SetAbilityInfo();
    void RefreshBall();
    void RefreshTab();
    void RefreshTalentTabRedDot();
    void OnClickTalentTabButton();
    // Goes back to Personal whenever the properties are set; otherwise only the two tab buttons
    // change it.
    TabType selectTabType_ = TabType::Personal;
};
