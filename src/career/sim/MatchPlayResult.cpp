/*
 * Scores hole-by-hole duels and sets up the pair matches of the nations cup. GetNationsCupMatches
 * splits a round's golfers by country, pairs them by matchIndex and passes each pair's better ball
 * to MatchPlayResult. NationsCupPoints then adds up the results, with the home side as blue.
 */
#include "career/sim/MatchPlayResult.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeopleEnums.h"

MatchPlayResult::MatchPlayResult(const std::vector<int>& blue, const std::vector<int>& red)
    : remainingHoles(static_cast<int>(std::min(blue.size(), red.size()))) {
    // If the lead equals the number of holes left, the other side can still draw level.
    for (std::size_t hole = 0; remainingHoles > 0 && std::abs(lead) <= remainingHoles; ++hole) {
        // Adds 1 if blue has the lower score, subtracts 1 if red has, and adds 0 if they are
        // level. A lead of 3 with 2 holes left ends the duel.
        lead += (blue[hole] < red[hole]) - (red[hole] < blue[hole]);
        holes.push_back({blue[hole], red[hole], lead});
        --remainingHoles;
    }
}

bool IsHomeTeamCountry(ConfCountryEnum country) { return country == ConfCountryEnum::US; }

int HoleScoreToPar(const PlayerData& player, int hole) {
    return hole < static_cast<int>(player.holeStrokes.size()) ? player.holeStrokes[static_cast<std::size_t>(hole)] : 0;
}

namespace {
std::vector<int> BetterBallScores(const std::array<const PlayerData*, 2>& pair, int holes) {
    std::vector<int> best;
    for (int hole = 0; hole < holes; ++hole) {
        best.push_back(std::min(HoleScoreToPar(*pair[0], hole), HoleScoreToPar(*pair[1], hole)));
    }
    return best;
}
}  // namespace

std::vector<NationsCupMatch> GetNationsCupMatches(const BattleData& round) {
    std::map<int, const PlayerData*> home, world;  // by matchIndex, from 0
    for (const auto& [id, player] : round.players) {
        (IsHomeTeamCountry(Country(player)) ? home : world)[player.matchIndex] = &player;
    }
    std::vector<NationsCupMatch> matches;
    // The loop below reads the last entry of both maps, so neither may be empty.
    if (home.empty() || world.empty()) return matches;
    const int holes = Course(round).Holes.Length();
    // The smaller highest index sets the limit. With highest indexes 3 and 5, the matches start at
    // 0 and 2, and golfers 4 and 5 stay spare.
    for (int index = 0; index < std::min(home.rbegin()->first, world.rbegin()->first); index += 2) {
        // Looking up a missing index gives a null pointer, which the next check catches.
        NationsCupMatch match{{home[index], home[index + 1]}, {world[index], world[index + 1]}, {}};
        if (!match.home[0] || !match.home[1] || !match.world[0] || !match.world[1]) {
            GolfDebug::LogError("VONScheduleResultData , VONScheduleResultData , Can't find player data");
            continue;
        }
        match.result = MatchPlayResult(BetterBallScores(match.home, holes), BetterBallScores(match.world, holes));
        matches.push_back(std::move(match));
    }
    return matches;
}

void NationsCupPoints::Add(const MatchPlayResult& result) {
    home += result.lead > 0 ? 1 : result.lead == 0 ? 0.5 : 0;
    world += result.lead < 0 ? 1 : result.lead == 0 ? 0.5 : 0;
}
