/*
 * Simulates putts on one green and keeps the ball's position and the stroke count between them.
 * ConfigureClub must come before CreateStrikeRequest, which throws while the maximum speed is
 * infinite. A request carries angle and strength as integers, and Strike turns them back into a
 * roll. Predict, Strike and ConfirmShot leave the ball where it is, while Restore and Commit move
 * it. A change to the ball's position or to the green must also clear the cached putts.
 */
#include "league/green/GreenChallengeSession.h"

#include <proto/proto_match_green.pb.h>

#include <algorithm>
#include <cmath>
#include <span>
#include <stdexcept>

#include "core/Numbers.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/green/Plane.h"

using namespace plane;
using Ground = ConfPvpGroundTypeEnum;
using Sample = GreenShot::Sample;

namespace {
constexpr double kRollingStepMeters = 0.05;
constexpr float kNearCupMeters = 1;
constexpr double kFullStrength = 100'000'000;
constexpr float kAngleUnitsPerDegree = 1'000'000;
// Strokes from the server that exceed these limits are invalid.
constexpr int kMaxStrokeSpeed = 50'000;                // thousandths of m/s
constexpr std::int64_t kMaxRollMilliseconds = 60'000;  // milliseconds

// Also works for negative angles, because floor rounds down: -90 / 360 becomes -1, and the result
// is 270.
float WrapTo360(float angle) { return angle - std::floor(angle / 360) * 360; }
Vec2 ToVec2(const Vector2Double& position) { return {static_cast<float>(position.x), static_cast<float>(position.y)}; }

// Avoids most searches for the ground under a rolling ball. It remembers a position and its distance to the nearest
// edge of any ground: while the ball is within that distance, it is still on the same ground.
class GroundCache {
public:
    explicit GroundCache(std::span<const GroundEdge> edges) : edges_(edges) {}
    // False only means unknown: the caller must then search for the ground itself.
    bool IsOnSameGround(Vec2 position) {
        if (SquaredLength(position - measuredPosition_) < squaredEdgeDistance_) return true;
        // Not for each call, because near an edge a search is cheaper.
        if (++lookups_ % kLookupsPerMeasurement == 1) MeasureEdgeDistance(position);
        return false;
    }

private:
    static constexpr int kLookupsPerMeasurement = 3;
    void MeasureEdgeDistance(Vec2 position) {
        measuredPosition_ = position;
        squaredEdgeDistance_ = std::numeric_limits<float>::max();
        for (const auto& [from, toEnd, inverse] : edges_) {
            // The clamp keeps the nearest point on the edge. An edge without length has `inverse`
            // 0, so its start is used.
            const float fraction = std::clamp(Dot(position - from, toEnd) * inverse, 0.f, 1.f);
            squaredEdgeDistance_ = std::min(squaredEdgeDistance_, SquaredLength(from + toEnd * fraction - position));
        }
        squaredEdgeDistance_ *= 0.99f;  // for rounding errors
    }
    std::span<const GroundEdge> edges_;
    Vec2 measuredPosition_;
    // Negative at first, so that no position matches before the first measurement.
    float squaredEdgeDistance_ = -1;  // squared distance
    int lookups_ = 0;
};

Vec2 Interpolate(Vec2 from, Vec2 to, double fraction) {
    return from + (to - from) * static_cast<float>(std::clamp(fraction, 0.0, 1.0));
}
}  // namespace

// ── the green ──

