// Mown turf behind a screen: diagonal stripes up to the window's edge, also where the content ends before it.
#pragma once

#include "engine/canvas/Cover.h"
#include "engine/canvas/Graphic.h"

class Backdrop final : public Graphic, public Cover {
public:
    Value<Color> stripe{this, "stripe"};     // every second one; the others have the graphic's colour
    Value<float> width{this, "width", 90};   // of a stripe, units
    Value<float> angle{this, "angle", 115};  // at which the stripes follow each other: degrees clockwise from up

    void Draw(Brush& brush) override;
    Box Covered() const override;  // as large as the window, around its own middle
};
