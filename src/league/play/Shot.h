// Turns the finger's drag on the ball into a stroke. Moving it sideways sets the aim. On the green, pulling it down
// sets the power. Off the green, a pull of more than `lockPercent` locks the shot and starts the power gauge, and the
// gauge's reading at the release is the power.
#pragma once

#include "engine/base/Types.h"
#include "league/ball/Stroke.h"
#include "protocol/Reports.h"

// Where the player's ball lies for the next stroke.
Lie GetNowLie(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, bool isExtraGame);
// Where it lay before the latest stroke.
Lie GetLastStart(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, bool isExtraGame);

// Measurements of the latest stroke, in yards and turns per minute.
struct FlightData {
    double carry = 0, total = 0;
    int rpm = 0, height = 0;
};
FlightData GetFlightData(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, bool isExtraGame);

class BallDrag {
public:
    static constexpr float lockPercent = 0.9f, halfAngle = 45;

    // Measures of the area in which the ball moves. Its origin is where a full pull ends.
    struct Space {
        float ballMaxYLocalPoint = 1;  // height at which the ball rests
        float halfLength = 1;          // a finger this far to the side aims by `halfAngle`
        float halfAngle = BallDrag::halfAngle;
    };
    enum class Change { None, Lock, Unlock };

    void SetDragInfo(const Space& space) { space_ = space; }
    void Begin(bool isGreen);
    Change Move(Vec2 finger);
    // Ends the drag and unlocks the shot. Returns true when the release strikes the ball.
    bool End();

    bool IsGreen() const { return isGreenWhenDrag_; }
    float Pull() const { return pull_; }    // 0 to 1
    float Angle() const { return angle_; }  // degrees, to the right of the hole
    Vec2 BallPosition() const { return {-15 * angle_ / space_.halfAngle, space_.ballMaxYLocalPoint * (1 - pull_)}; }

private:
    Space space_;
    bool isGreenWhenDrag_ = false, isLock_ = false;
    float pull_ = 0, angle_ = 0;
};

// How the band between the resting ball and the pulled one is drawn. `scale` is relative to its picture's size; `panel`
// is where a full pull ends.
struct DragPath {
    bool isShown = false;
    float angle = 0;  // degrees counter-clockwise
    Vec2 scale;
};
DragPath GetDragPath(Vec2 smallBall, Vec2 bigBall, Vec2 panel);

namespace PowerGauge {
constexpr float maxStrengthLineHeight1x = 274;

// The reading for this height of the marker, as a part of the whole gauge. `scale` is 2 for the fine gauge for short
// shots.
float GetStrengthPercent(float height, int scale);
// The strength that is sent for such a reading, in millionths of a percent.
int Strength(float percent);
constexpr bool IsHeavy(int strength) { return strength > 105'000'000; }
}  // namespace PowerGauge

// The angle that is sent, in millionths of a degree. `offset`: degrees to the right of the hole.
int SentAngle(const GolfBallistics::MapInfo& map, const Lie& lie, double offset);

// The strike requests of all kinds of games have these fields. `goesIn`: the ball is to go in, which works for
// developers only.
template <class Request>
Request StrikeRequest(std::int64_t vsId, ConfPvpClubEnum club, int ballId, const SentSwing& swing,
                      bool goesIn = false) {
    Request request;
    request.set_vsid(vsId);
    request.set_clubid(static_cast<int>(club));
    request.set_ballid(ballId);
    request.set_strength(swing.strength);
    request.set_angle(swing.angle);
    request.set_isinhole(goesIn);
    return request;
}
