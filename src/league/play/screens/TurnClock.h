// Shows how much time the player has left for a stroke. The server decides when the time is over.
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

    void PlayCountDownAnim();  // counts down to the current deadline
    void ClearCountDownAnim();
    void Hide();  // call this when the player has no stroke to play
    void Clear() override;

private:
    void OnCountDownOnce(bool isFirst);
    Sequence countDownSeq_, redSeq_;
};
