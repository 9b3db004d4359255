/*
 * Moves a ball through its flight in steps of time and through its roll in steps of distance, and
 * records the states it passes. Each stroke clears the results of the last one. A hit then fills
 * `flyingResults` and its landing state starts the roll; a putt begins with the roll. At each step
 * the roll asks the map for the ground under the ball, so the grounds must be indexed before a
 * stroke, which the conversion to metres does.
 */
#include "league/ball/GolfBallistics.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/Angles.h"

namespace {
// The `f` suffix rounds each constant to float precision before it widens to double. Dropping it
// changes the low digits and can move the place where a stroke ends.
constexpr double kPi = 3.14159265f, kRadiansPerDegree = 0.0174532924f;
// A section of the table of lift coefficients: `start` + `rise` x spin factor, for spin factors below `end`.
struct LiftSection {
    double end, start, rise;
};
// Each section's line is extended back to spin factor 0, so `start` is not the lift where the
// section begins. From 0.04 to 0.1 the lift goes from 0.1 to 0.16: `rise` is 0.06 / 0.06 = 1 and
// `start` is 0.1 - 1 x 0.04 = 0.06.
constexpr auto kLiftTable = [] {
    constexpr double spins[] = {0, 0.04f, 0.1f, 0.2f, 0.4f}, lifts[] = {0, 0.1f, 0.16f, 0.23f, 0.33f};
    std::array<LiftSection, 5> sections{};
    for (int i = 0; i < 4; ++i) {
        const double rise = (lifts[i + 1] - lifts[i]) / (spins[i + 1] - spins[i]);
        sections[i] = {spins[i + 1], lifts[i] - rise * spins[i], rise};
    }
    // The huge `end` stops the search in LiftSpeedProduct, which has no bounds check of its own.
    sections[4] = {1e300, lifts[4], 0};
    return sections;
}();
constexpr double kAlmostZero = 1e-6f, kMinRollingSpeed = 0.01f;  // m/s
// m/s. No stroke makes a ball this fast. The simulation of a faster roll might never end.
constexpr double kMaxBallSpeed = 500;
constexpr int kReservedRollSteps = 2500;  // steps of 5 cm: enough for a putt at full power
constexpr double kMinDragSpeed = 1e-9;    // m/s relative to the air; slower balls have no drag or lift

// Whether a ray from the point to the right crosses the side between corners `i` and `j`. When it crosses an odd number
// of sides, the point is inside.
inline bool RayCrossesSide(double x, double y, const std::vector<double>& polyX, const std::vector<double>& polyY,
                           std::size_t i, std::size_t j) {
    // A corner level with the point counts as below the ray, so a ray through a corner gets a
    // consistent count. Level sides fail the first test, which keeps the division from dividing by
    // 0.
    return (polyY[i] > y) != (polyY[j] > y) &&
           x < polyX[i] + (y - polyY[i]) * (polyX[j] - polyX[i]) / (polyY[j] - polyY[i]);
}

// Replaces an impossible speed by 0, so that the ball stays where it is.
double ValidSpeedOrZero(double speed) { return std::abs(speed) <= kMaxBallSpeed ? speed : 0; }
}  // namespace

void GroundInfo::IndexPolygonSides() {
    if (polyX.empty()) return;
    const auto [left, right] = std::minmax_element(polyX.begin(), polyX.end());
    const auto [back, front] = std::minmax_element(polyY.begin(), polyY.end());
    low_ = {*left, *back};
    high_ = {*right, *front};
    for (auto& sides : sides_) sides.clear();
    for (std::size_t i = 0, j = polyX.size() - 1; i < polyX.size(); j = i++) {
        const auto [from, to] = std::minmax(polyY[i], polyY[j]);
        // A side goes into every strip it touches. Contains finds its strip with the same
        // function, so that one strip holds all sides that can cross the ray.
        for (int strip = StripIndexAt(from); strip <= StripIndexAt(to); ++strip) sides_[strip].push_back(i);
    }
}

