// What the player sees from behind the ball: the land from the ball to the hole.
#pragma once

#include "league/play/screens/FightPart.h"
#include "league/play/screens/LandAhead.h"

class BallGround final : public FightPart {
public:
    Field<LandAhead> landAhead{this, "landAhead"};
    Field<Node> flag{this, "flag"}, teeMarkers{this, "teeMarkers"};

    void Refresh();                    // shows the land from the player's ball to the hole
    void ShowStartOfLatestStroke();    // shows the land from where the ball lay before the latest stroke
    void TurnTo(Vector2Double place);  // shows the land from the ball to this place on the map
    // Shows the land from the next lie. Returns the old view, which fades over it, or null if nothing changes.
    RectTransform* FadeToBall(float seconds);
    // Shows the land from the next lie, as if players walked there. `ball`: where that is in the present view, in units
    // from the middle of the upper edge, y down.
    void WalkToBall(Vec2 ball, float seconds);
    void Clear() override;
    void OnLateFrame() override;

private:
    void ShowLandFrom(const Lie& lie);
    void ShowLand();
    void PlaceFlag();
    Lie LieToShow() const;                         // the ball's or, when the ball has dropped, the one before
    RectTransform* MakeFadingCopy(float seconds);  // returns a copy of the present view, which fades over the next one

    Lie shownLie_;
    std::optional<Vector2Double> turnedTo_;  // what is straight ahead instead of the hole
    Ref<Node> fadingCopy_;
};
