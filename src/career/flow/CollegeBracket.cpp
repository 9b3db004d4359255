/*
 * Builds the bracket of the college playoffs from the scores that each team has per round. Teams
 * are collected by round, sorted by MatchIndex and paired as neighbours. The teams that
 * PromotedTeam picks from the last of these rounds then form the pairings of the following one, up
 * to the final.
 */
#include "career/flow/CollegeBracket.h"

#include <algorithm>

#include "career/flow/VOScheduleData.h"
#include "career/sim/Entrants.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"

VOTeamBattleData::VOTeamBattleData(int round, const TeamData& team, int rank)
    : TeamId(team.teamId), MatchIndex(team.matchIndex), Rank(rank), IsMine(IsMe(team)) {
    const ConfTeam* row = ConfTable<ConfTeam>().GetByID(TeamId);
    if (!row) GolfDebug::LogError("VOTeamBattleData , ConfTeam is null, id = ", TeamId);
    ShortName = row ? row->ShortName : "--";
    // Null means that the team has no score for this round. A score of 0 is a played round.
    const float* score = team.roundScores.Find(round);
    if (score) Score = *score;
    AnimState = !score            ? SpiderChartAnimState::Rise
                : team.eliminated ? SpiderChartAnimState::Eliminate
                                  : SpiderChartAnimState::Promotion;
}

VOTeamBattleData VOTeamBattleData::CopyForNextRound() const {
    VOTeamBattleData next = *this;
    // Without this reset the new pairing would count as played, with the score of the round
    // before.
    next.Score = -1;
    next.AnimState = SpiderChartAnimState::Rise;
    return next;
}

namespace {
// Pairs neighbours: first and second, third and fourth. A last team without an opponent is left out.
std::vector<VOTeamBattleDataGroup> MakePairings(const std::vector<VOTeamBattleData>& teams) {
    std::vector<VOTeamBattleDataGroup> groups;
    // Comparing i + 1 avoids size() - 1, which would wrap around for an empty list. Five teams
    // give two pairings.
    for (std::size_t i = 0; i + 1 < teams.size(); i += 2) groups.push_back({teams[i], teams[i + 1]});
    return groups;
}
}  // namespace

VOCGLSpiderChartData::VOCGLSpiderChartData(const MatchBase& playoff, const VOScheduleData& tournament)
    : ResultHeader(tournament.EndDate(), playoff.matchId, playoff.stage) {
    std::map<int, std::vector<VOTeamBattleData>> rounds;
    const auto addTeam = [&](int round, const TeamData& team) {
        auto& teams = rounds[round];
        // The number comes from the order in playoff.teams, so it must be given before the teams
        // are sorted by MatchIndex.
        teams.emplace_back(round, team, static_cast<int>(teams.size()) + 1);
    };
    for (const auto& [id, team] : playoff.teams) {
        for (const auto& [round, score] : team.roundScores) addTeam(round, team);
    }
    // Counted before round 1 is filled in below, so it remains 0 as long as no team has a score.
    Round = static_cast<int>(rounds.size());
    if (Round == 0) {
        for (const auto& [id, team] : playoff.teams) addTeam(1, team);
    }
    for (auto& [round, teams] : rounds) {
        // Being stable, the sort keeps teams with equal MatchIndex in the order of playoff.teams.
        std::ranges::stable_sort(teams, {}, &VOTeamBattleData::MatchIndex);
        VORoundGroups[round] = MakePairings(teams);
    }
    if (VORoundGroups.empty() || VORoundGroups.rbegin()->first >= kFinalRound) return;
    const auto& [lastRound, groups] = *VORoundGroups.rbegin();
    std::vector<VOTeamBattleData> nextTeams;
    // Winners keep the order of their pairings, so those of neighbouring pairings meet next: eight
    // pairings yield eight teams and four new pairings.
    for (const auto& group : groups) nextTeams.push_back(group.PromotedTeam().CopyForNextRound());
    VORoundGroups[lastRound + 1] = MakePairings(nextTeams);
}
