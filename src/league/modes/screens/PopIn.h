// A widget that grows into its place. Whatever interrupts it leaves it at the size that its template has.
#pragma once

#include "engine/canvas/Motion.h"

class PopIn {
public:
    void Play(RectTransform* rect, float seconds);
    void Stop();
    bool Running() const { return tween_.Alive(); }

private:
    Ref<RectTransform> rect_;
    Vec3 full_;
    Tween tween_;
};
