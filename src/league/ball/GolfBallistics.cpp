#include "league/ball/GolfBallistics.h"

#include <algorithm>
#include <cmath>

#include "core/Angles.h"

namespace {
constexpr double kPi = 3.14159265f, kRadiansPerDegree = 0.0174532924f;
// A section of the table of lift coefficients: `start` + `rise` x spin factor, for spin factors below `end`.
struct LiftSection {
    double end, start, rise;
};
constexpr auto kLiftTable = [] {
    constexpr double spins[] = {0, 0.04f, 0.1f, 0.2f, 0.4f}, lifts[] = {0, 0.1f, 0.16f, 0.23f, 0.33f};
    std::array<LiftSection, 5> lines{};
    for (int i = 0; i < 4; ++i) {
        const double rise = (lifts[i + 1] - lifts[i]) / (spins[i + 1] - spins[i]);
        lines[i] = {spins[i + 1], lifts[i] - rise * spins[i], rise};
    }
    lines[4] = {1e300, lifts[4], 0};
    return lines;
}();
constexpr double kAlmostZero = 1e-6f, kMinRollingSpeed = 0.01f;  // m/s
// m/s. No stroke makes a ball this fast. The simulation of a faster roll might never end.
constexpr double kMaxBallSpeed = 500;
constexpr int kMaxRollSteps = 2500;     // steps of 5 cm: enough for a putt at full power
constexpr double kMinDragSpeed = 1e-9;  // m/s relative to the air; slower balls have no drag or lift

// Whether a ray from the point to the right crosses the side between corners `i` and `j`. When it crosses an odd number
// of sides, the point is inside.
inline bool RayCrossesSide(double x, double y, const std::vector<double>& polyX, const std::vector<double>& polyY,
                           std::size_t i, std::size_t j) {
    return (polyY[i] > y) != (polyY[j] > y) &&
           x < polyX[i] + (y - polyY[i]) * (polyX[j] - polyX[i]) / (polyY[j] - polyY[i]);
}

// Replaces an impossible speed by 0, so that the ball stays where it is.
double ValidSpeedOrZero(double speed) { return std::abs(speed) <= kMaxBallSpeed ? speed : 0; }
}  // namespace

void GolfBallistics::GroundInfo::IndexPolygonSides() {
    if (polyX.empty()) return;
    const auto [left, right] = std::minmax_element(polyX.begin(), polyX.end());
    const auto [back, front] = std::minmax_element(polyY.begin(), polyY.end());
    low_ = {*left, *back};
    high_ = {*right, *front};
    for (auto& sides : sides_) sides.clear();
    for (std::size_t i = 0, j = polyX.size() - 1; i < polyX.size(); j = i++) {
        const auto [from, to] = std::minmax(polyY[i], polyY[j]);
        for (int strip = StripOf(from); strip <= StripOf(to); ++strip) sides_[strip].push_back(i);
    }
}

int GolfBallistics::GroundInfo::StripOf(double y) const {
    const double length = high_.y - low_.y;
    return length > 0 ? std::min(static_cast<int>((y - low_.y) / length * kStrips), kStrips - 1) : 0;
}

// This is called in each step of a roll. The box and the strips avoid most of the calculations.
bool GolfBallistics::GroundInfo::Contains(double x, double y) const {
    if (!(x >= low_.x && x <= high_.x && y >= low_.y && y <= high_.y)) return false;
    bool inside = false;
    for (const std::size_t i : sides_[StripOf(y)])
        inside ^= RayCrossesSide(x, y, polyX, polyY, i, i ? i - 1 : polyX.size() - 1);
    return inside;
}

void GolfBallistics::MapInfo::convertPixelToMeter() {
    const double scale = pixelPerMeter > 0 ? pixelPerMeter : 1;
    const auto convert = [scale](Vector2Double& place) { place = {place.x / scale, place.y / scale}; };
    for (GroundInfo& ground : grounds) {
        if (ground.polyX.empty()) continue;
        for (double& x : ground.polyX) x /= scale;
        for (double& y : ground.polyY) y /= scale;
        ground.IndexPolygonSides();
        const double length = ground.slopeDir.magnitude();
        if (pixelPerMeter > 0 && length > kAlmostZero)
            ground.slopeDir = {ground.slopeDir.x / length, ground.slopeDir.y / length};
    }
    convert(holePos);
    convert(teePos);
    if (extraTeePos) convert(*extraTeePos);
    holeRadius /= scale;
}

