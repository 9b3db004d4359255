#include "career/flow/CollegeBracket.h"

#include <algorithm>

#include "career/flow/VOScheduleData.h"
#include "career/sim/Entrants.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"

VOTeamBattleData::VOTeamBattleData(int round, const TeamData& team, int rank)
    : Round(round),
      TeamId(team.teamId),
      MatchIndex(team.matchIndex),
      Rank(rank),
      IsMine(IsMe(team)),
      Eliminated(team.eliminated) {
    const ConfTeam* row = ConfTable<ConfTeam>().GetByID(TeamId);
    if (!row) GolfDebug::LogError("VOTeamBattleData , ConfTeam is null, id = ", TeamId);
    ShortName = row ? row->ShortName : "--";
    const float* score = team.roundScores.Find(round);
    if (score) Score = *score;
    AnimState = !score       ? SpiderChartAnimState::Rise
                : Eliminated ? SpiderChartAnimState::Eliminate
                             : SpiderChartAnimState::Promotion;
}

VOTeamBattleData VOTeamBattleData::InNextRound() const {
    VOTeamBattleData next = *this;
    ++next.Round;
    next.Score = -1;
    next.AnimState = SpiderChartAnimState::Rise;
    return next;
}

namespace {
// First against second, third against fourth. One who has no opponent is left out.
std::vector<VOTeamBattleDataGroup> Pair(const std::vector<VOTeamBattleData>& teams) {
    std::vector<VOTeamBattleDataGroup> groups;
    for (std::size_t i = 0; i + 1 < teams.size(); i += 2) groups.push_back({teams[i], teams[i + 1]});
    return groups;
}
}  // namespace

VOCGLSpiderChartData::VOCGLSpiderChartData(const MatchBase& playoff, const VOScheduleData& event)
    : ResultHead(event.EndDate(), playoff.matchId, playoff.stage) {
    std::map<int, std::vector<VOTeamBattleData>> rounds;
    for (const auto& [id, team] : playoff.teams) {
        for (const auto& [round, score] : team.roundScores) {
            auto& line = rounds[round];
            line.emplace_back(round, team, static_cast<int>(line.size()) + 1);
        }
    }
    Round = static_cast<int>(rounds.size());
    if (rounds.empty()) {
        for (const auto& [id, team] : playoff.teams) rounds[1].emplace_back(1, team, 0);
    }
    for (auto& [round, line] : rounds) {
        std::ranges::stable_sort(line, {}, &VOTeamBattleData::MatchIndex);
        if (Round == 0) {
            for (std::size_t i = 0; i < line.size(); ++i) line[i].Rank = static_cast<int>(i) + 1;
        }
        VORoundGroups[round] = Pair(line);
    }
    if (VORoundGroups.empty() || VORoundGroups.rbegin()->first >= kFinal) return;
    const auto& [last, groups] = *VORoundGroups.rbegin();
    std::vector<VOTeamBattleData> next;
    for (const auto& group : groups) next.push_back(group.PromotedTeam().InNextRound());
    VORoundGroups[last + 1] = Pair(next);
}
