// The player's ball from where it leaves the clip of the swing until it rests or is lost: it flies over the land ahead
// in one arc, bounces, and rolls. Its way glows behind it. MomentAt computes all of this from the time alone, so the
// ball never jumps, not even when the window's size changes.
//     landBall->FlyAway(state, start, std::nullopt);
//     landBall->ComeDown(state);  // once it is highest and the server has replied
#pragma once

#include <optional>

#include "engine/canvas/Graphic.h"
#include "league/play/HoleLand.h"
#include "league/play/screens/FightPart.h"

class LandBall final : public Graphic {
public:
    static constexpr float kStripShrinkSeconds = 0.6f;  // the strip becomes small while the ball flies off

    struct Moment {
        Vec2 ground, ball;  // below the ball, and its middle: units from the middle of the upper edge, y down
        float size = 0;     // units
    };

    // Shows the ball flying off. Without the server's reply, it waits for ComeDown where it is highest. `start`: its
    // place in the world. `heightYards`: of the flight, if it is known; others reach the sky.
    void FlyAway(const FightState& fight, Vec2 start, std::optional<int> heightYards);
    // Shows how the latest stroke ends. When the ball comes to rest beside the picture of the land to the hole, this
    // returns a place on the map: the land to there must be shown instead.
    std::optional<Vector2Double> ComeDown(const FightState& fight);
    void FadeOut(float seconds);
    void Clear();
    std::optional<Moment> Now() const;  // none without a ball

    void OnLateFrame() override;
    void Draw(Brush& brush) override;

private:
    struct Arc;
    struct Landing {
        Vector2Double touchdown, rest;  // metres on the map
        ConfPvpGroundTypeEnum ground{};
        float rollSeconds = 0;
        std::optional<Vector2Double> turnedTo;  // what is straight ahead instead of the hole
    };
    Landing LandingOf(const proto::StrikeData& strike, const FightState& fight) const;
    Landing ExpectLanding(const FightState& fight) const;
    Landing TurnToRest(Landing landing) const;
    LandView ViewOf(const Landing& landing) const;
    Vec2 ToPicture(const Landing& landing, Vector2Double place) const;

    Moment MomentAt(float seconds) const;
    Moment FlightAt(float seconds) const;
    Moment RollAt(float seconds) const;  // since the touchdown
    Arc ArcTo(Vec2 touchdown) const;
    float SizeOnGround(Vec2 ground) const;
    bool IsLost() const;
    void DrawTrail(Brush& brush) const;
    void DrawImpact(Brush& brush) const;

    Vector2Double from_, hole_;          // metres on the map
    Vec2 start_;                         // units from the middle of the lower edge, y up
    std::optional<int> heightYards_;     // see FlyAway
    Landing expectedLanding_, landing_;  // they differ only when the server's reply came late
    bool isLandingKnown_ = false;
    std::optional<float> seconds_;  // since the ball flew off; none without a ball
};
