// How much time is left for the stroke. The server decides when it is over; this only shows it.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"

class TurnClock final : public FightPart {
public:
    Field<Group> countDownPanel{this, "countDownPanel"};
    Field<Image> countDownImage{this, "countDownImage"};
    Field<Text> countDownText{this, "countDownText"};
    Value<Color> countDownGreenColor{this, "countDownGreenColor"}, countDownRedColor{this, "countDownRedColor"};

    void PlayCountDownAnim();  // with the present deadline
    void ClearCountDownAnim();
    void Hide();  // nobody is waited for
    void Clear() override;

private:
    void OnCountDownOnce(bool isFirst);
    Sequence countDownSeq_, redSeq_;
};
