#include "league/ball/AutoGolfer.h"

#include <algorithm>
#include <cmath>

#include "core/Angles.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
// The standard deviation of an error, for a golfer of skill 0 and for one of skill 100.
struct DeviationBySkill {
    double worst, best;
    double At(int skill) const { return worst + (best - worst) * skill / 100; }
};
// How much too early or too late the power gauge is stopped.
constexpr DeviationBySkill kReleaseErrorSeconds = {0.062, 0.012};
constexpr DeviationBySkill kAimErrorDegrees = {1.6, 0.3}, kWindErrorFraction = {0.55, 0.05};
constexpr DeviationBySkill kPuttPowerErrorFraction = {0.05, 0.01}, kPuttAimErrorDegrees = {0.9, 0.15};

// The gauge's reading at its top. Readings from 1 to this value add less power than those below 1.
constexpr double kMaxGaugeReading = 1.25;
constexpr double kMaxPower = ConfPvpConst::MAX_STRIKE_STRENGTH_PERCENT / 100.0;
// For less power than this, the gauge can be set to half its range, which halves errors.
constexpr double kMaxFineGaugePower = 0.5;

constexpr double kCandidateAimDegrees[] = {0, 3, -3, 6, -6, 10, -10, 15, -15, 21, -21, 28, -28, 36, -36, 45, -45};
constexpr double kMaxAimDegrees = 45;
constexpr double kPuttPowerFactors[] = {1.04, 1.15, 1.3};  // relative to the power that just reaches the hole
constexpr std::size_t kCandidatesToRefine = 8;             // this many of the best swings are also tried with errors

double PowerToGauge(double power) {
    return power <= 1 ? power : 1 + (power - 1) * (kMaxGaugeReading - 1) / (kMaxPower - 1);
}
double GaugeToPower(double gauge) {
    gauge = std::abs(gauge);
    if (gauge > kMaxGaugeReading) gauge = 2 * kMaxGaugeReading - gauge;  // the gauge is already moving down again
    return gauge <= 1 ? gauge : 1 + (gauge - 1) * (kMaxPower - 1) / (kMaxGaugeReading - 1);
}
}  // namespace

// These numbers are averages over many rounds on the holes of head-to-head matches.
double StrokesToGo(Ground ground, double yards) {
    const auto estimateStrokes = [yards](double maxShotYards, double extraStrokes) {
        if (yards > maxShotYards) return 1 + StrokesToGo(Ground::FAIRWAY, yards - maxShotYards);
        return extraStrokes + (yards < 55 ? 1.6 + 0.008 * yards : 2.04 + 0.002 * (yards - 55));
    };
    switch (ground) {
        case Ground::HOLE: return 0;
        case Ground::GREEN: return 1 + std::min(yards / 45 * yards / 45, 1.0);
        case Ground::FAIRWAY: return estimateStrokes(215, 0);
        case Ground::SAND: return estimateStrokes(105, 0.15);
        case Ground::TEE_BOX: return estimateStrokes(yards > 200 ? 265 : 215, 0.1);
        default: return estimateStrokes(135, 0);
    }
}

AutoGolfer::AutoGolfer(const MapInfo& map, const GolferSettings& settings, std::uint64_t seed)
    : map_(map), settings_(settings), random_(seed), stroke_(map) {}

double AutoGolfer::RandomNormal() {
    double sum = -6;
    for (int i = 0; i < 12; ++i) sum += random_.NextFraction();
    return sum;
}

AutoGolfer::SwingDeviations AutoGolfer::DeviationsOf(const Swing& swing) const {
    if (swing.club == ConfPvpClubEnum::PUTTER) {
        return {kPuttPowerErrorFraction.At(settings_.skill) * swing.power, kPuttAimErrorDegrees.At(settings_.skill), 0};
    }
    const double gaugeError = kMaxGaugeReading * kReleaseErrorSeconds.At(settings_.skill) /
                              PowerGaugeSeconds(settings_.gaugeTime, swing.club, settings_.star);
    return {swing.power < kMaxFineGaugePower ? gaugeError / 2 : gaugeError, kAimErrorDegrees.At(settings_.skill),
            kWindErrorFraction.At(settings_.skill)};
}

// Returns the swing with an error added. `powerDeviations` and `aimDeviations` are multiples of the standard
// deviations.
Swing AutoGolfer::AddInaccuracy(Swing swing, double powerDeviations, double aimDeviations) const {
    const SwingDeviations deviations = DeviationsOf(swing);
    swing.power = swing.club == ConfPvpClubEnum::PUTTER
                      ? std::clamp(swing.power + powerDeviations * deviations.power, 0.0, 1.0)
                      : GaugeToPower(PowerToGauge(swing.power) + powerDeviations * deviations.power);
    swing.bearing += aimDeviations * deviations.aim;
    return swing;
}

Swing AutoGolfer::MakeSwing(const Lie& lie, const Wind& wind, bool isPlayoff) {
    const Wind perceivedWind{wind.speed * std::max(0.0, 1 + RandomNormal() * kWindErrorFraction.At(settings_.skill)),
                             wind.bearing};
    const Swing plannedSwing = PlanSwing(lie, perceivedWind, isPlayoff);
    const double power = RandomNormal(), aim = RandomNormal();
    return AddInaccuracy(plannedSwing, power, aim);
}

Swing AutoGolfer::PlanSwing(const Lie& lie, const Wind& wind, bool isPlayoff) {
    simulations_ = 0;
    const Swing swing{.club = GetBestClub(map_, lie, isPlayoff),
                      .star = settings_.star,
                      .ball = settings_.ball,
                      .bearing = BearingToHole(map_, lie)};
    return (swing.club == ConfPvpClubEnum::PUTTER ? ImprovePutt(lie, swing) : ImproveShot(lie, swing, wind)).swing;
}

