// What the player sees from behind the ball: the land from the ball to the hole.
#pragma once

#include "engine/canvas/Image.h"
#include "league/play/screens/FightPart.h"
#include "league/play/screens/LandAhead.h"

class BallGround final : public FightPart {
public:
    Field<LandAhead> landAhead{this, "landAhead"};
    Field<Node> teeMarkers{this, "teeMarkers"}, peg{this, "peg"}, ballShadow{this, "ballShadow"};

    void Refresh(bool isBallThere);  // false: the next turn has not begun yet
    // Shows the land from the next lie, as if players walked there. `ball`: where that is in the present view, in units
    // from the middle of the upper edge, y down.
    void WalkToBall(Vec2 ball, float seconds);
    void BeforeStrike(ConfPvpClubEnum club) override;
    void Clear() override;

private:
    // GreenView covers the land only while players putt. Before and after, they still see it from this lie.
    Lie LastLieOffGreen() const;

    Lie shownLie_;
    Ref<Node> fadingCopy_;  // the view that players leave
};