// Expects y within the box. In a box from 0 to 48, y = 5 gives 2.5, so strip 2; y = 48 gives 24,
// capped at 23. A box without height uses strip 0.
int GroundInfo::StripIndexAt(double y) const {
    const double length = high_.y - low_.y;
    return length > 0 ? std::min(static_cast<int>((y - low_.y) / length * kStripCount), kStripCount - 1) : 0;
}

// This is called in each step of a roll. The box and the strips avoid most of the calculations.
bool GroundInfo::Contains(double x, double y) const {
    // Written as a negation so that NaN coordinates are rejected too, before StripIndexAt converts
    // them to an index.
    if (!(x >= low_.x && x <= high_.x && y >= low_.y && y <= high_.y)) return false;
    bool inside = false;
    for (const std::size_t i : sides_[StripIndexAt(y)])
        inside ^= RayCrossesSide(x, y, polyX, polyY, i, i ? i - 1 : polyX.size() - 1);
    return inside;
}

void MapInfo::convertPixelToMeter() {
    const double scale = pixelPerMeter > 0 ? pixelPerMeter : 1;
    const auto convert = [scale](Vector2Double& point) { point = {point.x / scale, point.y / scale}; };
    for (GroundInfo& ground : grounds) {
        if (ground.polyX.empty()) continue;
        for (double& x : ground.polyX) x /= scale;
        for (double& y : ground.polyY) y /= scale;
        ground.IndexPolygonSides();
        const double length = ground.slopeDir.magnitude();
        // SimulateRoll needs a unit vector here, so that `slopeRate` alone sets the strength: (3,
        // 4) becomes (0.6, 0.8). The length check avoids dividing by 0.
        if (pixelPerMeter > 0 && length > kAlmostZero)
            ground.slopeDir = {ground.slopeDir.x / length, ground.slopeDir.y / length};
    }
    convert(holePos);
    convert(teePos);
    if (extraTeePos) convert(*extraTeePos);
    holeRadius /= scale;
}