GolfBallistics::GolfBallistics() {
    static const MapInfo nowhere;
    map_ = &nowhere;
    flyingResults.reserve(timeSteps);
    rollingResults.reserve(kMaxRollSteps);
    rollingResults2.reserve(kMaxRollSteps);
}

// ── grounds ──

bool GolfBallistics::PointInPolygon(double x, double y, const std::vector<double>& polyX,
                                    const std::vector<double>& polyY) {
    bool inside = false;
    for (std::size_t i = 0, j = polyX.size() - 1; i < polyX.size(); j = i++)
        inside ^= RayCrossesSide(x, y, polyX, polyY, i, j);
    return inside;
}

bool GolfBallistics::PointInCircle(double x, double y, double centerX, double centerY, double radius) {
    const double dx = x - centerX, dy = y - centerY;
    return dx * dx + dy * dy <= radius * radius;
}

const GolfBallistics::GroundInfo* GolfBallistics::FindGround(double x, double y) const {
    for (const GroundInfo& ground : map_->grounds) {
        if (ground.Contains(x, y)) return &ground;
    }
    return nullptr;
}

const GolfBallistics::GroundInfo& GolfBallistics::GetGroundInfo(double x, double y) const {
    static const GroundInfo plain = [] {
        GroundInfo ground;
        ground.polyX = {-10000, 10000, 10000, -10000};
        ground.polyY = {-10000, -10000, 10000, 10000};
        ground.mu = 0.2f;
        ground.slopeDir = {1, 0};
        ground.IndexPolygonSides();
        return ground;
    }();
    const GroundInfo* const ground = isCalcLength_ ? nullptr : FindGround(x, y);
    return ground ? *ground : plain;
}

bool GolfBallistics::IsInHole(double x, double y) const {
    return !isCalcLength_ && PointInCircle(x, y, map_->holePos.x, map_->holePos.y, map_->holeRadius);
}

// ── flight ──

// The spin factor is the speed of the ball's surface divided by its speed through the air. Callers need the lift
// coefficient times the speed through the air, and this product needs no division.
inline double GolfBallistics::LiftTimesSpeed(double speed) const {
    if (surfaceSpeed_ <= 0) return 0;
    const LiftSection* line = kLiftTable.data();
    while (surfaceSpeed_ >= line->end * speed) ++line;
    return line->start * speed + line->rise * surfaceSpeed_;
}

inline GolfBallistics::Vector3 GolfBallistics::Acceleration(const Vector3& velocity) const {
    constexpr double b = rho * kPi * radius * radius / (2 * mass);
    const Vector3 u{velocity.x - wind_.x, velocity.y - wind_.y, velocity.z - wind_.z};
    const double speed = std::sqrt(u.x * u.x + u.y * u.y + u.z * u.z);
    if (speed < kMinDragSpeed) return {0, 0, -g};
    const double drag = b * (double{0.24f} * speed + double{0.18f} * surfaceSpeed_), lift = b * LiftTimesSpeed(speed);
    return {-(drag * u.x + spinSin_ * lift * u.y), -(drag * u.y - lift * (spinSin_ * u.x - spinCos_ * u.z)),
            -g - (drag * u.z - spinCos_ * lift * u.y)};
}

// Simulates the flight in fourth-order Runge-Kutta steps until the ball lands.
void GolfBallistics::Fly(double x, double y, const Vector3& velocity) {
    constexpr double dt = endTime / (timeSteps - 1);
    constexpr struct {
        double after, weight;
    } slopes[] = {{0, dt / 6}, {dt / 2, dt / 3}, {dt / 2, dt / 3}, {dt, dt / 6}};
    State before{x, y, 0, velocity.x, velocity.y, velocity.z, 0};
    flyingResults.push_back(before);
    for (int step = 1; step < timeSteps; ++step) {
        State now = before;
        now.t += dt;
        Vector3 a{};
        for (const auto& [after, weight] : slopes) {
            const Vector3 v{before.vx + after * a.x, before.vy + after * a.y, before.vz + after * a.z};
            a = Acceleration(v);
            now = {now.x + weight * v.x,
                   now.y + weight * v.y,
                   now.z + weight * v.z,
                   now.vx + weight * a.x,
                   now.vy + weight * a.y,
                   now.vz + weight * a.z,
                   now.t};
        }
        if (now.z < 0) {
            const double part = before.z / (before.z - now.z);
            const auto between = [part](double from, double to) { return from + part * (to - from); };
            flyingResults.push_back({between(before.x, now.x), between(before.y, now.y), 0, between(before.vx, now.vx),
                                     between(before.vy, now.vy), between(before.vz, now.vz), between(before.t, now.t)});
            return;
        }
        flyingResults.push_back(now);
        before = now;
    }
}

