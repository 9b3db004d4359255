// The summary of a finished season, for college and for the professional tiers: money, averages, holes by result, and
// how much the golfer has grown, with a button that shows the growth of each ability.
#pragma once

#include "career/flow/SeasonSummary.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

class SeasonSummaryItem final : public Component {
public:
    Field<Text> bonusName{this, "bonusName"}, bonusValue{this, "bonusValue"};
    Field<Text> dirveValue{this, "dirveValue"}, gIRValue{this, "gIRValue"}, puttingValue{this, "puttingValue"};
    Field<Text> doubleEagleValue{this, "doubleEagleValue"}, holeInOneValue{this, "holeInOneValue"},
        eagleValue{this, "eagleValue"}, birdieValue{this, "birdieValue"}, parValue{this, "parValue"},
        bogeyValue{this, "bogeyValue"};
    Field<Text> skillChangeNameText{this, "skillChangeNameText"};
    Field<Button> lookSkillChangeButton{this, "lookSkillChangeButton"};

    // `bonusKey` is the text that says which prize money is counted.
    void SetData(const SeasonSummary& summary, const char* bonusKey);
    void OnEnable() override {
        lookSkillChangeButton->onClick.Attach(this, &SeasonSummaryItem::OnClickLookSkillChange);
    }
    void OnDisable() override {
        lookSkillChangeButton->onClick.Detach(this, &SeasonSummaryItem::OnClickLookSkillChange);
    }

private:
    void OnClickLookSkillChange();
    OrderedMap<ConfAbilityEnum, UserAbility> oldAbilityDic_;
};