GreenChallengeSession::GreenChallengeSession(const MapInfo& map, const ConfPvpGreenCourseMap* course) : map_(map) {
    if (map_.grounds.empty() || !(map_.pixelPerMeter > 0)) throw std::invalid_argument("Invalid challenge map data.");
    if (course) {
        map_.teePos = {course->TeePosX / map_.pixelPerMeter, course->TeePosY / map_.pixelPerMeter};
        for (auto& ground : map_.grounds) {
            if (ground.type == Ground::GREEN) ground.slopeRate = course->GreenSlope;
        }
    }
    hole_ = ToVec2(map_.holePos);
    holeRadius_ = static_cast<float>(map_.holeRadius);
    simulator_.InitGround(map_);
    simulator_.rollingStep = kRollingStepMeters;
    // SetDebugSlope and SetDebugFriction change this ground in place, hence the cast. A copied
    // session would still point into the first one's `map_`, so the copy operations must stay
    // deleted.
    green_ = const_cast<GroundInfo*>(simulator_.FindGround(hole_.x, hole_.y));  // points into `map_`
    if (!green_ || green_->type != Ground::GREEN)
        throw std::invalid_argument("The challenge hole must be on the green.");
    originalSlopeRate_ = green_->slopeRate;
    originalFriction_ = green_->mu;
    // A negative rate reverses slopeDir: direction (0, 1) with a rate of -0.05 gives (0, -1).
    downhill_ = Normalized(ToVec2(green_->slopeDir)) * (green_->slopeRate < 0 ? -1.f : 1.f);
    start_ = ToVec2(map_.teePos);
    if (!ContainsGreen(start_)) throw std::invalid_argument("The challenge tee must be on the green.");
    position_ = start_;
    for (const auto& ground : map_.grounds) {
        // Starting at the last corner adds the closing edge: corners A, B and C give the edges CA,
        // AB and BC.
        Vec2 from = ToVec2({ground.polyX.back(), ground.polyY.back()});
        for (std::size_t i = 0; i < ground.polyX.size(); ++i) {
            const Vec2 to = ToVec2({ground.polyX[i], ground.polyY[i]}), toEnd = to - from;
            edges_.push_back({from, toEnd, SquaredLength(toEnd) > 0 ? 1 / SquaredLength(toEnd) : 0});
            from = to;
        }
    }
}

// Another ground of type GREEN counts only where the hole's green covers it too. A ground of a
// different type gives false, even inside the green's outline.
bool GreenChallengeSession::ContainsGreen(Vec2 position) const {
    const GroundInfo* const ground = simulator_.FindGround(position.x, position.y);
    return ground == green_ || (ground && ground->type == Ground::GREEN && green_->Contains(position.x, position.y));
}

double GreenChallengeSession::Distance() const { return Length(hole_ - position_); }

float GreenChallengeSession::AbsoluteAngle(float relativeAngle) const {
    const auto bearing = static_cast<float>(Bearing(hole_ - position_));
    return std::clamp(WrapTo360(bearing + relativeAngle), 0.f, 360.f);
}

// The angle between a direction on the map and that to the hole, -180 to 180.
float GreenChallengeSession::AngleRelativeToHole(float absoluteAngle) const {
    const float aim = std::clamp(WrapTo360(absoluteAngle - AbsoluteAngle(0)), 0.f, 360.f);
    return aim > 180 ? aim - 360 : aim;
}

void GreenChallengeSession::ClearPuttCaches() {
    bestSpeed_.reset();
    autoPuttCached_ = false;
    cachedAutoPutt_.reset();
}

void GreenChallengeSession::SetBallPosition(Vec2 ball) {
    position_ = ball;
    ClearPuttCaches();
}

Vec2 GreenChallengeSession::RestPosition(const proto::StrikeData& strike) const {
    // Strikes hold thousandths of a pixel. At 10 pixels per metre, an x of 25'000 is 2.5 m.
    const double scale = map_.pixelPerMeter * 1000;
    return {static_cast<float>(strike.x() / scale), static_cast<float>(strike.y() / scale)};
}

void GreenChallengeSession::Restore(const proto::ReportData* report) {
    strokes_ = report ? report->strikes_size() : 0;
    if (strokes_ == 0) return SetBallPosition(start_);
    const proto::StrikeData& last = report->strikes(strokes_ - 1);
    SetBallPosition(last.m() == static_cast<int>(Ground::HOLE) ? hole_ : RestPosition(last));
}

// ── the putter ──

void GreenChallengeSession::SetFullPowerSpeed(double speed) {
    if (!std::isfinite(speed) || speed <= 0) throw std::out_of_range("speed");
    fullPowerSpeed_ = speed;
}

