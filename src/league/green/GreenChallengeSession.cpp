#include "league/green/GreenChallengeSession.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <stdexcept>

#include "core/Numbers.h"
#include "data/conf/ConfConst.h"
#include "league/green/Plane.h"

using namespace plane;
using Ground = ConfPvpGroundTypeEnum;
using Sample = GreenShot::Sample;

namespace {
constexpr double kRollingStep = 0.05;  // metres
constexpr float kNearCupMeters = 1;
constexpr double kFullStrength = 100'000'000;
constexpr float kMillion = 1'000'000;
// Strokes from the server that exceed these limits are invalid.
constexpr int kMaxStrokeSpeed = 50'000;                // thousandths of m/s
constexpr std::int64_t kMaxRollMilliseconds = 60'000;  // milliseconds

float WrapTo360(float angle) { return angle - std::floor(angle / 360) * 360; }
Vec2 Single(const Vector2Double& place) { return {static_cast<float>(place.x), static_cast<float>(place.y)}; }

// Avoids most searches for the ground under a rolling ball. It remembers a position and its distance to the nearest
// edge of any ground: while the ball is within that distance, it is still on the same ground.
class GroundCache {
public:
    explicit GroundCache(std::span<const GroundEdge> sides) : sides_(sides) {}
    bool IsOnSameGround(Vec2 place) {
        if (SquaredLength(place - middle_) < reach_) return true;
        // Not for each call, because near an edge a search is cheaper.
        if (++looks_ % kLookupsPerMeasurement == 1) Measure(place);
        return false;
    }

private:
    static constexpr int kLookupsPerMeasurement = 3;
    void Measure(Vec2 place) {
        middle_ = place;
        reach_ = std::numeric_limits<float>::max();
        for (const auto& [from, way, inverse] : sides_) {
            const float part = std::clamp(Dot(place - from, way) * inverse, 0.f, 1.f);
            reach_ = std::min(reach_, SquaredLength(from + way * part - place));
        }
        reach_ *= 0.99f;  // for rounding errors
    }
    std::span<const GroundEdge> sides_;
    Vec2 middle_;
    float reach_ = -1;  // squared distance
    int looks_ = 0;
};

Vec2 Between(Vec2 from, Vec2 to, double part) {
    return from + (to - from) * static_cast<float>(std::clamp(part, 0.0, 1.0));
}
}  // namespace

// ── the green ──

GreenChallengeSession::GreenChallengeSession(const GolfBallistics::MapInfo& map, const ConfPvpGreenCourseMap* course)
    : map_(map) {
    if (map_.grounds.empty() || !(map_.pixelPerMeter > 0)) throw std::invalid_argument("Invalid challenge map data.");
    if (course) {
        map_.teePos = {course->TeePosX / map_.pixelPerMeter, course->TeePosY / map_.pixelPerMeter};
        for (auto& ground : map_.grounds) {
            if (ground.type == Ground::GREEN) ground.slopeRate = course->GreenSlope;
        }
    }
    hole_ = Single(map_.holePos);
    holeRadius_ = static_cast<float>(map_.holeRadius);
    simulator_.InitGround(map_);
    simulator_.rollingStep = kRollingStep;
    green_ = const_cast<GolfBallistics::GroundInfo*>(simulator_.FindGround(hole_.x, hole_.y));  // points into `map_`
    if (!green_ || green_->type != Ground::GREEN)
        throw std::invalid_argument("The challenge hole must be on the green.");
    originalSlopeRate_ = green_->slopeRate;
    originalFriction_ = green_->mu;
    downhill_ = Normalized(Single(green_->slopeDir)) * (green_->slopeRate < 0 ? -1.f : 1.f);
    start_ = Single(map_.teePos);
    if (!ContainsGreen(start_)) throw std::invalid_argument("The challenge tee must be on the green.");
    position_ = start_;
    for (const auto& ground : map_.grounds) {
        Vec2 from = Single({ground.polyX.back(), ground.polyY.back()});
        for (std::size_t i = 0; i < ground.polyX.size(); ++i) {
            const Vec2 to = Single({ground.polyX[i], ground.polyY[i]}), way = to - from;
            sides_.push_back({from, way, SquaredLength(way) > 0 ? 1 / SquaredLength(way) : 0});
            from = to;
        }
    }
}

