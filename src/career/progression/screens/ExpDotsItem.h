// The experience that is left to allot, and a dot for each press that is left.
#pragma once

#include "career/flow/RoundData.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class ExpDotsItem final : public Component {
public:
    Field<Text> expText{this, "expText"};
    FieldList<Node> expDots{this, "expDots"};  // each with a child "ExpDotLight"
    Field<Text> leftText{this, "leftText"};    // the number of lit dots

    void SetData(int litDots, int targetExp, bool needAnim);  // `needAnim`: counts up from 0, and the dots pop in
    void SetData(const RemainingExp& remaining);              // animated; hides the widget when no experience is left
    void ReduceExpDot(int litDots, int targetExp, int startExp, bool needAnim);
    void OnDisable() override;

private:
    void ShowExp(int startExp, int targetExp, bool needAnim);
    void SetExpDot(int litDots, bool needAnim);

    Tween expTween_;
    Sequence dotSeq_;
};
