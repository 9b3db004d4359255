// Plays league holes automatically: for computer golfers, for players whose time is up, and to judge new holes. It has
// the same choices as a player: the club that the game picks, aims within 45 degrees of the hole, at most 115 % power.
// It compares about a hundred swings, fewer on the green, and takes the one after which it expects to need the fewest
// strokes, allowing for its usual errors. The same seed plays the same round.
//     AutoGolfer golfer(map, {.skill = 50, .star = 3, .gaugeTime = 750}, seed);
//     const Swing swing = golfer.MakeSwing(lie, wind);
#pragma once

#include "core/RandUtil.h"
#include "data/conf/ConfEnumTypes.h"
#include "league/ball/Stroke.h"

struct GolferSettings {
    int skill = 50;  // 0 to 100
    int star = 1;    // number of stars of each club
    int ball = ConfPvpConst::NORMAL_BALL_ID;
    int gaugeTime = 700;  // milliseconds, from the hole's table row
};

class AutoGolfer {
public:
    // For each plan, because the server waits for it. Only a test checks this limit.
    static constexpr int kMaxSimulations = 200;

    AutoGolfer(const MapInfo& map, const GolferSettings& settings, std::uint64_t seed);

    // PlanSwing returns the intended swing, MakeSwing the one that the golfer really makes, with errors.
    Swing PlanSwing(const Lie& lie, const Wind& wind, bool isPlayoff = false);
    Swing MakeSwing(const Lie& lie, const Wind& wind, bool isPlayoff = false);

    int SimulationCount() const { return simulations_; }  // simulations during the last plan

private:
    // Standard deviations of errors: `power` in readings of the power gauge, for putts as a part of full power; `aim`
    // in degrees; `wind` as a part of its speed.
    struct SwingDeviations {
        double power, aim, wind;
    };
    struct RatedSwing {
        Swing swing;
        double strokes;
    };
    SwingDeviations DeviationsOf(const Swing& swing) const;
    Swing AddInaccuracy(Swing swing, double powerDeviations, double aimDeviations) const;
    double RandomNormal();

    double StrokesToGoAfter(const Lie& lie, const Swing& swing, const Wind& wind, double deviation = 0);
    double ExpectedStrokesToGo(const Lie& lie, const Swing& swing, const Wind& wind);
    // These get a swing that aims straight at the hole. PowerToHole finds its power; the other two also look for a
    // better aim.
    double PowerToHole(const Lie& lie, Swing swing, const Wind& wind);
    RatedSwing ImproveShot(const Lie& lie, Swing swing, const Wind& wind);
    RatedSwing ImprovePutt(const Lie& lie, Swing swing);
    void ReplaceIfBetter(RatedSwing& best, const Lie& lie, const Swing& swing, const Wind& wind);

    const MapInfo& map_;
    GolferSettings settings_;
    RandomSource random_;
    Stroke stroke_;
    std::vector<RatedSwing> candidates_;
    int simulations_ = 0;
};

// How many strokes a good golfer still needs from this ground and distance.
double StrokesToGo(ConfPvpGroundTypeEnum ground, double yards);
