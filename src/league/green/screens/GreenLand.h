// The land with its sky, and the green in it: light where it is high, dark where it is low.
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
    struct Band {  // across the fall; every other corner lies on its other side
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
    std::vector<Vec3> edge_, foot_;  // of the green; where its bank meets the land
    std::vector<Bush> bushes_;
    float level_ = 0;  // of the land
    Vec3 middle_;
};
