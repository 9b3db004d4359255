// Measures how long the ball model takes. A drive is compared with the bare arithmetic of its flight, and a computer
// golfer's planning with the strokes that it simulates.
#include "Memory.h"
#include "Ratio.h"
#include "core/Angles.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Log.h"
#include "league/console/HolePlay.h"

namespace {
// Sets two kinds of work against yardsticks through CompareTimes. Drives over a generated map are
// timed against ComputeFlightDistance, which uses the same launch values, and are also checked for
// allocations with the counter from Memory.h. The golfer's planning is timed against replaying the
// recorded swings as often as it simulated strokes. Each check returns whether it passed, and main
// turns the results into the exit code.
constexpr double kSpeed = 75, kLaunchDegrees = 13, kSpinRpm = 2600;
// Volatile, so that the compiler must keep the writes and can't drop the measured work as unused.
volatile double sink = 0;

// A map of five polygons with 250 corners in all. The simulated drives land on its fairway.
MapInfo MakeTestMap() {
    MapInfo map{.pixelPerMeter = 1, .holePos = {90, 90}};
    const auto add = [&](ConfPvpGroundTypeEnum type, double x, double y, double size, int corners, double mu) {
        auto& ground = map.grounds.emplace_back();
        ground.type = type;
        ground.mu = mu;
        for (int i = 0; i < corners; ++i) {
            // Corners lie on a circle, starting at its far end: the fairway's first is at (0,
            // 270), its nearest at (0, 190).
            const double angle = 2 * Angles::kPi * i / corners;
            ground.polyX.push_back(x + size * Angles::Sin(angle));
            ground.polyY.push_back(y + size * Angles::Cos(angle));
        }
    };
    add(ConfPvpGroundTypeEnum::WATER, 60, 200, 30, 50, 1);
    add(ConfPvpGroundTypeEnum::SAND, -50, 240, 15, 50, 0.8);
    add(ConfPvpGroundTypeEnum::GREEN, 0, 330, 15, 50, 0.15);
    add(ConfPvpGroundTypeEnum::FAIRWAY, 0, 230, 40, 50, 0.2);
    // Reaches around all the other grounds and the tee at (0, 0), and is added last.
    add(ConfPvpGroundTypeEnum::LONG_GRASS, 0, 180, 250, 50, 0.35);
    map.convertPixelToMeter();
    return map;
}

// Computes only the drive's flight, in Runge-Kutta steps with drag and lift, without a map, a roll or recorded states.
double ComputeFlightDistance() {
    // `timeSteps` points in time have one interval fewer between them.
    constexpr double pi = Angles::kPi, dt = GolfBallistics::endTime / (GolfBallistics::timeSteps - 1);
    constexpr double radius = GolfBallistics::radius,
                     b = GolfBallistics::rho * pi * radius * radius / (2 * GolfBallistics::mass);
    const double surfaceSpeed = kSpinRpm / 60 * 2 * pi * radius;
    struct Vector {
        double x, y, z;
    };
    const auto acceleration = [&](const Vector& v) {
        // Lift is interpolated between table entries. For a factor of 0.15, i ends at 2 and the
        // coefficient is 0.16 + 0.07 * 0.05 / 0.1 = 0.195. Stopping at i = 3 keeps i + 1 inside
        // the table; factors above 0.4 extend the last segment.
        constexpr double spins[] = {0, 0.04, 0.1, 0.2, 0.4}, lifts[] = {0, 0.1, 0.16, 0.23, 0.33};
        const double speed = std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z), factor = surfaceSpeed / speed;
        int i = 0;
        while (i < 3 && factor > spins[i + 1]) ++i;
        const double lift =
            b * speed * (lifts[i] + (lifts[i + 1] - lifts[i]) * (factor - spins[i]) / (spins[i + 1] - spins[i]));
        const double drag = b * (0.24 * speed + 0.18 * surfaceSpeed);
        // Drag points against the velocity. Lift is perpendicular to it in the y-z plane, so it
        // raises a ball that flies forward.
        return Vector{-drag * v.x, -(drag * v.y + lift * v.z), -GolfBallistics::g - (drag * v.z - lift * v.y)};
    };
    const double launchAngle = kLaunchDegrees * pi / 180;
    Vector position{}, velocity{0, kSpeed * Angles::Cos(launchAngle), kSpeed * Angles::Sin(launchAngle)};
    do {
        Vector a{}, movement{}, velocityChange{};
        // Each stage starts from the slope of the stage before. The first has `after` = 0, so the
        // zero in `a` has no effect there. The weights 1, 2, 2, 1 add up to 6, hence the division.
        for (const auto& [after, weight] : {std::pair(0.0, 1.0), {0.5, 2.0}, {0.5, 2.0}, {1.0, 1.0}}) {
            const double h = after * dt, part = weight * dt / 6;
            const Vector v{velocity.x + h * a.x, velocity.y + h * a.y, velocity.z + h * a.z};
            a = acceleration(v);
            movement = {movement.x + part * v.x, movement.y + part * v.y, movement.z + part * v.z};
            velocityChange = {velocityChange.x + part * a.x, velocityChange.y + part * a.y,
                              velocityChange.z + part * a.z};
        }
        position = {position.x + movement.x, position.y + movement.y, position.z + movement.z};
        velocity = {velocity.x + velocityChange.x, velocity.y + velocityChange.y, velocity.z + velocityChange.z};
    } while (position.z >= 0);
    // The first point below the ground, not interpolated back to the landing.
    return position.y;
}

