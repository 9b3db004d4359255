// Shows the wind and temperature of a hole on the screen from which the hole is started.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

class WeatherItem final : public Component {
public:
    Field<Text> windSpeedValue{this, "windSpeedValue"}, tempValue{this, "tempValue"};
    Field<RectTransform> windIcon{this, "windIcon"};  // an arrow for the wind's direction on the hole's picture
    Field<Image> tempProgress{this, "tempProgress"};
    Value<std::string> windFormat{this, "windFormat", "{0}M/S"};

    void SetWind(double metersPerSecond, int degrees);
    void SetTemp(int celsius);
};