bool GreenChallengeSession::ContainsGreen(Vec2 place) const {
    const GolfBallistics::GroundInfo* const ground = simulator_.FindGround(place.x, place.y);
    return ground == green_ || (ground && ground->type == Ground::GREEN && green_->Contains(place.x, place.y));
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

void GreenChallengeSession::Forget() {
    bestSpeed_.reset();
    autoPuttCached_ = false;
    cachedAutoPutt_.reset();
}

void GreenChallengeSession::Place(Vec2 ball) {
    position_ = ball;
    Forget();
}

Vec2 GreenChallengeSession::RestPosition(const proto::StrikeData& strike) const {
    const double scale = map_.pixelPerMeter * 1000;
    return {static_cast<float>(strike.x() / scale), static_cast<float>(strike.y() / scale)};
}

void GreenChallengeSession::Restore(const proto::ReportData* report) {
    strokes_ = report ? report->strikes_size() : 0;
    if (strokes_ == 0) return Place(start_);
    const proto::StrikeData& last = report->strikes(strokes_ - 1);
    Place(last.m() == static_cast<int>(Ground::HOLE) ? hole_ : RestPosition(last));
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
    return std::clamp(randomSigned, -1.f, 1.f) * std::max(0.f, offCenterDegrees) * (1 - std::clamp(accuracy, 0.f, 1.f));
}

// ── putts ──

void GreenChallengeSession::RunSimulation(Vec2 origin, double speed, double angleDegrees) {
    Vec2 way = Normalized(hole_ - origin);
    if (SquaredLength(way) < 0.01f) way = {0, 1};
    simulator_.SimulatePutter(origin.x, origin.y, speed, Bearing(way) + angleDegrees);
}

std::optional<float> GreenChallengeSession::FindHoleEntryFraction(Vec2 from, Vec2 to) const {
    const Vec2 start = from - hole_, way = to - from;
    const float beyond = SquaredLength(start) - holeRadius_ * holeRadius_, length = SquaredLength(way);
    if (beyond <= 0) return 0.f;
    if (length < 1e-12f) return std::nullopt;
    const float half = 2 * Dot(way, start), root = half * half - 4 * length * beyond;
    if (root < 0) return std::nullopt;
    const float part = (-half - std::sqrt(root)) / (2 * length);
    return part >= 0 && part <= 1 ? std::optional(part) : std::nullopt;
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
    bool over = false;  // true while the ball crosses the cup too fast to drop
    GroundCache groundCache(sides_);
    for (const GolfBallistics::State& state : simulator_.rollingResults) {
        const Sample& before = shot.Samples.back();  // stays valid, as the memory was reserved above
        const Vec2 place{static_cast<float>(state.x), static_cast<float>(state.y)};
        const double stateSpeed = std::sqrt(state.vx * state.vx + state.vy * state.vy);
        // Steps are so short that only a step that ends near the cup can have crossed it.
        const bool near = captureHole && SquaredLength(place - hole_) < kNearCupMeters * kNearCupMeters;
        const bool clear = groundCache.IsOnSameGround(place);
        if (clear && !near) {  // true for most steps
            over = false;
            shot.Samples.push_back({place, std::max(before.Time + 0.0001, state.t), stateSpeed});
            continue;
        }
        const auto part = near ? FindHoleEntryFraction(before.Position, place) : std::nullopt;
        over = over && part == 0.f;  // a ball that was too fast at the rim can't drop further inside
        if (part && !over) {
            const double entry = before.Speed + (stateSpeed - before.Speed) * *part;
            if (entry < HoleMaxSpeed) {
                shot.Samples.push_back(
                    {Between(before.Position, place, *part), before.Time + (state.t - before.Time) * *part, entry});
                shot.InHole = true;
                return shot;
            }
            shot.PassedTooFast = over = true;
        }
        const double time = std::max(before.Time + 0.0001, state.t);
        if (!clear && !ContainsGreen(place)) {
            double inside = 0, outside = 1;
            for (int step = 0; step < 24; ++step) {
                const double middle = (inside + outside) / 2;
                (ContainsGreen(Between(before.Position, place, middle)) ? inside : outside) = middle;
            }
            shot.Samples.push_back({Between(before.Position, place, inside), time, 0});
            shot.OutsideGreen = true;
            break;
        }
        shot.Samples.push_back({place, time, stateSpeed});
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
        const double part = static_cast<double>(i) / kSteps;
        shot.Samples.push_back(
            {Between(position_, hole_, part * (2 - part)), kSeconds * part, 2 * Distance() * (1 - part) / kSeconds});
    }
    return shot;
}

// ── between screen and server ──

std::pair<proto::MatchGreenStrikeReq, GreenShot> GreenChallengeSession::CreateStrikeRequest(
    std::int64_t vsId, int clubId, int ballId, float amount, float degrees, bool automatic, float randomSigned) {
    if (std::isinf(maximumSpeed_)) throw std::logic_error("Putter is not configured.");
    const float aim = automatic ? 0 : degrees + GetAimDeviation(offCenterDegrees_, accuracy_, randomSigned);
    const double speed =
        automatic ? AutomaticShot().Samples.front().Speed : EffectiveFullPowerSpeed() * std::clamp(amount, 0.f, 1.f);
    proto::MatchGreenStrikeReq request;
    request.set_vsid(vsId);
    request.set_clubid(clubId);
    request.set_ballid(ballId);
    request.set_angle(RoundToInt(double{AbsoluteAngle(aim)} * kMillion));
    request.set_strength(RoundToInt(std::min(maximumSpeed_, speed) / maximumSpeed_ * kFullStrength));
    request.set_isinhole(automatic);
    request.set_useputterguide(!automatic && usePutterGuide_);
    Shot shot = Strike(request);
    request.set_isinhole(automatic || shot.InHole);
    return {std::move(request), std::move(shot)};
}

GreenShot GreenChallengeSession::Strike(const proto::MatchGreenStrikeReq& request) {
    if (request.isinhole() && NearHole()) return AutomaticShot();
    const float aim = AngleRelativeToHole(static_cast<float>(request.angle()) / kMillion);
    return Simulate(position_, maximumSpeed_ * request.strength() / kFullStrength, aim, false, true);
}

std::optional<GreenShot> GreenChallengeSession::ConfirmShot(const proto::StrikeData& strike, const Shot* predicted) {
    if (strike.m() == static_cast<int>(Ground::HOLE)) {
        return predicted && predicted->InHole ? *predicted : AutomaticShot();
    }
    using Map = GolfBallistics::MapInfo;
    const Vec2 end = RestPosition(strike);
    const auto across = static_cast<float>(Map::kPixelsX / map_.pixelPerMeter);
    const auto along = static_cast<float>(Map::kPixelsY / map_.pixelPerMeter);
    if (strike.v() < 0 || strike.v() > kMaxStrokeSpeed || strike.ee() - strike.e() > kMaxRollMilliseconds ||
        !Box{-across, -along, 3 * across, 3 * along}.Contains(end)) {
        return std::nullopt;
    }
    Shot shot = Simulate(position_, strike.v() / 1000.0, AngleRelativeToHole(static_cast<float>(strike.a()) / 1000),
                         false, false);
    shot.PassedTooFast = strike.error() == proto::StrikeData::PUTTER_LARGE;
    const Vec2 offset = end - shot.End();
    const double rolled = std::max(0.0001, shot.Duration());
    const double lasts =
        std::max(0.0001, strike.ee() > strike.e() ? static_cast<double>(strike.ee() - strike.e()) / 1000 : rolled);
    for (auto sample = shot.Samples.begin() + 1; sample != shot.Samples.end(); ++sample) {
        const double part = sample->Time / rolled;
        sample->Position = sample->Position + offset * static_cast<float>(part);
        sample->Time = part * lasts;
    }
    RefreshRimBounces(shot);
    return shot;
}

// Finds the times at which a ball that crosses the cup too fast hops over the rim.
void GreenChallengeSession::RefreshRimBounces(Shot& shot) const {
    shot.RimBounceTimes.clear();
    if (shot.InHole || !shot.PassedTooFast) return;
    const double radius = holeRadius_;
    const Sample& first = shot.Samples.front();
    bool fastInside = Length(first.Position - hole_) <= holeRadius_ && first.Speed >= HoleMaxSpeed;
    for (std::size_t i = 1; i < shot.Samples.size(); ++i) {
        const Sample &from = shot.Samples[i - 1], &to = shot.Samples[i];
        const Vector2Double way{double{to.Position.x} - from.Position.x, double{to.Position.y} - from.Position.y};
        const Vector2Double start{double{from.Position.x} - hole_.x, double{from.Position.y} - hole_.y};
        const double length = Vector2Double::Dot(way, way), along = Vector2Double::Dot(way, start);
        if (length < 1e-12) continue;
        const double root = along * along - length * (Vector2Double::Dot(start, start) - radius * radius);
        if (root <= 0) continue;
        const double enters = (-along - std::sqrt(root)) / length, leaves = (std::sqrt(root) - along) / length;
        if (enters >= 1 || leaves <= 0) continue;
        const bool fast = enters >= 0 ? from.Speed + (to.Speed - from.Speed) * enters >= HoleMaxSpeed : fastInside;
        fastInside = fast && leaves > 1;
        if (fast && !fastInside) shot.RimBounceTimes.push_back(from.Time + (to.Time - from.Time) * leaves);
    }
}

// ── without a server ──

void GreenChallengeSession::Reset() {
    strokes_ = 0;
    ResetBall();
}

void GreenChallengeSession::Commit(const Shot& shot) {
    ++strokes_;
    Place(shot.InHole ? hole_ : shot.End());
}

void GreenChallengeSession::SetDebugSlope(bool enabled, double slopeRate) {
    debugOverride_ = enabled;
    green_->slopeRate =
        enabled ? std::copysign(std::clamp(slopeRate, 0.0, 0.12), originalSlopeRate_) : originalSlopeRate_;
    if (!enabled) green_->mu = originalFriction_;
    Forget();
}

void GreenChallengeSession::SetDebugFriction(double friction) {
    if (!debugOverride_) return;
    green_->mu = std::clamp(friction, 0.1, 2.0);
    Forget();
}

void GreenChallengeSession::SetDebugBallPosition(double azimuth, double distance) {
    if (!debugOverride_) return;
    const double way = std::clamp(azimuth, 0.0, 360.0) * Angles::kPi / 180;
    Place(hole_ +
          Vec2{static_cast<float>(Angles::Sin(way) * distance), static_cast<float>(Angles::Cos(way) * distance)});
}
