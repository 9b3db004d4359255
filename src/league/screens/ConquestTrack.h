// The holes of a conquest course in a row, the passed ones lit, with the car on its way between them.
#pragma once

#include "league/ConquestProgress.h"
#include "ui/common/SmallWidgets.h"

class ConquestTrack final : public Component {
public:
    FieldList<DarkLightItem> holeItems{this, "holeItems"};  // from left to right
    Field<RectTransform> carImage{this, "carImage"};
    Value<std::string> logPlace{this, "logPlace"};  // names the screen when errors in the tables are logged

    void Show(const ConquestProgress& progress);
    void MoveCar(const ConquestProgress& progress);  // call it every second
    int Count() const { return holeItems.Count(); }
    int Lit(const ConquestProgress& progress) const;
    void OnDisable() override { loggedFault_.clear(); }

private:
    float CarPlace(const ConquestProgress& progress);
    float TravelShare(const ConquestProgress& progress);
    std::string loggedFault_;  // so that the same error is not logged every second
};
