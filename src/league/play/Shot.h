// What a finger on the ball means: it pulls the ball down and aims to the side. Off the green a full pull locks the
// shot and starts the power gauge, and the release takes what the gauge shows; on the green the pull is the power.
#pragma once

#include "engine/base/Types.h"
#include "league/ball/Stroke.h"
#include "protocol/Reports.h"

// Where the ball lies that the player strikes next.
Lie GetNowLie(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, bool isExtraGame);
// ... and where it lay before the latest stroke.
Lie GetLastStart(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, bool isExtraGame);

// What the latest stroke did, in yards and turns a minute.
struct FlightData {
    double carry = 0, total = 0;
    int rpm = 0, height = 0;
};
FlightData GetFlightData(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes, bool isExtraGame);

class BallDrag {
public:
    static constexpr float lockPercent = 0.9f, halfAngle = 45;

    // Of the layer in which the ball moves; pulled down, it comes to the origin.
    struct Space {
        float ballMaxYLocalPoint = 1;  // the ball at rest
        float halfLength = 1;          // a finger so far to the side aims ...
        float halfAngle = BallDrag::halfAngle;
    };
    enum class Change { None, Lock, Unlock };

    void SetDragInfo(const Space& space) { space_ = space; }
    void Begin(bool isGreen);
    Change Move(Vec2 finger);
    // True when this strikes. In any case the next drag begins anew.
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

// The band between the ball at rest and the one under the finger, as parts of its picture's size; `panel` is where a
// full pull ends.
struct DragPath {
    bool isShown = false;
    float angle = 0;  // degrees counter-clockwise
    Vec2 scale;
};
DragPath GetDragPath(Vec2 smallBall, Vec2 bigBall, Vec2 panel);

namespace PowerGauge {
constexpr float maxStrengthLineHeight1x = 274;

// Of its marker's height, as a part of the whole gauge; `scale` 2 is the fine gauge for short shots.
float GetStrengthPercent(float height, int scale);
// What the release of such a reading sends, in millionths of a percent.
int Strength(float percent);
constexpr bool IsHeavy(int strength) { return strength > 105'000'000; }
}  // namespace PowerGauge

// `offset`: to the right of the hole, in degrees.
int SentAngle(const GolfBallistics::MapInfo& map, const Lie& lie, double offset);

// The kinds of matches share the fields of their strokes. `goesIn` is a developer's wish.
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