GolfBallistics::GolfBallistics() {
    static const MapInfo emptyMap;
    map_ = &emptyMap;
    flyingResults.reserve(timeSteps);
    rollingResults.reserve(kReservedRollSteps);
    rollingResults2.reserve(kReservedRollSteps);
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

const GroundInfo* GolfBallistics::FindGround(double x, double y) const {
    for (const GroundInfo& ground : map_->grounds) {
        if (ground.Contains(x, y)) return &ground;
    }
    return nullptr;
}

const GroundInfo& GolfBallistics::GetGroundInfo(double x, double y) const {
    static const GroundInfo flatGrass = [] {
        GroundInfo ground;
        ground.polyX = {-10000, 10000, 10000, -10000};
        ground.polyY = {-10000, -10000, 10000, 10000};
        ground.mu = 0.2f;
        ground.slopeDir = {1, 0};
        ground.IndexPolygonSides();
        return ground;
    }();
    const GroundInfo* const ground = isCalcLength_ ? nullptr : FindGround(x, y);
    return ground ? *ground : flatGrass;
}

bool GolfBallistics::IsInHole(double x, double y) const {
    return !isCalcLength_ && PointInCircle(x, y, map_->holePos.x, map_->holePos.y, map_->holeRadius);
}

// ── flight ──

// The spin factor is the speed of the ball's surface divided by its speed through the air. Callers need the lift
// coefficient times the speed through the air, and this product needs no division.
inline double GolfBallistics::LiftSpeedProduct(double speed) const {
    if (surfaceSpeed_ <= 0) return 0;
    // Compares the surface speed with `end` x speed instead of dividing. Surface speed 6 at 40
    // m/s, a spin factor of 0.15, passes the limits 1.6 and 4 but not 8. The third section then
    // gives 0.09 x 40 + 0.7 x 6 = 7.8, which is 0.195 x 40.
    const LiftSection* section = kLiftTable.data();
    while (surfaceSpeed_ >= section->end * speed) ++section;
    return section->start * speed + section->rise * surfaceSpeed_;
}

// Drag points against the velocity relative to the air. Lift follows the cross product of the spin
// axis (cos, 0, sin) and that velocity, so pure backspin lifts a ball flying level and forward
// straight up. One factor of the squared speed is in `u`, the other in `drag` and `lift`.
inline GolfBallistics::Vector3 GolfBallistics::Acceleration(const Vector3& velocity) const {
    constexpr double b = rho * kPi * radius * radius / (2 * mass);
    const Vector3 u{velocity.x - wind_.x, velocity.y - wind_.y, velocity.z - wind_.z};
    const double speed = std::sqrt(u.x * u.x + u.y * u.y + u.z * u.z);
    // At speed 0 every limit in LiftSpeedProduct would be 0, and its search would run past the
    // table.
    if (speed < kMinDragSpeed) return {0, 0, -g};
    const double drag = b * (double{0.24f} * speed + double{0.18f} * surfaceSpeed_), lift = b * LiftSpeedProduct(speed);
    return {-(drag * u.x + spinSin_ * lift * u.y), -(drag * u.y - lift * (spinSin_ * u.x - spinCos_ * u.z)),
            -g - (drag * u.z - spinCos_ * lift * u.y)};
}

// Simulates the flight in fourth-order Runge-Kutta steps until the ball lands.
void GolfBallistics::SimulateFlight(double x, double y, const Vector3& velocity) {
    constexpr double dt = endTime / (timeSteps - 1);
    constexpr struct {
        double timeOffset, weight;
    } stages[] = {{0, dt / 6}, {dt / 2, dt / 3}, {dt / 2, dt / 3}, {dt, dt / 6}};
    State previous{x, y, 0, velocity.x, velocity.y, velocity.z, 0};
    flyingResults.push_back(previous);
    for (int step = 1; step < timeSteps; ++step) {
        State next = previous;
        next.t += dt;
        Vector3 a{};
        for (const auto& [timeOffset, weight] : stages) {
            const Vector3 v{previous.vx + timeOffset * a.x, previous.vy + timeOffset * a.y,
                            previous.vz + timeOffset * a.z};
            a = Acceleration(v);
            next = {next.x + weight * v.x,
                    next.y + weight * v.y,
                    next.z + weight * v.z,
                    next.vx + weight * a.x,
                    next.vy + weight * a.y,
                    next.vz + weight * a.z,
                    next.t};
        }
        // Cuts the last step at height 0. A fall from 0.03 m to -0.01 m gives 0.03 / 0.04 = 0.75,
        // so three quarters of the step count, for the time as well.
        if (next.z < 0) {
            const double fraction = previous.z / (previous.z - next.z);
            const auto interpolate = [fraction](double from, double to) { return from + fraction * (to - from); };
            flyingResults.push_back({interpolate(previous.x, next.x), interpolate(previous.y, next.y), 0,
                                     interpolate(previous.vx, next.vx), interpolate(previous.vy, next.vy),
                                     interpolate(previous.vz, next.vz), interpolate(previous.t, next.t)});
            return;
        }
        flyingResults.push_back(next);
        previous = next;
    }
}

// ── roll ──

GolfBallistics::State GolfBallistics::SimulateRoll(const State& start) {
    double heading = Angles::ArcTan2(start.vy, start.vx);
    double speed = std::sqrt(start.vx * start.vx + start.vy * start.vy);
    const double spinFraction = std::abs(spin_ * 60) / 4000;
    // Putts start without vertical speed and skip this loss. Backspin costs extra: at 2600 rpm
    // `spinFraction` is 0.65, so a `baseLoss` of 0.6 leaves 0.6 - 0.25 x 0.65 = 0.4375 of the
    // speed.
    if (start.vz != 0) {
        speed *= std::clamp(GetGroundInfo(start.x, start.y).baseLoss - 0.25 * spinFraction * spinCos_, 0.0, 1.0);
    }
    // Leaves `rollingResults` empty, which users of the results must allow for.
    if (speed < kAlmostZero) return {start.x, start.y, 0, 0, 0, 0, start.t};
    heading += spinSin_ * spinFraction * 5 * kRadiansPerDegree;
    State state{start.x, start.y, 0, speed * Angles::Cos(heading), speed * Angles::Sin(heading), 0, start.t};

    while (speed > kMinRollingSpeed) {
        // Tested once per step, so a step longer than the hole is wide could jump over it. The
        // roll so far is copied, then goes on as if there were no hole, which shows where a ball
        // too fast to drop ends up.
        if (resultState == 0 && IsInHole(state.x, state.y)) {
            resultState = 1;
            rollingResults2 = rollingResults;
            rollingResults2.push_back({state.x, state.y, 0, state.vx, state.vy, start.vz, state.t});
        }
        const GroundInfo& ground = GetGroundInfo(state.x, state.y);
        if (ground.baseLoss <= 0) {
            rollingResults.push_back(state);
            break;
        }
        const double ux = state.vx / speed, uy = state.vy / speed, slope = ground.slopeRate * g;
        const Vector2Double& downhill = ground.slopeDir;
        const double braking = ground.mu * g - slope * (ux * downhill.x + uy * downhill.y);
        // Here the slope at least cancels the friction. The ball would not slow down, and the loop
        // might never end.
        if (braking <= 0) break;
        const double dt = rollingStep / speed;
        const double forward = std::min(rollingStep, speed * dt - braking * dt * dt / 2);
        state.t += dt;
        // Braking would carry the ball backwards. With `mu` 0.2, level ground and steps of 5 cm
        // this happens below about 0.22 m/s. Past this line `forward` is positive, so `length`
        // can't be 0.
        if (forward <= 0) break;
        const double sideways = dt * dt * slope * (ux * downhill.y - uy * downhill.x) / 2;
        const double dx = ux * forward - uy * sideways, dy = uy * forward + ux * sideways;
        speed = std::max(0.0, speed - dt * braking);
        const double length = std::sqrt(dx * dx + dy * dy);
        state = {state.x + dx, state.y + dy, 0, dx / length * speed, dy / length * speed, 0, state.t};
        rollingResults.push_back(state);
    }
    if (resultState == 1) return rollingResults2.back();
    return rollingResults.empty() ? state : rollingResults.back();
}

// ── strokes ──

void GolfBallistics::ResetSimulation(double spinRpm, double spinAngleDeg, Vector3 wind) {
    spin_ = std::min(spinRpm, maxSpinRpm) / 60;
    surfaceSpeed_ = radius * 2 * kPi * spin_;
    spinSin_ = Angles::Sin(spinAngleDeg * kRadiansPerDegree);
    spinCos_ = Angles::Cos(spinAngleDeg * kRadiansPerDegree);
    wind_ = wind;
    resultState = 0;
    // The simulations only append to these lists, so they must be emptied before each stroke.
    flyingResults.clear();
    rollingResults.clear();
    rollingResults2.clear();
}

GolfBallistics::State GolfBallistics::SimulateHit(double x0, double y0, double velocityMag, double launchAngleDeg,
                                                  double offCenterAngleDeg, double spinRpm, double spinAngleDeg,
                                                  double windSpeed, double windHeadingDeg) {
    const double speed = ValidSpeedOrZero(velocityMag), launchAngle = launchAngleDeg * kRadiansPerDegree,
                 bearing = offCenterAngleDeg * kRadiansPerDegree;
    const double heading = windHeadingDeg * kRadiansPerDegree, forward = Angles::Cos(launchAngle) * speed;
    ResetSimulation(spinRpm, spinAngleDeg, {Angles::Sin(heading) * windSpeed, Angles::Cos(heading) * windSpeed, 0});
    SimulateFlight(x0, y0,
                   {forward * Angles::Sin(bearing), forward * Angles::Cos(bearing), Angles::Sin(launchAngle) * speed});
    return SimulateRoll(flyingResults.back());
}

GolfBallistics::State GolfBallistics::SimulatePutter(double x0, double y0, double velocityMag,
                                                     double offCenterAngleDeg) {
    const double speed = ValidSpeedOrZero(velocityMag), bearing = offCenterAngleDeg * kRadiansPerDegree;
    ResetSimulation(0, 0, {});
    // The vertical speed of 0 tells SimulateRoll that this is no landing, so the ball keeps all
    // its speed.
    return SimulateRoll({x0, y0, 0, Angles::Sin(bearing) * speed, Angles::Cos(bearing) * speed, 0, 0});
}
