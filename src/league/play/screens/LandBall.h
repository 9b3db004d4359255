// The player's ball coming down on the land ahead: it falls out of the sky, where it has vanished, bounces, and rolls
// to its end or is lost. Its way glows behind it, also while it still flies away.
//     const Vec2 top = landBall->ChooseTopOfFlight(state, start, std::nullopt);
//     landBall->AddToTrail(position);  // in each frame in which the ball flies to this place
//     landBall->PlayFallAnim(state);
#pragma once

#include <optional>

#include "engine/canvas/Graphic.h"
#include "engine/scene/Tween.h"
#include "league/play/HoleLand.h"
#include "league/play/PathLines.h"
#include "league/play/screens/FightPart.h"

class LandBall final : public Graphic {
public:
    // Returns where in the world the ball will be highest; it also falls from there. `start`: from where it flies off.
    // `lowHeightYards`: the height of a flight that stays near the ground. Others disappear in the sky: on the way to
    // where they come down or, until the server has replied, where aim and wind should take them.
    Vec2 ChooseTopOfFlight(const FightState& fight, Vec2 start, std::optional<int> lowHeightYards);
    // How much of its way to the side a ball has made on its way to the top, 0 to 1.
    static float EaseSideways(float riseFraction);
    // Shows how the latest stroke ends, unless it was a putt. When the ball comes to rest beside the picture of the
    // land to the hole, it returns a place on the map: the land to there must be shown instead.
    std::optional<Vector2Double> PlayFallAnim(const FightState& fight);
    void AddToTrail(Vec2 worldPosition);
    void FadeOut(float seconds);
    void Clear();
    // The ground below the ball, in units from the middle of the upper edge, y down. None without a ball.
    std::optional<Vec2> Ground() const;

    void OnLateFrame() override;
    void Draw(Brush& brush) override;
    bool IsConfinedToRect() const override { return true; }

private:
    struct Moment {
        Vec2 ground;       // as in Ground()
        Vec2 ball;         // its lowest point, in the same units
        float fallen = 1;  // 0: still out of sight; 1: has touched the ground
    };
    bool ReadLatestStroke(const FightState& fight);  // false: it has no path
    Moment MomentAt(float seconds) const;
    Vec2 BallOffsetAt(const DrawingStep& step, float fraction) const;
    float GuessEndX(const FightState& fight) const;
    std::optional<Vector2Double> TurnToRestingBall();
    Vec2 GroundPositionAt(const DrawingStep& step, float fraction) const;
    float SizeAt(Vec2 ground) const;  // units
    bool IsLost() const;
    void DrawTrail(Brush& brush) const;
    void DrawImpact(Brush& brush) const;

    struct TrailPoint {
        Vec2 position;  // units from the pivot
        double time;    // seconds
    };
    std::vector<TrailPoint> trail_;
    std::optional<LandView> view_;
    Vec2 top_;                 // of the flight, in the units of Ground()
    float sideWayOfFall_ = 0;  // how far to the right the ball should still fly from there, in units
    BigMapLinePathData path_;
    std::vector<DrawingStep> steps_;  // flight and roll
    ConfPvpGroundTypeEnum end_{};
    float bounce_ = 0;  // height of the first bounce, in units
    float rollSeconds_ = 0, secondsToImpact_ = 0;
    std::optional<float> seconds_;  // since the ball began to fall; none without a ball
    Tween time_;
};
