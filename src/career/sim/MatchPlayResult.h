// Match play between two sides: the lower score wins a hole, and the match ends as soon as it is decided. The
// nations cup, the celebrity cup and the screens of college duels use it; BattleUtils::CalculateTeamScore (Rounds.h)
// decides the college duels themselves.
#pragma once

#include <array>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct MatchPlayResult {
    struct Hole {
        int blue = 0, red = 0;  // strokes, or strokes against par
        int lead = 0;           // holes by which blue leads after this one; negative: red leads
    };
    std::vector<Hole> holes;  // until the match was decided
    int lead = 0;             // at the end
    int remainingHoles = 0;   // when the match was decided

    MatchPlayResult() = default;
    MatchPlayResult(const std::vector<int>& blue, const std::vector<int>& red);
};

// ── the nations cup: the United States against the world ──

// A match of two pairs. On each hole the better score of a pair counts. The pointers lead into the round.
struct NationsCupMatch {
    std::array<const PlayerData*, 2> home{}, world{};
    MatchPlayResult result;  // home is blue
};
bool IsHomeTeamCountry(ConfCountryEnum country);
int HoleScoreToPar(const PlayerData& player, int hole);  // against par; `hole` from 0; 0 without a score
// Golfers meet in the order of `matchIndex`: the first two of each side, then the next two, and so on. Golfers who are
// left over have no match.
std::vector<NationsCupMatch> GetNationsCupMatches(const BattleData& round);
// A won match is worth one point. A level one gives each side half a point.
struct NationsCupPoints {
    double home = 0, world = 0;
    void Add(const MatchPlayResult& result);
    bool HasHomeTeamWon() const { return home >= world; }  // a tied cup goes to the United States
};
