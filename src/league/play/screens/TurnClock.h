// Shows how much of the player's turn is left, the time for one stroke. The server decides when it is over.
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

    void PlayCountDownAnim();  // starts with the current deadline
    void ClearCountDownAnim();
    void Hide();  // when no stroke is due
    void Clear() override;

private:
    void OnCountDownOnce(bool isFirst);
    Sequence countDownSeq_, redSeq_;
};
