// Two sides on the same holes: each hole goes to the lower score, and the duel ends when it is decided. College teams,
// the nations cup and celebrity pairs play like this.
#pragma once

#include <array>
#include <vector>

#include "data/save/CareerModel.h"

struct HoleBattle {
    struct Hole {
        int blue = 0, red = 0;  // strokes, counted in any one way
        int lead = 0;           // holes that blue is up after it; below 0: red
    };
    std::vector<Hole> holes;  // until it was decided
    int lead = 0;
    int notPlayed = 0;

    HoleBattle() = default;
    HoleBattle(const std::vector<int>& blue, const std::vector<int>& red);
};

// ── the nations cup: the United States against the world ──

// Two pairs, each with its better ball on every hole. Golfers are those of the round.
struct CupMatch {
    std::array<const PlayerData*, 2> home{}, others{};
    HoleBattle duel;  // home is blue
};
bool FromHome(ConfCountryEnum country);
int StrokesOn(const PlayerData& player, int hole);  // against par; who has no score there has par
// By pairing place: the first two of a side against the first two of the other, and so on. Spare golfers have no match.
std::vector<CupMatch> GetCupMatches(const BattleData& round);
// A match won is one point, a level one half a point for each side.
struct CupPoints {
    double home = 0, others = 0;
    void Add(const HoleBattle& duel);
    bool HomeWins() const { return home >= others; }  // a level cup stays with the United States
};
