// Draws the sky, the land and the green, which is light where it is high and dark where it is low.
#pragma once

#include <vector>

#include "league/green/GreenChallengeSession.h"
#include "league/green/screens/GreenPen.h"
#include "league/green/screens/GreenWorld.h"

class GreenLand {
public:
    void Build(const GreenChallengeSession& session, const GreenWorld& world);
    void Paint(GreenPen& pen) const;

private:
    struct Band {  // a strip across the slope: four corners on its left edge, then four on its right one
        std::array<Vec3, 8> corners;
        Color color;
    };
    struct Bush {
        Vec3 place;
        float size;
    };
    void PaintSky(GreenPen& pen, float horizon) const;
    void PaintLand(GreenPen& pen, float horizon) const;

    std::vector<Band> bands_;        // from the top down
    std::vector<Vec3> edge_, foot_;  // the edge of the green; where its bank meets the land
    std::vector<Bush> bushes_;
    float level_ = 0;  // height of the land
    Vec3 middle_;
};
