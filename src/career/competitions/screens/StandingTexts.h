// The texts in every row of a RoundLeaderboard, always in the same columns: name, score against par, and three
// averages.
#pragma once

#include <string>

#include "engine/canvas/Text.h"

class StandingTexts final : public Component {
public:
    Field<Text> player{this, "player"}, strokes{this, "strokes"}, drive{this, "drive"}, gir{this, "gir"},
        putting{this, "putting"};
    // Text colours of the player's own row, which has a green band, and of all others.
    Value<Color> greenColor{this, "greenColor", {0, 1, 0, 1}}, normalColor{this, "normalColor", {0, 0, 0, 1}};

    struct Values {
        const std::string& name;
        int strokes;
        float drive;    // yards per hole
        float gir;      // share of greens in regulation, 0 to 1
        float putting;  // putts per green in regulation
        bool isMine;
    };
    void Show(const Values& values);
};
