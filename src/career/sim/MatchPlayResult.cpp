#include "career/sim/MatchPlayResult.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCourses.h"

MatchPlayResult::MatchPlayResult(const std::vector<int>& blue, const std::vector<int>& red)
    : notPlayed(static_cast<int>(std::min(blue.size(), red.size()))) {
    // If the lead equals the number of holes left, the other side can still draw level.
    for (std::size_t hole = 0; notPlayed > 0 && std::abs(lead) <= notPlayed; ++hole) {
        lead += (blue[hole] < red[hole]) - (red[hole] < blue[hole]);
        holes.push_back({blue[hole], red[hole], lead});
        --notPlayed;
    }
}

bool IsHomeCountry(ConfCountryEnum country) { return country == ConfCountryEnum::US; }

int StrokesOn(const PlayerData& player, int hole) {
    return hole < static_cast<int>(player.holeStrokes.size()) ? player.holeStrokes[static_cast<std::size_t>(hole)] : 0;
}

namespace {
std::vector<int> BetterBall(const std::array<const PlayerData*, 2>& pair, int holes) {
    std::vector<int> best;
    for (int hole = 0; hole < holes; ++hole) {
        best.push_back(std::min(StrokesOn(*pair[0], hole), StrokesOn(*pair[1], hole)));
    }
    return best;
}
}  // namespace

std::vector<NationsCupMatch> GetNationsCupMatches(const BattleData& round) {
    std::map<int, const PlayerData*> home, others;  // by matchIndex, from 0
    for (const auto& [id, player] : round.players) {
        (IsHomeCountry(Country(player)) ? home : others)[player.matchIndex] = &player;
    }
    std::vector<NationsCupMatch> matches;
    if (home.empty() || others.empty()) return matches;
    const int holes = Course(round).Holes.Length();
    for (int place = 0; place < std::min(home.rbegin()->first, others.rbegin()->first); place += 2) {
        NationsCupMatch match{{home[place], home[place + 1]}, {others[place], others[place + 1]}, {}};
        if (!match.home[0] || !match.home[1] || !match.others[0] || !match.others[1]) {
            GolfDebug::LogError("GetCupMatches , a golfer is missing at place ", place, " of round ", round.round);
            continue;
        }
        match.duel = MatchPlayResult(BetterBall(match.home, holes), BetterBall(match.others, holes));
        matches.push_back(std::move(match));
    }
    return matches;
}

void NationsCupPoints::Add(const MatchPlayResult& duel) {
    home += duel.lead > 0 ? 1 : duel.lead == 0 ? 0.5 : 0;
    others += duel.lead < 0 ? 1 : duel.lead == 0 ? 0.5 : 0;
}
