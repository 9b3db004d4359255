// Both golfers of a duel and their results, as shown in the duel's row and in its hole-by-hole record.
#pragma once

#include "career/competitions/screens/RoundWidgets.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

// One side's result of a duel: "3 & 2", "1 UP" or "TIED". Hidden for the loser.
class PointInfoItem final : public Component {
public:
    Field<Node> tied{this, "tied"}, andNode{this, "andNode"}, upNode{this, "upNode"};
    Field<Image> andLeft{this, "andLeft"}, andRight{this, "andRight"}, upLeft{this, "upLeft"};
    void SetData(int lead, int remainingHoles);  // lead: holes by which this side leads, below 0 when it is behind
};

// Both sides of a duel. The name of the player's golfer has its own colour.
class DuelSides final : public Component {
public:
    Field<Text> bluePlayerName{this, "bluePlayerName"}, redPlayerName{this, "redPlayerName"};
    Field<PointInfoItem> bluePointInfo{this, "bluePointInfo"}, redPointInfo{this, "redPointInfo"};
    Value<Color> normalColor{this, "normalColor", {0, 0, 0, 1}}, greenColor{this, "greenColor", {0, 1, 0, 1}};
    void SetData(const BattleTeamPlayerResultData& duel);
};
