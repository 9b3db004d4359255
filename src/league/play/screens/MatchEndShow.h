// The picture with which a head-to-head match ends, on the land behind the ball: a cup for winners, an umbrella for
// losers.
#pragma once

#include "engine/canvas/Confetti.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"

class MatchEndShow final : public FightPart {
public:
    Field<Node> wonScene{this, "wonScene"}, lostScene{this, "lostScene"};  // each plays its clip when it appears
    Field<Text> winnerText{this, "winnerText"};
    Field<Node> towel{this, "towel"}, tape{this, "tape"};  // the tape measure shows that a play-off was won
    Field<Confetti> confetti{this, "confetti"};

    void Play(bool hasWon);
    void Clear() override;

private:
    Sequence cheer_;
};
