// The header of a competition's results: the date, the competition, and its stage with the round.
#pragma once

#include "career/flow/ResultHeader.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/shows/AnimationSteps.h"

class BattleComTopInfoItem final : public AnimatedItem {
public:
    Field<DateItem> dateItem{this, "dateItem"};
    Field<Text> matchNameText{this, "matchNameText"}, stageNameText{this, "stageNameText"};
    Field<RectTransform> matchNameBg{this, "matchNameBg"};        // slides in and stops at x = 0
    Field<RectTransform> stageNameBg{this, "stageNameBg"};        // grows from the start size to the end size below
    Field<RectTransform> stageNameAlpha{this, "stageNameAlpha"};  // fades in
    Value<float> stageBgAnimStartSize{this, "stageBgAnimStartSize", 300},
        stageNameBgAnimEndSize{this, "stageNameBgAnimEndSize", 593};

    void SetData(const ResultHeader& header);                    // without a MatchName, the date moves down
    void SetStageName(const std::string& stageName, int round);  // round 0: only the stage's name is shown
    void PlayShowAnim(float delay = 0) override;
    void OnCreate() override;

private:
    float dateY_ = 0;
    Sequence showSeq_;
};
