// The head of a competition's results: the date, the match, and its stage with the round.
#pragma once

#include "career/flow/ResultHead.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/shows/Show.h"

class BattleComTopInfoItem final : public ShownItem {
public:
    Field<DateItem> dateItem{this, "dateItem"};
    Field<Text> matchNameText{this, "matchNameText"}, stageNameText{this, "stageNameText"};
    Field<RectTransform> matchNameBg{this, "matchNameBg"};        // slides in; rests at x 0
    Field<RectTransform> stageNameBg{this, "stageNameBg"};        // grows from the first of these widths to the second
    Field<RectTransform> stageNameAlpha{this, "stageNameAlpha"};  // fades in
    Value<float> stageBgAnimStartSize{this, "stageBgAnimStartSize", 300},
        stageNameBgAnimEndSize{this, "stageNameBgAnimEndSize", 593};

    void SetData(const ResultHead& head);                        // without a match the date comes down to the stage
    void SetStageName(const std::string& stageName, int round);  // round 0: none
    void PlayShowAnim(float delay = 0) override;
    void OnCreate() override;

private:
    float dateY_ = 0;
    Sequence showSeq_;
};
