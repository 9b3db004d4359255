// Plays league holes by itself: for computer golfers, for players whose time is up, and to judge new holes. It has the
// same choices as a player: the club that the game picks, aims within 45 degrees of the hole, at most 115 % power. It
// compares about eighty swings, fewer on the green, and takes the one after which it expects to need the fewest
// strokes, allowing for its own usual misses. The same seed plays the same round.
//     AutoGolfer golfer(map, {.skill = 50, .star = 3, .gaugeTime = 750}, seed);
//     const Swing swing = golfer.Next(lie, wind);
#pragma once

#include "core/RandUtil.h"
#include "league/ball/Stroke.h"

struct GolferCard {
    int skill = 50;  // 0 to 100
    int star = 1;    // of all clubs
    int ball = ConfPvpConst::NORMAL_BALL_ID;
    int gaugeTime = 700;  // milliseconds, from the hole's table row
};

class AutoGolfer {
public:
    static constexpr int kMostSimulations = 200;  // no plan takes more, as the server waits for it

    AutoGolfer(const GolfBallistics::MapInfo& map, const GolferCard& card, std::uint64_t seed);

    // Plan returns the swing that it intends, Next the swing that it makes, with its misses.
    Swing Plan(const Lie& lie, const Wind& wind, bool isExtraGame = false);
    Swing Next(const Lie& lie, const Wind& wind, bool isExtraGame = false);

    int Simulations() const { return simulations_; }  // used by the last plan

private:
    // Standard deviations: a part of the full power, degrees, and a part of the wind's speed.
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

// How many strokes a good golfer still needs from this ground and distance.
double StrokesToGo(ConfPvpGroundTypeEnum ground, double yards);