// ── thinking ──

double AutoGolfer::StrokesToGoAfter(const Lie& lie, const Swing& swing, const Wind& wind, double deviation) {
    ++simulations_;
    const StrokeResult& end = stroke_.Play(lie, swing, wind, deviation);
    const Lie next = LieForNextStroke(lie, end.lie);
    return StrokesToGo(next.ground, MetersToYards(MetersToHole(map_, next)));
}

// The expected number of strokes after this swing. It is the mean of six results: the perfect swing counts twice, and
// four swings have an error of 1.7 standard deviations in power or aim, to either side.
double AutoGolfer::ExpectedStrokesToGo(const Lie& lie, const Swing& swing, const Wind& wind) {
    constexpr double errorSize = 1.7, deviation = 0.8;
    return (2 * StrokesToGoAfter(lie, swing, wind) + StrokesToGoAfter(lie, AddInaccuracy(swing, errorSize, 0), wind) +
            StrokesToGoAfter(lie, AddInaccuracy(swing, -errorSize, 0), wind) +
            StrokesToGoAfter(lie, AddInaccuracy(swing, 0, errorSize), wind, deviation) +
            StrokesToGoAfter(lie, AddInaccuracy(swing, 0, -errorSize), wind, -deviation)) /
           6;
}

void AutoGolfer::ReplaceIfBetter(RatedSwing& best, const Lie& lie, const Swing& swing, const Wind& wind) {
    const double strokes = ExpectedStrokesToGo(lie, swing, wind);
    if (strokes < best.strokes) best = {swing, strokes};
}

// The power with which the ball ends as far away as the hole is; 1 when full power is too short.
double AutoGolfer::PowerToHole(const Lie& lie, Swing swing, const Wind& wind) {
    const Vector2Double from = PositionOf(map_, lie);
    const double distanceToHole = MetersToHole(map_, lie);
    double low = 0, high = 1;
    for (int i = 0; i < 8; ++i) {
        swing.power = (low + high) / 2;
        ++simulations_;
        stroke_.Play(lie, swing, wind, 0);
        const auto& ball = stroke_.Ball();
        const auto& path = ball.rollingResults.empty() ? ball.flyingResults : ball.rollingResults;
        const bool isTooFar =
            !path.empty() && Vector2Double::Distance(from, {path.back().x, path.back().y}) > distanceToHole;
        (isTooFar ? high : low) = swing.power;
    }
    return high;
}

AutoGolfer::RatedSwing AutoGolfer::ImproveShot(const Lie& lie, Swing swing, const Wind& wind) {
    const double bearingToHole = swing.bearing, powerToHole = PowerToHole(lie, swing, wind);
    // The last one is for lies from which any longer stroke would end in water.
    const double powers[] = {powerToHole, powerToHole < 0.9 ? powerToHole * 0.93 : 0.92, powerToHole < 0.9 ? 1.0 : 0.82,
                             0.7, 0.35};
    candidates_.clear();
    for (const double aim : kCandidateAimDegrees) {
        for (const double power : powers) {
            swing.bearing = bearingToHole + aim;
            swing.power = power;
            candidates_.push_back({swing, StrokesToGoAfter(lie, swing, wind)});
        }
    }
    std::stable_sort(candidates_.begin(), candidates_.end(),
                     [](const RatedSwing& a, const RatedSwing& b) { return a.strokes < b.strokes; });
    RatedSwing best{candidates_.front().swing, 99};
    for (std::size_t i = 0; i < kCandidatesToRefine; ++i) ReplaceIfBetter(best, lie, candidates_[i].swing, wind);
    // Try the neighbours of the best swing, closer each time.
    for (double step = 1; step > 0.2; step /= 2) {
        const Swing middle = best.swing;
        for (const auto& [aim, power] : {std::pair(1.5, 0.0), {-1.5, 0.0}, {0.0, 0.04}, {0.0, -0.04}}) {
            Swing neighbour = middle;
            neighbour.bearing =
                std::clamp(middle.bearing + aim * step, bearingToHole - kMaxAimDegrees, bearingToHole + kMaxAimDegrees);
            neighbour.power = std::clamp(middle.power + power * step, 0.05, kMaxPower);
            ReplaceIfBetter(best, lie, neighbour, wind);
        }
    }
    return best;
}

// Players see the path of a putt and adjust their aim until it leads over the hole. This function does the same.
AutoGolfer::RatedSwing AutoGolfer::ImprovePutt(const Lie& lie, Swing swing) {
    const Vector2Double from = PositionOf(map_, lie);
    const double bearingToHole = swing.bearing, distanceToHole = MetersToHole(map_, lie),
                 powerToHole = PowerToHole(lie, swing, {});
    RatedSwing best{swing, 99};
    for (const double powerFactor : kPuttPowerFactors) {
        swing.power = std::min(powerToHole * powerFactor, 1.0);
        swing.bearing = bearingToHole;
        for (int i = 0; i < 5; ++i) {
            ++simulations_;
            stroke_.Play(lie, swing, {}, 0);
            const auto& roll = stroke_.Ball().rollingResults;
            if (roll.empty()) break;
            const auto besideHole = std::find_if(roll.begin(), roll.end() - 1, [&](const GolfBallistics::State& state) {
                return Vector2Double::Distance(from, {state.x, state.y}) >= distanceToHole;
            });
            const double rollBearing =
                Angles::ArcTan2(besideHole->x - from.x, besideHole->y - from.y) * 180 / Angles::kPi;
            swing.bearing += std::remainder(bearingToHole - rollBearing, 360);
        }
        ReplaceIfBetter(best, lie, swing, {});
    }
    return best;
}
