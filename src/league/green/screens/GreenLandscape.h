// Draws the sky, the land and the green, which is light where it is high and dark where it is low.
#pragma once

#include <vector>

#include "league/green/GreenChallengeSession.h"
#include "league/green/screens/MapToWorld.h"
#include "league/green/screens/PerspectivePen.h"

class GreenLandscape {
public:
    void Build(const GreenChallengeSession& session, const MapToWorld& world);
    void Paint(PerspectivePen& pen) const;

private:
    struct Band {  // a strip across the slope: four corners on its left edge, then four on its right one
        std::array<Vec3, 8> corners;
        Color color;
    };
    struct Bush {
        Vec3 position;
        float size;
    };
    void PaintSky(PerspectivePen& pen, float horizon) const;
    void PaintLand(PerspectivePen& pen, float horizon) const;

    std::vector<Band> bands_;  // from the highest band to the lowest
    // bankFoot_: where the bank around the green meets the land.
    std::vector<Vec3> greenEdge_, bankFoot_;
    std::vector<Bush> bushes_;
    float landHeight_ = 0;
    Vec3 middle_;
};
