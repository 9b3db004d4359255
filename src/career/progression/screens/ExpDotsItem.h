// Experience that waits to be placed, and a dot for each press that is left for it.
#pragma once

#include "career/flow/RoundData.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class ExpDotsItem final : public Component {
public:
    Field<Text> expText{this, "expText"};
    FieldList<Node> expDots{this, "expDots"};  // each with a child "ExpDotLight"
    Field<Text> leftText{this, "leftText"};    // how many of them are lit

    void SetData(int allDot, int targetExp, bool needAnim);  // counts up from nothing, the dots pop in
    void SetData(const ExpLeft& left);                       // the same; hidden when nothing is left
    void ReduceExpDot(int allDot, int targetExp, int startExp, bool needAnim);
    void OnDisable() override;

private:
    void CountExp(int startExp, int targetExp, bool needAnim);
    void SetExpDot(int allDot, bool needAnim);

    Tween expTween_;
    Sequence dotSeq_;
};
