// The car on the map of a course: parked above a hole, or on its way between two.
#pragma once

#include "league/modes/screens/PopIn.h"

class ConquestCar final : public Component {
public:
    Value<float> carSwitchScaleDuration{this, "carSwitchScaleDuration", 0.15f};  // seconds to shrink, and again to grow

    // `animate`: the car shrinks at its old position and grows at the hole.
    void Park(const RectTransform* hole, bool animate);
    void Drive(const RectTransform* from, const RectTransform* to, float progress);
    void Appear();  // grows from nothing at its current position
    void Stop();

private:
    Vec3 PositionOf(const RectTransform* hole) const;
    void MoveTo(Vec3 position);
    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }

    Sequence jumpAnimation_;
    Vec3 fullScale_;  // the car's scale before it began to shrink
    PopIn popIn_;
};
