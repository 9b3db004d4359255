// What every row of every leaderboard says, always in the same columns: name, score against par, three averages.
#pragma once

#include <string>

#include "engine/canvas/Text.h"

class StandingTexts final : public Component {
public:
    Field<Text> player{this, "player"}, strokes{this, "strokes"}, drive{this, "drive"}, gir{this, "gir"},
        putting{this, "putting"};
    // Of the user's row, which lies on a green band, and of all others.
    Value<Color> greenColor{this, "greenColor", {0, 1, 0, 1}}, normalColor{this, "normalColor", {0, 0, 0, 1}};

    struct Values {
        const std::string& name;
        int strokes;
        float drive;    // yards a hole
        float gir;      // greens in regulation, 0 to 1
        float putting;  // putts on each of those
        bool isMine;
    };
    void Show(const Values& values);
};
