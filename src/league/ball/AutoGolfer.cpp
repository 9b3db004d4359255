#include "league/ball/AutoGolfer.h"

#include <algorithm>
#include <cmath>

#include "core/Angles.h"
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
constexpr double kGaugeTop = 1.25;
constexpr double kMaxPower = ConfPvpConst::MAX_STRIKE_STRENGTH_PERCENT / 100.0;
// For less power than this, the gauge can be set to half its range, which halves errors.
constexpr double kMaxFineGaugePower = 0.5;

constexpr double kCandidateAimDegrees[] = {0, 3, -3, 6, -6, 10, -10, 15, -15, 21, -21, 28, -28, 36, -36, 45, -45};
constexpr double kMaxAimDegrees = 45;
constexpr double kPuttPowerFactors[] = {1.04, 1.15, 1.3};  // relative to the power that just reaches the hole
constexpr std::size_t kCandidatesToRefine = 8;             // this many of the best swings are also tried with errors

double GaugeOf(double power) { return power <= 1 ? power : 1 + (power - 1) * (kGaugeTop - 1) / (kMaxPower - 1); }
double PowerOf(double gauge) {
    gauge = std::abs(gauge);
    if (gauge > kGaugeTop) gauge = 2 * kGaugeTop - gauge;  // the gauge is already moving down again
    return gauge <= 1 ? gauge : 1 + (gauge - 1) * (kMaxPower - 1) / (kGaugeTop - 1);
}
}  // namespace

// These numbers are averages over many rounds on the holes of head-to-head matches.
double StrokesToGo(Ground ground, double yards) {
    const auto from = [yards](double reach, double harder) {
        if (yards > reach) return 1 + StrokesToGo(Ground::FAIRWAY, yards - reach);
        return harder + (yards < 55 ? 1.6 + 0.008 * yards : 2.04 + 0.002 * (yards - 55));
    };
    switch (ground) {
        case Ground::HOLE: return 0;
        case Ground::GREEN: return 1 + std::min(yards / 45 * yards / 45, 1.0);
        case Ground::FAIRWAY: return from(215, 0);
        case Ground::SAND: return from(105, 0.15);
        case Ground::TEE_BOX: return from(yards > 200 ? 265 : 215, 0.1);
        default: return from(135, 0);
    }
}

AutoGolfer::AutoGolfer(const GolfBallistics::MapInfo& map, const GolferSettings& card, std::uint64_t seed)
    : map_(map), card_(card), random_(seed), stroke_(map) {}

double AutoGolfer::RandomNormal() {
    double sum = -6;
    for (int i = 0; i < 12; ++i) sum += random_.NextFraction();
    return sum;
}

AutoGolfer::SwingDeviations AutoGolfer::DeviationsOf(const Swing& swing) const {
    if (swing.club == ConfPvpClubEnum::PUTTER) {
        return {kPuttPowerErrorFraction.At(card_.skill) * swing.power, kPuttAimErrorDegrees.At(card_.skill), 0};
    }
    const double late =
        kGaugeTop * kReleaseErrorSeconds.At(card_.skill) / PowerGaugeSeconds(card_.gaugeTime, swing.club, card_.star);
    return {swing.power < kMaxFineGaugePower ? late / 2 : late, kAimErrorDegrees.At(card_.skill),
            kWindErrorFraction.At(card_.skill)};
}

// Returns the swing with an error added. `powerDeviations` and `aimDeviations` are multiples of the standard
// deviations.
Swing AutoGolfer::AddInaccuracy(Swing swing, double powerDeviations, double aimDeviations) const {
    const SwingDeviations misses = DeviationsOf(swing);
    swing.power = swing.club == ConfPvpClubEnum::PUTTER
                      ? std::clamp(swing.power + powerDeviations * misses.power, 0.0, 1.0)
                      : PowerOf(GaugeOf(swing.power) + powerDeviations * misses.power);
    swing.bearing += aimDeviations * misses.aim;
    return swing;
}

Swing AutoGolfer::Next(const Lie& lie, const Wind& wind, bool isExtraGame) {
    const Wind felt{wind.speed * std::max(0.0, 1 + RandomNormal() * kWindErrorFraction.At(card_.skill)), wind.bearing};
    const Swing plan = Plan(lie, felt, isExtraGame);
    const double power = RandomNormal(), aim = RandomNormal();
    return AddInaccuracy(plan, power, aim);
}

Swing AutoGolfer::Plan(const Lie& lie, const Wind& wind, bool isExtraGame) {
    simulations_ = 0;
    const Swing swing{.club = GetBestClub(map_, lie, isExtraGame),
                      .star = card_.star,
                      .ball = card_.ball,
                      .bearing = BearingToHole(map_, lie)};
    return (swing.club == ConfPvpClubEnum::PUTTER ? PlanPutt(lie, swing) : PlanShot(lie, swing, wind)).swing;
}

// ── thinking ──

