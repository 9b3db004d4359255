// The player's ball coming down on the land ahead: it falls out of the sky, bounces and rolls to its end, in time with
// the path line on the big map.
//     landBall->Fall(state);
#pragma once

#include <optional>

#include "engine/canvas/Graphic.h"
#include "engine/scene/Tween.h"
#include "league/play/HoleLand.h"
#include "league/play/PathLines.h"
#include "league/play/screens/FightPart.h"

class LandBall final : public Graphic {
public:
    void Fall(const FightState& fight);  // shows how the latest stroke ends, unless it was a putt
    void Clear();
    // The ground below the ball, in units from the middle of the upper edge, y down. None without a ball.
    std::optional<Vec2> Ground() const;

    void Draw(Brush& brush) override;
    bool IsConfinedToRect() const override { return true; }

private:
    struct Moment {
        Vec2 ground;       // as in Ground()
        float height = 0;  // of the ball above it, in units
        float fallen = 1;  // 0: still out of sight; 1: has touched the ground
    };
    Moment MomentAt(float seconds) const;
    void DrawSplash(Brush& brush, Vec2 ground, float ballSize) const;

    std::optional<LandView> view_;  // none without a ball
    BigMapLinePathData path_;
    std::vector<DrawingStep> steps_;
    float apex_ = 0, roll_ = 0;  // metres
    ConfPvpGroundTypeEnum end_{};
    float seconds_ = 0, secondsToSplash_ = 0, secondsToEnd_ = 0;  // all since the path line has begun
    Tween time_;
};
