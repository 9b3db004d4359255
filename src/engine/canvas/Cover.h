// A graphic that leaves no clear place in a box: where that fills the window, nothing behind it is drawn.
#pragma once

#include "engine/base/Types.h"

class Cover {
public:
    virtual ~Cover() = default;
    virtual Box Covered() const = 0;  // in the graphic's own units
};
