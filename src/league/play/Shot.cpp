/*
 * Converts between the player's input, the recorded strokes and the numbers in a request. The lies
 * come from the list of strokes, except in a play-off, where the tee is fixed. For a drag, Begin
 * resets the state, Move updates it and reports only changes of the lock, and End tells whether to
 * strike. The gauge's reading then passes through GetStrengthPercent and ToStrength.
 */
#include "league/play/Shot.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/Angles.h"
#include "core/Numbers.h"
#include "league/ball/Yards.h"

Lie GetCurrentLie(const MapInfo& map, const HoleReport::Strikes& strikes, bool isPlayoff) {
    if (isPlayoff) return PlayoffTeeOf(map);
    const proto::StrikeData* const last = HoleReport::LastStrokeWithPlayableLie(strikes);
    return last ? Lie{last->x(), last->y(), static_cast<ConfPvpGroundTypeEnum>(last->m())} : TeeOf(map);
}

Lie GetPreviousLie(const MapInfo& map, const HoleReport::Strikes& strikes, bool isPlayoff) {
    // Works on a copy, because the player's report must keep its latest stroke.
    HoleReport::Strikes earlierStrikes = strikes;
    if (!earlierStrikes.empty()) earlierStrikes.RemoveLast();
    return GetCurrentLie(map, earlierStrikes, isPlayoff);
}

FlightData GetLastFlightData(const MapInfo& map, const HoleReport::Strikes& strikes, bool isPlayoff) {
    if (strikes.empty()) return {};
    const proto::StrikeData& strike = *strikes.rbegin();
    const Vector2Double start = PositionOf(map, GetPreviousLie(map, strikes, isPlayoff));
    const auto yardsTo = [&](int x, int y) {
        return MetersToYards(Vector2Double::Distance(start, PositionOf(map, {x, y})));
    };
    // `hz` is in thousandths of a pixel, so it becomes metres before yards.
    return {yardsTo(strike.lx(), strike.ly()), yardsTo(strike.x(), strike.y()), RoundToInt(strike.r() / 1000.0),
            RoundToInt(MetersToYards(strike.hz() / 1000.0 / map.pixelPerMeter))};
}

void BallDrag::Begin(bool isGreen) {
    isGreenWhenDrag_ = isGreen;
    isLock_ = false;
    pull_ = angle_ = 0;
}

BallDrag::Change BallDrag::Move(Vec2 finger) {
    // The origin is the full pull, so a lower finger pulls more: with the ball resting at 300, a
    // finger at 60 gives 0.8.
    pull_ = 1 - std::clamp(finger.y / area_.ballMaxYLocalPoint, 0.0f, 1.0f);
    // The sign is reversed: pulling the ball to the right aims to the left.
    angle_ = -area_.halfAngle * std::clamp(finger.x / area_.halfLength, -1.0f, 1.0f);
    const bool shouldLock = pull_ > lockPercent && !isGreenWhenDrag_;
    if (shouldLock == isLock_) return Change::None;
    isLock_ = shouldLock;
    return shouldLock ? Change::Lock : Change::Unlock;
}

// Off the green only a locked shot strikes. The lock is cleared in the same step, so a second call
// returns false there.
bool BallDrag::End() { return std::exchange(isLock_, false) || isGreenWhenDrag_; }

RubberBand GetRubberBand(Vec2 restingBall, Vec2 pulledBall, Vec2 fullPullPosition) {
    constexpr float kMinBandLength = 40;
    const Vec2 pull = pulledBall - restingBall, fullPull = fullPullPosition - restingBall;
    const float length = std::hypot(pull.x, pull.y);
    if (length <= kMinBandLength) return {};
    const float stretch = length / std::hypot(fullPull.x, fullPull.y);
    // Zero is straight down, and a pull to the right gives 90.
    const double angle = Angles::ArcTan2(pull.x, -pull.y) * 180 / Angles::kPi;
    return {true, static_cast<float>(angle), {0.8f + 0.2f * std::min(stretch, 1.0f), stretch}};
}

float PowerGauge::GetStrengthPercent(float height, int zoom) {
    // At zoom 2, a marker at 137 is half way up and reads 0.25.
    return std::clamp(std::abs(height) / maxStrengthLineHeight1x, 0.0f, 1.0f) / static_cast<float>(zoom);
}

int PowerGauge::ToStrength(float percent) {
    const float power = percent / 100 * 125;  // must be computed as float: ShotTest.cpp has the exact results
    const double powerPercent = double{power} * 100;
    // `percent` is the reading from 0 to 1. A reading of 0.8 is 100 percent; above that, the last
    // 25 percent are squeezed into 15, so a full gauge sends 115,000,000.
    return RoundToInt((power > 1 ? (powerPercent - 100) / 25 * 15 + 100 : powerPercent) * 1'000'000);
}

int ComputeStrikeAngle(const MapInfo& map, const Lie& lie, double degreesRightOfHole) {
    const double bearing = BearingToHole(map, lie);
    // A bearing of -10 becomes 350, and aiming 20 degrees to the right wraps it to 10, sent as
    // 10,000,000.
    return RoundToInt(std::fmod((bearing < 0 ? bearing + 360 : bearing) + degreesRightOfHole, 360) * 1'000'000);
}
