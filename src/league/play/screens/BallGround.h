// The ground on which the player's ball lies, as wide as the window and up to the trees behind it.
#pragma once

#include "engine/canvas/Image.h"
#include "league/play/screens/FightPart.h"

class BallGround final : public FightPart {
public:
    FieldList<Image> pictures{this, "pictures"};  // side by side
    Field<Node> teeMarkers{this, "teeMarkers"};   // on the tee, also the peg under the ball

    void Refresh();
    void Clear() override;
};
