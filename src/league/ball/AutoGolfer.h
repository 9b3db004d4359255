// A golfer of the league without hands: a computer opponent, or a judge of holes. It plays as the screens let a person
// play: the game's club for each lie, aims within 45 degrees of the hole, at most 115 %. Of some sixty strokes it takes
// the one that leaves the fewest, counting its own usual misses. The same seed plays the same round.
//     AutoGolfer golfer(map, {.skill = 50, .star = 3, .gaugeTime = 750}, seed);
//     const Swing swing = golfer.Next(lie, wind);
#pragma once

#include "core/RandUtil.h"
#include "league/ball/Stroke.h"

struct GolferCard {
    int skill = 50;  // 0 to 100
    int star = 1;    // of all clubs
    int ball = ConfPvpConst::NORMAL_BALL_ID;
    int gaugeTime = 700;  // milliseconds, of the hole's row
};

class AutoGolfer {
public:
    static constexpr int kMostSimulations = 200;  // for one stroke: a server thinks between two frames

    AutoGolfer(const GolfBallistics::MapInfo& map, const GolferCard& card, std::uint64_t seed);

    // What it wants, and what comes of that.
    Swing Plan(const Lie& lie, const Wind& wind, bool isExtraGame = false);
    Swing Next(const Lie& lie, const Wind& wind, bool isExtraGame = false);

    int Simulations() const { return simulations_; }  // of the last plan

private:
    // Part of the full power by which a release or a putt misses, degrees, part of the wind's speed.
    struct Misses {
        double power, aim, wind;
    };
    struct Option {
        Swing swing;
        double strokes;
    };
    Misses UsualMisses(const Swing& swing) const;
    Swing Missed(Swing swing, double power, double aim) const;
    double Bell();

    double StrokesAfter(const Lie& lie, const Swing& swing, const Wind& wind, double chance = 0);
    double Expected(const Lie& lie, const Swing& swing, const Wind& wind);
    double PowerToHole(const Lie& lie, Swing swing, const Wind& wind);
    Option PlanShot(const Lie& lie, Swing swing, const Wind& wind);
    Option PlanPutt(const Lie& lie, Swing swing);
    void Better(Option& best, const Lie& lie, const Swing& swing, const Wind& wind);

    const GolfBallistics::MapInfo& map_;
    GolferCard card_;
    RandomSource random_;
    Stroke stroke_;
    std::vector<Option> options_;
    int simulations_ = 0;
};

// How many strokes a good golfer still needs from there.
double StrokesToGo(ConfPvpGroundTypeEnum ground, double yards);
