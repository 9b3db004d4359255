// A graphic that is fully opaque inside a box. While that box fills the window, nothing behind the graphic is drawn.
#pragma once

#include "engine/base/Types.h"

class Occluder {
public:
    virtual ~Occluder() = default;
    virtual Box OpaqueBox() const = 0;  // in the graphic's own units
};