void GreenChallengeSession::ConfigureClub(const ConfPvpClub& club, const ConfPvpClubAttribute& attributes,
                                          const ConfPvpBall& ball) {
    using namespace ConfPvpConst;
    maximumSpeed_ = (attributes.Strength * ATTR_CLUB_RATE + ball.Strength * ATTR_BALL_RATE) * ATTR_STRENGTH_TO_SPEED;
    if (maximumSpeed_ <= 0) throw std::invalid_argument("Invalid putter strength.");
    offCenterDegrees_ = club.OffCenterDeg;
    accuracy_ = attributes.Accuracy;
    guideLinePercent_ = attributes.GuideLinePercent;
}

void GreenChallengeSession::ConfigurePutterGuide(bool active, int bonusPercent) {
    usePutterGuide_ = active;
    guideBonusPercent_ = bonusPercent;
}

float GreenChallengeSession::GuideFraction() const {
    return GetGuideFraction(guideLinePercent_, usePutterGuide_, guideBonusPercent_);
}

float GreenChallengeSession::GetGuideFraction(int guidePercent, bool useGuide, int guideBonusPercent) {
    const float percent = static_cast<float>(guidePercent) + (useGuide ? static_cast<float>(guideBonusPercent) : 0);
    return std::clamp(percent / 100, 0.f, static_cast<float>(ConfPvpConst::MAX_PUTTER_GUIDE_LINE_PERCENT) / 100);
}

float GreenChallengeSession::GetRemainingSeconds(std::int64_t endTime, std::int64_t serverTime) {
    return static_cast<float>(std::max(0.0, static_cast<double>(endTime - serverTime) / 1000));
}

float GreenChallengeSession::GetAimDeviation(float offCenterDegrees, float accuracy, float randomSigned) {
    // With 4 degrees off center, an accuracy of 0.75 and a random value of -0.5, the putt turns by
    // -0.5 * 4 * 0.25 = -0.5 degrees. An accuracy of 1 removes the error.
    return std::clamp(randomSigned, -1.f, 1.f) * std::max(0.f, offCenterDegrees) * (1 - std::clamp(accuracy, 0.f, 1.f));
}

// ── putts ──

void GreenChallengeSession::RunSimulation(Vec2 origin, double speed, double angleDegrees) {
    Vec2 direction = Normalized(hole_ - origin);
    if (SquaredLength(direction) < 0.01f) direction = {0, 1};
    simulator_.SimulatePutter(origin.x, origin.y, speed, Bearing(direction) + angleDegrees);
}

std::optional<float> GreenChallengeSession::FindHoleEntryFraction(Vec2 from, Vec2 to) const {
    // Solves |start + f * movement| = radius for f; `length` is the squared length of the
    // movement. From 1 m before the middle of a cup of radius 0.05 m, a step of 2 m gives linear =
    // -4, discriminant = 0.04 and f = (4 - 0.2) / 8 = 0.475: the ball meets the rim after 0.95 m.
    const Vec2 start = from - hole_, movement = to - from;
    const float squaredGap = SquaredLength(start) - holeRadius_ * holeRadius_, length = SquaredLength(movement);
    // The start is already inside the cup. Simulate compares with this exact 0 to recognise such a
    // step.
    if (squaredGap <= 0) return 0.f;
    if (length < 1e-12f) return std::nullopt;
    const float linear = 2 * Dot(movement, start), discriminant = linear * linear - 4 * length * squaredGap;
    if (discriminant < 0) return std::nullopt;
    const float fraction = (-linear - std::sqrt(discriminant)) / (2 * length);
    return fraction >= 0 && fraction <= 1 ? std::optional(fraction) : std::nullopt;
}

GreenShot GreenChallengeSession::Predict(float drag, float angleDegrees, Shot reuse) {
    return Simulate(position_, EffectiveFullPowerSpeed() * std::clamp(drag, 0.f, 1.f), angleDegrees, false, true,
                    std::move(reuse));
}

