// The land as the player sees it from behind the ball: from the sky over the trees to what the ball lies on.
#pragma once

#include "engine/canvas/Image.h"
#include "league/play/screens/FightPart.h"

class BallGround final : public FightPart {
public:
    FieldList<Image> landImages{this, "landImages"};  // side by side
    Field<Image> lieImage{this, "lieImage"};          // a tee, a fairway or sand, over the land's long grass
    Field<Node> teeMarkers{this, "teeMarkers"}, peg{this, "peg"}, ballShadow{this, "ballShadow"};

    void Refresh(bool isBallThere);  // false: the next turn has not begun yet
    float HorizonHeight() const;     // units from the lower edge
    void BeforeStrike(ConfPvpClubEnum club) override;
    void Clear() override;
};
