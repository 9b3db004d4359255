// The holes of a conquest course in a row, the passed ones lit, with the car on its way between them.
#pragma once

#include "league/ConquestProgress.h"
#include "ui/common/SmallWidgets.h"

class ConquestTrack final : public Component {
public:
    FieldList<DarkLightItem> holeItems{this, "holeItems"};  // from left to right
    Field<RectTransform> carImage{this, "carImage"};
    Value<std::string> logPlace{this, "logPlace"};  // name of the screen, for errors in the log

    void Show(const ConquestProgress& progress);
    void MoveCar(const ConquestProgress& progress);  // call it every second
    int Count() const { return holeItems.Count(); }
    int PassedHoles(const ConquestProgress& progress) const;
    void OnDisable() override { lastLoggedError_.clear(); }

private:
    float CarPositionX(const ConquestProgress& progress);
    float TravelProgress(const ConquestProgress& progress);
    std::string lastLoggedError_;  // the last error, which is not logged again every second
};
