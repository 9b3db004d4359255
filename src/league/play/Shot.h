// Turns the player's drag of the ball into a stroke. A drag to the side sets the aim. On the green, a pull down sets
// the power. Off the green, a pull of more than `lockPercent` locks the shot and starts the power gauge; the gauge's
// reading at the release is the power.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "engine/base/Types.h"
#include "league/ball/Stroke.h"
#include "protocol/HoleReport.h"

// Where the player's ball lies for the next stroke.
Lie GetCurrentLie(const MapInfo& map, const HoleReport::Strikes& strikes, bool isPlayoff);
// The position from which the player played the latest stroke.
Lie GetPreviousLie(const MapInfo& map, const HoleReport::Strikes& strikes, bool isPlayoff);

// Measurements of the latest stroke, in yards and revolutions per minute.
struct FlightData {
    double carry = 0, total = 0;
    int rpm = 0, height = 0;
};
FlightData GetLastFlightData(const MapInfo& map, const HoleReport::Strikes& strikes, bool isPlayoff);

class BallDrag {
public:
    static constexpr float lockPercent = 0.9f, halfAngle = 45;

    // Size of the area in which the player drags the ball. Its origin is the ball's position at a full pull.
    struct DragArea {
        float ballMaxYLocalPoint = 1;  // height at which the ball rests
        float halfLength = 1;          // a finger this far to the side aims by `halfAngle`
        float halfAngle = BallDrag::halfAngle;
    };
    enum class Change { None, Lock, Unlock };

    void SetDragInfo(const DragArea& area) { area_ = area; }
    void Begin(bool isGreen);
    Change Move(Vec2 finger);
    // Ends the drag and unlocks the shot. Returns true when the release strikes the ball.
    bool End();

    bool IsOnGreen() const { return isGreenWhenDrag_; }
    float Pull() const { return pull_; }         // 0 to 1
    float AimDegrees() const { return angle_; }  // to the right of the hole
    Vec2 BallPosition() const { return {-15 * angle_ / area_.halfAngle, area_.ballMaxYLocalPoint * (1 - pull_)}; }

private:
    DragArea area_;
    bool isGreenWhenDrag_ = false, isLock_ = false;
    float pull_ = 0, angle_ = 0;
};

// How to draw the rubber band between the resting ball and the pulled one. `scale` is relative to the size of the
// band's picture.
struct RubberBand {
    bool isShown = false;
    float angle = 0;  // degrees counter-clockwise
    Vec2 scale;
};
RubberBand GetRubberBand(Vec2 restingBall, Vec2 pulledBall, Vec2 fullPullPosition);

namespace PowerGauge {
constexpr float maxStrengthLineHeight1x = 274;

// The gauge's reading while the marker is at this height: 0 to 1, where 1 is the whole gauge. `zoom` is 2 for the fine
// gauge for short shots, which ends at 0.5.
float GetStrengthPercent(float height, int zoom);
// Converts the gauge's reading to the strength for the server, in millionths of a percent.
int ToStrength(float percent);
constexpr bool IsTooStrong(int strength) { return strength > 105'000'000; }
}  // namespace PowerGauge

// Converts an aim to the angle for the server, in millionths of a degree.
int ComputeStrikeAngle(const MapInfo& map, const Lie& lie, double degreesRightOfHole);

// Creates a request for any kind of game, since all strike requests have these fields. `isInHole` asks the server to
// hole the ball, which works only for developers.
template <class Request>
Request MakeStrikeRequest(std::int64_t vsId, ConfPvpClubEnum club, int ballId, const SentSwing& swing,
                          bool isInHole = false) {
    Request request;
    request.set_vsid(vsId);
    request.set_clubid(static_cast<int>(club));
    request.set_ballid(ballId);
    request.set_strength(swing.strength);
    request.set_angle(swing.angle);
    request.set_isinhole(isInHole);
    return request;
}
