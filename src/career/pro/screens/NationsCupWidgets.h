// The two sides of the nations cup, and the golfers' names in one of its matches.
#pragma once

#include "career/flow/NationsCupData.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

// Flag and name of each side.
class CupSides final : public Component {
public:
    Field<Image> blueNationIcon{this, "blueNationIcon"}, redNationIcon{this, "redNationIcon"};
    Field<Text> blueNationName{this, "blueNationName"}, redNationName{this, "redNationName"};
    void SetData(const VOBlueAndRedData<ConfCountryEnum>& countries);
};

// The names of a match: the blue pair, then the red one. The player's golfer is shown bold and in another colour.
class CupPlayerNames final : public Component {
public:
    FieldList<Text> playerNames{this, "playerNames"};
    Value<Color> normalColor{this, "normalColor", {0, 0, 0, 1}}, greenColor{this, "greenColor", {0, 1, 0, 1}};
    void SetData(const NationsCupGolfers& players);
};