double AutoGolfer::StrokesToGoAfter(const Lie& lie, const Swing& swing, const Wind& wind, double deviation) {
    ++simulations_;
    const StrokeEnd& end = stroke_.Play(lie, swing, wind, deviation);
    const Lie next = LieForNextStroke(lie, end.lie);
    return StrokesToGo(next.ground, MetersToYards(MetersToHole(map_, next)));
}

// The expected number of strokes after this swing. It is the mean of six results: the perfect swing counts twice, and
// four swings have an error of 1.7 standard deviations in power or aim, to either side.
double AutoGolfer::ExpectedStrokesToGo(const Lie& lie, const Swing& swing, const Wind& wind) {
    constexpr double far = 1.7, chance = 0.8;
    return (2 * StrokesToGoAfter(lie, swing, wind) + StrokesToGoAfter(lie, AddInaccuracy(swing, far, 0), wind) +
            StrokesToGoAfter(lie, AddInaccuracy(swing, -far, 0), wind) +
            StrokesToGoAfter(lie, AddInaccuracy(swing, 0, far), wind, chance) +
            StrokesToGoAfter(lie, AddInaccuracy(swing, 0, -far), wind, -chance)) /
           6;
}

void AutoGolfer::ReplaceIfBetter(RatedSwing& best, const Lie& lie, const Swing& swing, const Wind& wind) {
    const double strokes = ExpectedStrokesToGo(lie, swing, wind);
    if (strokes < best.strokes) best = {swing, strokes};
}

// The power with which the ball ends as far away as the hole is; 1 when full power is too short.
double AutoGolfer::PowerToHole(const Lie& lie, Swing swing, const Wind& wind) {
    const Vector2Double from = PositionOf(map_, lie);
    const double wanted = MetersToHole(map_, lie);
    double low = 0, high = 1;
    for (int i = 0; i < 8; ++i) {
        swing.power = (low + high) / 2;
        ++simulations_;
        stroke_.Play(lie, swing, wind, 0);
        const auto& ball = stroke_.Ball();
        const auto& way = ball.rollingResults.empty() ? ball.flyingResults : ball.rollingResults;
        const bool far = !way.empty() && Vector2Double::Distance(from, {way.back().x, way.back().y}) > wanted;
        (far ? high : low) = swing.power;
    }
    return high;
}

AutoGolfer::RatedSwing AutoGolfer::PlanShot(const Lie& lie, Swing swing, const Wind& wind) {
    const double straight = swing.bearing, marked = PowerToHole(lie, swing, wind);
    const double powers[] = {marked, marked < 0.9 ? marked * 0.93 : 0.92, marked < 0.9 ? 1.0 : 0.82, 0.7};
    options_.clear();
    for (const double aim : kCandidateAimDegrees) {
        for (const double power : powers) {
            swing.bearing = straight + aim;
            swing.power = power;
            options_.push_back({swing, StrokesToGoAfter(lie, swing, wind)});
        }
    }
    std::stable_sort(options_.begin(), options_.end(),
                     [](const RatedSwing& a, const RatedSwing& b) { return a.strokes < b.strokes; });
    RatedSwing best{options_.front().swing, 99};
    for (std::size_t i = 0; i < kCandidatesToRefine; ++i) ReplaceIfBetter(best, lie, options_[i].swing, wind);
    // Try the neighbours of the best swing, closer each time.
    for (double step = 1; step > 0.2; step /= 2) {
        const Swing middle = best.swing;
        for (const auto& [aim, power] : {std::pair(1.5, 0.0), {-1.5, 0.0}, {0.0, 0.04}, {0.0, -0.04}}) {
            Swing near = middle;
            near.bearing =
                std::clamp(middle.bearing + aim * step, straight - kMaxAimDegrees, straight + kMaxAimDegrees);
            near.power = std::clamp(middle.power + power * step, 0.05, kMaxPower);
            ReplaceIfBetter(best, lie, near, wind);
        }
    }
    return best;
}

// Players see the path of a putt and adjust their aim until it leads over the hole. This function does the same.
AutoGolfer::RatedSwing AutoGolfer::PlanPutt(const Lie& lie, Swing swing) {
    const Vector2Double from = PositionOf(map_, lie);
    const double straight = swing.bearing, wanted = MetersToHole(map_, lie), reach = PowerToHole(lie, swing, {});
    RatedSwing best{swing, 99};
    for (const double pace : kPuttPowerFactors) {
        swing.power = std::min(reach * pace, 1.0);
        swing.bearing = straight;
        for (int i = 0; i < 5; ++i) {
            ++simulations_;
            stroke_.Play(lie, swing, {}, 0);
            const auto& roll = stroke_.Ball().rollingResults;
            if (roll.empty()) break;
            const auto beside = std::find_if(roll.begin(), roll.end() - 1, [&](const GolfBallistics::State& state) {
                return Vector2Double::Distance(from, {state.x, state.y}) >= wanted;
            });
            const double led = Angles::ArcTan2(beside->x - from.x, beside->y - from.y) * 180 / Angles::kPi;
            swing.bearing += std::remainder(straight - led, 360);
        }
        ReplaceIfBetter(best, lie, swing, {});
    }
    return best;
}
