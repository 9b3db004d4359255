// A graphic that is opaque all over a box. While that box fills the window, nothing behind the graphic is drawn.
#pragma once

#include "engine/base/Types.h"

class Cover {
public:
    virtual ~Cover() = default;
    virtual Box Covered() const = 0;  // in the graphic's own units
};