GreenShot GreenChallengeSession::Simulate(Vec2 origin, double speed, double angleDegrees, bool captureAtCenter,
                                          bool captureHole, Shot reuse) {
    RunSimulation(origin, speed, angleDegrees);
    std::vector<Sample> samples = std::move(reuse.Samples);
    samples.clear();
    samples.reserve(simulator_.rollingResults.size() + 2);
    samples.push_back({origin, 0, speed});
    Shot shot;
    shot.Samples = std::move(samples);
    if (captureAtCenter) {
        CaptureBallAtCupCenter(shot);
        return shot;
    }
    bool isCrossingCup = false;  // true while the ball crosses the cup too fast to drop
    GroundCache groundCache(edges_);
    for (const GolfBallistics::State& state : simulator_.rollingResults) {
        const Sample& previous = shot.Samples.back();  // stays valid, as the memory was reserved above
        const Vec2 position{static_cast<float>(state.x), static_cast<float>(state.y)};
        const double stateSpeed = std::sqrt(state.vx * state.vx + state.vy * state.vy);
        // Steps are so short that only a step that ends near the cup can have crossed it.
        const bool isNearCup = captureHole && SquaredLength(position - hole_) < kNearCupMeters * kNearCupMeters;
        // If true, the ball is still on the green: after a measurement, the position must pass
        // ContainsGreen below, or the loop ends.
        const bool isOnSameGround = groundCache.IsOnSameGround(position);
        if (isOnSameGround && !isNearCup) {  // true for most steps
            isCrossingCup = false;
            // Times must rise from sample to sample, so a state that isn't later than the last
            // sample is moved 0.1 ms past it.
            shot.Samples.push_back({position, std::max(previous.Time + 0.0001, state.t), stateSpeed});
            continue;
        }
        const auto entryFraction = isNearCup ? FindHoleEntryFraction(previous.Position, position) : std::nullopt;
        isCrossingCup =
            isCrossingCup && entryFraction == 0.f;  // a ball that was too fast at the rim can't drop further inside
        // Say a ball reaches the rim at 4 m/s: it is too fast, and isCrossingCup is set. The next
        // step starts inside the cup and gets fraction 0, so the speed isn't tested again, even if
        // it has fallen to 2.9 m/s. A later step that starts outside clears the flag, and a ball
        // that rolls back can still drop.
        if (entryFraction && !isCrossingCup) {
            const double entrySpeed = previous.Speed + (stateSpeed - previous.Speed) * *entryFraction;
            if (entrySpeed < HoleMaxSpeed) {
                shot.Samples.push_back({Interpolate(previous.Position, position, *entryFraction),
                                        previous.Time + (state.t - previous.Time) * *entryFraction, entrySpeed});
                shot.InHole = true;
                return shot;
            }
            shot.PassedTooFast = isCrossingCup = true;
        }
        const double time = std::max(previous.Time + 0.0001, state.t);
        if (!isOnSameGround && !ContainsGreen(position)) {
            // Halves the step 24 times to find the edge. The ball ends at `inside`, just before
            // the edge, so that the next putt starts on the green again.
            double inside = 0, outside = 1;
            for (int step = 0; step < 24; ++step) {
                const double middle = (inside + outside) / 2;
                (ContainsGreen(Interpolate(previous.Position, position, middle)) ? inside : outside) = middle;
            }
            shot.Samples.push_back({Interpolate(previous.Position, position, inside), time, 0});
            shot.OutsideGreen = true;
            break;
        }
        shot.Samples.push_back({position, time, stateSpeed});
    }
    if (shot.Samples.size() == 1) shot.Samples.push_back({origin, 0.05, 0});
    return shot;
}

GreenShot GreenChallengeSession::AutomaticShot() const {
    constexpr int kSteps = 24;
    constexpr double kSeconds = 0.8;
    Shot shot;
    shot.InHole = shot.CenteredCapture = true;
    shot.CenterMissDistance = 0;
    for (int i = 0; i <= kSteps; ++i) {
        // The position follows f * (2 - f), and the speed is its derivative. From 2 m, the ball
        // starts at 2 * 2 / 0.8 = 5 m/s, has covered 1.5 m after 0.4 s, when it rolls at 2.5 m/s,
        // and stops in the middle of the cup after 0.8 s.
        const double fraction = static_cast<double>(i) / kSteps;
        shot.Samples.push_back({Interpolate(position_, hole_, fraction * (2 - fraction)), kSeconds * fraction,
                                2 * Distance() * (1 - fraction) / kSeconds});
    }
    return shot;
}

