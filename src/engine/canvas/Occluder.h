// A graphic that is fully opaque inside a box. What lies behind that box isn't drawn.
#pragma once

#include "engine/base/Types.h"

class Occluder {
public:
    virtual ~Occluder() = default;
    virtual Box OpaqueBox() const = 0;  // in the graphic's own units
};
