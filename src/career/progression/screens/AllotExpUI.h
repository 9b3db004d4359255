// The player allots the experience of a round to the golfer's abilities, in four presses.
#pragma once

#include "career/flow/RoundData.h"
#include "career/progression/screens/ExpDotsItem.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

// An ability that can be given experience.
class AddAbilityExpItem final : public Component {
public:
    Field<Node> lightBg{this, "lightBg"}, darkBg{this, "darkBg"};
    Field<Text> abilityName{this, "abilityName"}, abilityLevel{this, "abilityLevel"};
    Field<Button> abilityHelpBtn{this, "abilityHelpBtn"};
    Field<Button> addBtn{this, "addBtn"};                                 // its first child is the burst animation
    Field<Image> backExpBar{this, "backExpBar"}, expBar{this, "expBar"};  // backExpBar shows what a press adds
    Field<Image> flash{this, "flash"};
    Field<Node> maxLevelTag{this, "maxLevelTag"};
    Field<RectTransform> views{this, "views"};               // slides in
    Value<float> progressTime{this, "progressTime", 0.35f};  // seconds to fill the bar, over any number of levels

    void SetData(int index, const UserAbility& userAbility, bool needAnim);
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowAnim(float duration, float delay, bool isLeft);
    void OnClickAddBtn();
    void OnClickHelpBtn();
    void AddAbilityExp();
    void RefreshExpProgress(const UserAbility& ability);
    void ShowLevel(const UserAbility& ability);  // also shows whether the level can still rise

    ConfAbilityEnum id_{};
    int lastLevel_ = 0;
    float lastFillAmount_ = 0;
    Sequence showSeq_, barSeq_;
};

class AllotExpUI final : public APanelController<VOAllotExpData>, public ICheckNextPop {
public:
    Field<Node> addAbilityExpItemParent{this, "addAbilityExpItemParent"};  // the rows, in the order of the abilities
    Field<ExpDotsItem> expDotsItem{this, "expDotsItem"};
    Field<Button> nextBtn{this, "nextBtn"};

    void AddListeners() override;
    void AfterActive() override;

private:
    void SetAbilityListDatas();
    void ShowRemainingExp(int startExp, bool needAnim);
    bool CanContinue() const;
    void OnClickNextBtn();
};
