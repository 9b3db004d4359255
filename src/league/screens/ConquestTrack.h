// The holes of a conquest course side by side, lit as far as they are passed, and the car between them.
#pragma once

#include "league/ConquestProgress.h"
#include "ui/common/SmallWidgets.h"

class ConquestTrack final : public Component {
public:
    FieldList<DarkLightItem> holeItems{this, "holeItems"};  // from left to right
    Field<RectTransform> carImage{this, "carImage"};
    Value<std::string> logPlace{this, "logPlace"};  // of faults in the tables

    void Show(const ConquestProgress& progress);
    void MoveCar(const ConquestProgress& progress);  // each second
    int Count() const { return holeItems.Count(); }
    int Lit(const ConquestProgress& progress) const;
    void OnDisable() override { loggedFault_.clear(); }

private:
    float CarPlace(const ConquestProgress& progress);
    float TravelShare(const ConquestProgress& progress);
    std::string loggedFault_;  // the last one, so that a second does not repeat it
};