// ── between screen and server ──

std::pair<proto::MatchGreenStrikeReq, GreenShot> GreenChallengeSession::CreateStrikeRequest(
    std::int64_t vsId, int clubId, int ballId, float amount, float degrees, bool automatic, float randomSigned) {
    // Infinity marks a putter that wasn't configured; dividing by it below would turn each
    // strength into 0.
    if (std::isinf(maximumSpeed_)) throw std::logic_error("Putter is not configured.");
    const float aim = automatic ? 0 : degrees + GetAimDeviation(offCenterDegrees_, accuracy_, randomSigned);
    const double speed =
        automatic ? AutomaticShot().Samples.front().Speed : EffectiveFullPowerSpeed() * std::clamp(amount, 0.f, 1.f);
    proto::MatchGreenStrikeReq request;
    request.set_vsid(vsId);
    request.set_clubid(clubId);
    request.set_ballid(ballId);
    request.set_angle(RoundToInt(double{AbsoluteAngle(aim)} * kAngleUnitsPerDegree));
    // A speed of 6 m/s with a maximum of 10 gives 60'000'000. Only an automatic putt can need the
    // limit, as its speed depends on the distance alone.
    request.set_strength(RoundToInt(std::min(maximumSpeed_, speed) / maximumSpeed_ * kFullStrength));
    request.set_isinhole(automatic);
    request.set_useputterguide(!automatic && usePutterGuide_);
    // Rolls the rounded angle and strength from the request, not `aim` and `speed`, so that
    // rounding can't make this shot differ from a later roll of the same request.
    Shot shot = Strike(request);
    // Set only after the roll: near the hole, Strike answers this flag with the automatic shot and
    // would not roll the player's putt.
    request.set_isinhole(automatic || shot.InHole);
    return {std::move(request), std::move(shot)};
}

GreenShot GreenChallengeSession::Strike(const proto::MatchGreenStrikeReq& request) {
    if (request.isinhole() && NearHole()) return AutomaticShot();
    const float aim = AngleRelativeToHole(static_cast<float>(request.angle()) / kAngleUnitsPerDegree);
    return Simulate(position_, maximumSpeed_ * request.strength() / kFullStrength, aim, false, true);
}

std::optional<GreenShot> GreenChallengeSession::ConfirmShot(const proto::StrikeData& strike, const Shot* predicted) {
    if (strike.m() == static_cast<int>(Ground::HOLE)) {
        return predicted && predicted->InHole ? *predicted : AutomaticShot();
    }
    const Vec2 end = RestPosition(strike);
    const auto mapWidth = static_cast<float>(MapInfo::kPixelsX / map_.pixelPerMeter);
    const auto mapLength = static_cast<float>(MapInfo::kPixelsY / map_.pixelPerMeter);
    if (strike.v() < 0 || strike.v() > kMaxStrokeSpeed || strike.ee() - strike.e() > kMaxRollMilliseconds ||
        !Box{-mapWidth, -mapLength, 3 * mapWidth, 3 * mapLength}.Contains(end)) {
        return std::nullopt;
    }
    // The server counted a miss, so the cup is ignored: a small difference in the roll must not
    // drop the ball here.
    Shot shot = Simulate(position_, strike.v() / 1000.0, AngleRelativeToHole(static_cast<float>(strike.a()) / 1000),
                         false, false);
    shot.PassedTooFast = strike.error() == proto::StrikeData::PUTTER_LARGE;
    const Vec2 offset = end - shot.End();
    const double rolledSeconds = std::max(0.0001, shot.Duration());
    const double shownSeconds = std::max(
        0.0001, strike.ee() > strike.e() ? static_cast<double>(strike.ee() - strike.e()) / 1000 : rolledSeconds);
    // Spreads the correction over the roll, so that the start stays and the last sample lands on
    // `end`. If the roll takes 2 s and ends 0.1 m off, and the server's stroke takes 2.2 s, the
    // sample at 1 s moves by 0.05 m and to 1.1 s.
    for (auto sample = shot.Samples.begin() + 1; sample != shot.Samples.end(); ++sample) {
        const double fraction = sample->Time / rolledSeconds;
        sample->Position = sample->Position + offset * static_cast<float>(fraction);
        sample->Time = fraction * shownSeconds;
    }
    // Comes last, because the hop times depend on the corrected positions and times.
    RefreshRimBounces(shot);
    return shot;
}

