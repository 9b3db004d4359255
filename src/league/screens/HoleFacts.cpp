#include "league/screens/HoleFacts.h"

#include "core/Utility.h"

std::string HoleFacts::GaugeText(int milliseconds) { return Utility::SafeFormat("{0:0.0}s", milliseconds / 1000.0); }

void HoleFacts::Show(int par, int yards, int greenSpeed, int gaugeTime) {
    parNumText->text = std::to_string(par);
    yardNumText->text = std::to_string(yards);
    greenSpeedNumText->text = std::to_string(greenSpeed);
    rularSpeedNumText->text = GaugeText(gaugeTime);
}
