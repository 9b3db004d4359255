/*
 * Shows wind and temperature as texts, an arrow's rotation, and a gauge's color and fill.
 */
#include "league/screens/WeatherItem.h"

#include <algorithm>

#include "core/DevelopManager.h"
#include "core/Utility.h"

void WeatherItem::SetWind(double metersPerSecond, int degrees) {
    const double developerWind = DebugConst::WINDY_SPEED;
    // A positive developer setting replaces the real wind, in hundredths: 250 shows 2.5.
    const double displayedSpeed = developerWind > 0 ? developerWind / 100 : metersPerSecond;
    windSpeedValue->text = Utility::SafeFormat(windFormat.Get(), Utility::SafeFormat("{0:0.0}", displayedSpeed));
    windIcon->SetRotation(static_cast<float>(degrees));
}

void WeatherItem::SetTemp(int celsius) {
    const auto temp = static_cast<float>(std::clamp(celsius, 5, 40));
    // Runs from 1 at 5° (white) to 0 at 40° (red).
    const float cold = (40 - temp) / 35;
    tempValue->text = Utility::SafeFormat("{0:0.0}°C", temp);
    tempProgress->color = Color{1, cold, cold, 1};
    // Fills the upper half only: 20° gives 0.75, 40° gives 1.
    tempProgress->fill = temp * 0.5f / 40 + 0.5f;
}
