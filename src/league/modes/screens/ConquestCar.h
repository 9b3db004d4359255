// The car on the map of a course: parked above a hole, or on its way between two.
#pragma once

#include "league/modes/screens/PopIn.h"

class ConquestCar final : public Component {
public:
    Value<float> carSwitchScaleDuration{this, "carSwitchScaleDuration", 0.15f};  // seconds to shrink, and again to grow

    // `jumps`: the car shrinks at its old position and grows at the hole.
    void Park(const RectTransform* hole, bool jumps);
    void Drive(const RectTransform* from, const RectTransform* to, float share);
    void Appear();  // grows from nothing at its current position
    void Stop();

private:
    Vec3 PositionOf(const RectTransform* hole) const;
    void Put(Vec3 place);
    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }

    Sequence switch_;
    Vec3 full_;  // the car's scale before it began to shrink
    PopIn appearing_;
};