bool CheckDriveSimulationTime(const char* name, const MapInfo& map, double rollingStep, double maxRatio) {
    GolfBallistics ball;
    ball.InitGround(map);
    ball.rollingStep = rollingStep;
    const auto drive = [&] { sink = sink + ball.SimulateHit(0, 0, kSpeed, kLaunchDegrees, 0, kSpinRpm, 0, 0, 0).y; };
    // What the first drive allocates isn't counted; the 100 after it must not call `new` at all.
    drive();
    const std::size_t before = Memory::allocationCount;
    for (int i = 0; i < 100; ++i) drive();
    const bool allocatesNothing = Memory::allocationCount == before;
    if (!allocatesNothing) std::printf("100 drives allocate %zu times  TOO MUCH\n", Memory::allocationCount - before);
    // Stands before `allocatesNothing`, so the times are printed even if drives allocate.
    return CompareTimes(
               name, drive, "the arithmetic of its flight", [] { sink = sink + ComputeFlightDistance(); }, maxRatio) &&
           allocatesNothing;
}

// A computer golfer plans by simulating strokes; everything else should take hardly any time.
bool CheckComputerGolferTime() {
    CourseMaps maps;
    const HoleData hole = LeagueHoles().front();
    const auto& map = *maps.GetMapInfo(hole.map);
    AutoGolfer golfer(map, {.skill = 50, .gaugeTime = hole.gaugeTime}, 1);
    struct PlannedStroke {
        Lie lie;
        Swing swing;
        int simulations;
    };
    // The hole is played once, untimed, to record where each stroke began, what was planned and
    // the simulation count read right after planning. Both timed works then repeat the same
    // strokes.
    std::vector<PlannedStroke> strokes;
    HolePlay play(map, hole, {}, 1);
    while (!play.IsOver()) {
        const Lie lie = play.CurrentLie();
        const Swing swing = golfer.PlanSwing(lie, {});
        strokes.push_back({lie, swing, golfer.SimulationCount()});
        play.PlayStroke(swing);
    }
    Stroke stroke(map);
    return CompareTimes(
        "a hole played by the golfer",
        [&] {
            for (const PlannedStroke& planned : strokes) sink = sink + golfer.PlanSwing(planned.lie, {}).power;
        },
        "its simulated strokes alone",
        [&] {
            for (const auto& [lie, swing, simulations] : strokes) {
                // A plan recorded with 40 simulations makes the yardstick play its swing 40 times.
                // The limit of 1.15 leaves 15 % for everything else in planning.
                for (int i = 0; i < simulations; ++i) sink = sink + stroke.Play(lie, swing, {}, 0).duration;
            }
        },
        1.15);
}
}  // namespace

int main() {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    const MapInfo map = MakeTestMap();
    bool good = CheckDriveSimulationTime("a driver, 250 corners, steps of 0.5 m", map, 0.5, 1.2);
    // Shorter steps make the roll cost more, while the yardstick has no roll and stays the same,
    // so the limit is higher.
    good &= CheckDriveSimulationTime("the same with steps of 0.05 m", map, 0.05, 1.7);
    // `&=` doesn't short-circuit, so this check runs and prints even after a failed one.
    good &= CheckComputerGolferTime();
    return good ? 0 : 1;
}
