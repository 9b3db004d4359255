// Lets a widget grow from nothing to its full size. When it is interrupted, the widget has its full size immediately.
#pragma once

#include "engine/canvas/Motion.h"

class PopIn {
public:
    void Play(RectTransform* rect, float seconds);
    void Stop();
    bool IsRunning() const { return tween_.Alive(); }

private:
    Ref<RectTransform> rect_;
    Vec3 fullScale_;
    Tween tween_;
};
