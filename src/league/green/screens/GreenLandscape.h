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
        Vec3 place;
        float size;
    };
    void PaintSky(PerspectivePen& pen, float horizon) const;
    void PaintLand(PerspectivePen& pen, float horizon) const;

    std::vector<Band> bands_;        // from the highest band to the lowest
    std::vector<Vec3> edge_, foot_;  // edge_: the edge of the green; foot_: where the bank around it meets the land
    std::vector<Bush> bushes_;
    float level_ = 0;  // height of the land
    Vec3 middle_;
};
