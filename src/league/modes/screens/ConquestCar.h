// The car on the map of a course: parked above a hole, or on its way between two.
#pragma once

#include "league/modes/screens/PopIn.h"

class ConquestCar final : public Component {
public:
    Value<float> carSwitchScaleDuration{this, "carSwitchScaleDuration", 0.15f};  // seconds to shrink, and again to grow

    void Park(const RectTransform* hole, bool jumps);  // jumps: it shrinks away here and grows there
    void Drive(const RectTransform* from, const RectTransform* to, float share);
    void Appear();  // grows again where it is
    void Stop();

private:
    Vec3 PlaceOf(const RectTransform* hole) const;
    void Put(Vec3 place);
    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }

    Sequence switch_;
    Vec3 full_;  // its scale before the switch
    PopIn appearing_;
};