// ── roll ──

GolfBallistics::State GolfBallistics::Roll(const State& start) {
    double heading = Angles::ArcTan2(start.vy, start.vx);
    double speed = std::sqrt(start.vx * start.vx + start.vy * start.vy);
    const double spinPart = std::abs(spin_ * 60) / 4000;
    if (start.vz != 0) {
        speed *= std::clamp(GetGroundInfo(start.x, start.y).baseLoss - 0.25 * spinPart * spinCos_, 0.0, 1.0);
    }
    if (speed < kAlmostZero) return {start.x, start.y, 0, 0, 0, 0, start.t};
    heading += spinSin_ * spinPart * 5 * kRadiansPerDegree;
    State now{start.x, start.y, 0, speed * Angles::Cos(heading), speed * Angles::Sin(heading), 0, start.t};

    while (speed > kMinRollingSpeed) {
        if (resultState == 0 && IsInHole(now.x, now.y)) {
            resultState = 1;
            rollingResults2 = rollingResults;
            rollingResults2.push_back({now.x, now.y, 0, now.vx, now.vy, start.vz, now.t});
        }
        const GroundInfo& ground = GetGroundInfo(now.x, now.y);
        if (ground.baseLoss <= 0) {
            rollingResults.push_back(now);
            break;
        }
        const double ux = now.vx / speed, uy = now.vy / speed, slope = ground.slopeRate * g;
        const Vector2Double& down = ground.slopeDir;
        const double braking = ground.mu * g - slope * (ux * down.x + uy * down.y);
        if (braking <= 0) break;
        const double dt = rollingStep / speed;
        const double along = std::min(rollingStep, speed * dt - braking * dt * dt / 2);
        now.t += dt;
        if (along <= 0) break;
        const double aside = dt * dt * slope * (ux * down.y - uy * down.x) / 2;
        const double dx = ux * along - uy * aside, dy = uy * along + ux * aside;
        speed = std::max(0.0, speed - dt * braking);
        const double length = std::sqrt(dx * dx + dy * dy);
        now = {now.x + dx, now.y + dy, 0, dx / length * speed, dy / length * speed, 0, now.t};
        rollingResults.push_back(now);
    }
    if (resultState == 1) return rollingResults2.back();
    return rollingResults.empty() ? now : rollingResults.back();
}

// ── strokes ──

void GolfBallistics::Start(double spinRpm, double spinAngleDeg, Vector3 wind) {
    spin_ = std::min(spinRpm, maxSpinRpm) / 60;
    surfaceSpeed_ = radius * 2 * kPi * spin_;
    spinSin_ = Angles::Sin(spinAngleDeg * kRadiansPerDegree);
    spinCos_ = Angles::Cos(spinAngleDeg * kRadiansPerDegree);
    wind_ = wind;
    resultState = 0;
    flyingResults.clear();
    rollingResults.clear();
    rollingResults2.clear();
}

GolfBallistics::State GolfBallistics::SimulateHit(double x0, double y0, double velocityMag, double launchAngleDeg,
                                                  double offCenterAngleDeg, double spinRpm, double spinAngleDeg,
                                                  double windSpeed, double windHeadingDeg) {
    const double speed = ValidSpeedOrZero(velocityMag), up = launchAngleDeg * kRadiansPerDegree,
                 bearing = offCenterAngleDeg * kRadiansPerDegree;
    const double heading = windHeadingDeg * kRadiansPerDegree, forward = Angles::Cos(up) * speed;
    Start(spinRpm, spinAngleDeg, {Angles::Sin(heading) * windSpeed, Angles::Cos(heading) * windSpeed, 0});
    Fly(x0, y0, {forward * Angles::Sin(bearing), forward * Angles::Cos(bearing), Angles::Sin(up) * speed});
    return Roll(flyingResults.back());
}

GolfBallistics::State GolfBallistics::SimulatePutter(double x0, double y0, double velocityMag,
                                                     double offCenterAngleDeg) {
    const double speed = ValidSpeedOrZero(velocityMag), bearing = offCenterAngleDeg * kRadiansPerDegree;
    Start(0, 0, {});
    return Roll({x0, y0, 0, Angles::Sin(bearing) * speed, Angles::Cos(bearing) * speed, 0, 0});
}
