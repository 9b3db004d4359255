// Mown turf behind a screen: diagonal stripes up to the window's edge, also where the content ends before it.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Occluder.h"

class Backdrop final : public Graphic, public Occluder {
public:
    Value<Color> stripe{this, "stripe"};     // colour of every second stripe; the others have the graphic's colour
    Value<float> width{this, "width", 90};   // units: width of a stripe
    Value<float> angle{this, "angle", 115};  // direction across the stripes: degrees clockwise from up

    void Draw(Brush& brush) override;
    Box OpaqueBox() const override;  // as large as the window, around the graphic's middle
};