// Finds the times at which a ball that crosses the cup too fast hops over the rim.
void GreenChallengeSession::RefreshRimBounces(Shot& shot) const {
    shot.RimBounceTimes.clear();
    if (shot.InHole || !shot.PassedTooFast) return;
    const double radius = holeRadius_;
    const Sample& first = shot.Samples.front();
    // Covers a roll that starts inside the cup and so has no entry at the rim.
    bool isTooFastInside = Length(first.Position - hole_) <= holeRadius_ && first.Speed >= HoleMaxSpeed;
    for (std::size_t i = 1; i < shot.Samples.size(); ++i) {
        const Sample &from = shot.Samples[i - 1], &to = shot.Samples[i];
        const Vector2Double movement{double{to.Position.x} - from.Position.x, double{to.Position.y} - from.Position.y};
        const Vector2Double start{double{from.Position.x} - hole_.x, double{from.Position.y} - hole_.y};
        const double length = Vector2Double::Dot(movement, movement), along = Vector2Double::Dot(movement, start);
        if (length < 1e-12) continue;
        const double discriminant = along * along - length * (Vector2Double::Dot(start, start) - radius * radius);
        if (discriminant <= 0) continue;
        const double entryFraction = (-along - std::sqrt(discriminant)) / length,
                     exitFraction = (std::sqrt(discriminant) - along) / length;
        if (entryFraction >= 1 || exitFraction <= 0) continue;
        // The speed at the rim decides. A negative entryFraction means that the ball came in
        // during an earlier step, whose result is carried over.
        const bool isTooFast =
            entryFraction >= 0 ? from.Speed + (to.Speed - from.Speed) * entryFraction >= HoleMaxSpeed : isTooFastInside;
        // If the way out lies beyond this step, a later one gives the time. After an entry at 0.5
        // and an exit at 1.8, a next step of the same length and direction has its exit at 0.8, so
        // the hop falls at 80 % of that step.
        isTooFastInside = isTooFast && exitFraction > 1;
        if (isTooFast && !isTooFastInside)
            shot.RimBounceTimes.push_back(from.Time + (to.Time - from.Time) * exitFraction);
    }
}

// ── without a server ──

void GreenChallengeSession::Reset() {
    strokes_ = 0;
    ResetBall();
}

void GreenChallengeSession::Commit(const Shot& shot) {
    ++strokes_;
    // A roll that drops ends where it met the rim, not in the middle of the cup.
    SetBallPosition(shot.InHole ? hole_ : shot.End());
}

void GreenChallengeSession::SetDebugSlope(bool enabled, double slopeRate) {
    debugOverride_ = enabled;
    // Keeps the original sign, so that downhill_ stays right: with an original rate of -0.05, a
    // slope of 0.2 becomes -0.12.
    green_->slopeRate =
        enabled ? std::copysign(std::clamp(slopeRate, 0.0, 0.12), originalSlopeRate_) : originalSlopeRate_;
    if (!enabled) green_->mu = originalFriction_;
    ClearPuttCaches();
}

void GreenChallengeSession::SetDebugFriction(double friction) {
    if (!debugOverride_) return;
    green_->mu = std::clamp(friction, 0.1, 2.0);
    ClearPuttCaches();
}

void GreenChallengeSession::SetDebugBallPosition(double azimuth, double distance) {
    if (!debugOverride_) return;
    // Sine gives x and cosine y: 90 degrees and 2 m put the ball 2 m to the right of the hole.
    const double angle = std::clamp(azimuth, 0.0, 360.0) * Angles::kPi / 180;
    SetBallPosition(hole_ + Vec2{static_cast<float>(Angles::Sin(angle) * distance),
                                 static_cast<float>(Angles::Cos(angle) * distance)});
}
