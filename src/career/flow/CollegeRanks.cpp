/*
 * Turns the results of a college season and its playoff into rows for the ranking screens. Each
 * constructor reads the matches it is given once, sets header and title, and fills its lists. The
 * two team tables start from TeamsByArea, which groups pointers to the season's teams; the rows
 * copy ids, names and points out of them and keep no pointer. The golfers' table takes over the
 * rows of VOSeasonRankData and only renumbers them.
 */
#include "career/flow/CollegeRanks.h"

#include <algorithm>
#include <tuple>

#include "career/sim/Entrants.h"
#include "career/sim/Seasons.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
// Serves both as the key for shared places and as the number shown, so teams that share a place
// also show equal points.
int PointsOf(const TeamData* team) { return GetMatchData(team->stats, MatchDataId::POINT); }

// Returns null after logging when the id has no row, so callers need a fallback of their own.
const ConfTeam* FindTeamRow(int teamId) {
    const ConfTeam* row = ConfTable<ConfTeam>().GetByID(teamId);
    if (!row) GolfDebug::LogError("CollegeRanks , ConfTeam is null, id = ", teamId);
    return row;
}
std::string TeamNameOf(int teamId) {
    const ConfTeam* row = FindTeamRow(teamId);
    return row ? row->Name : "--";
}

using Teams = std::vector<const TeamData*>;

// The teams of each area, best first.
std::map<ConfNCAAAreaEnum, Teams> TeamsByArea(MatchBase& season) {
    std::map<ConfNCAAAreaEnum, Teams> areas;
    // Creates an entry for each area up front, so an area without teams still appears, with an
    // empty list.
    for (const auto& [name, area] : EnumList<ConfNCAAAreaEnum>()) areas[ConfNCAAAreaEnum(area)];
    for (const TeamData* team : GetTeamRanks(season)) {
        // Uses find rather than [], so a team whose group is no known area is left out instead of
        // adding an area.
        const auto area = areas.find(ConfNCAAAreaEnum(team->group));
        if (area != areas.end()) area->second.push_back(team);
    }
    return areas;
}

std::shared_ptr<RankItemData> MakeTitleRow(const char* key) {
    auto row = std::make_shared<RankItemData>();
    row->Title = i18nManager::i18n(key);
    return row;
}

// Position in the list, counted from 0, or -1 when the player's team isn't in this area.
int MyTeamIndex(const Teams& teams) {
    const auto myTeam = std::ranges::find_if(teams, [](const TeamData* team) { return IsMe(*team); });
    return myTeam == teams.end() ? -1 : static_cast<int>(myTeam - teams.begin());
}
}  // namespace

// ── after a tournament ──

VOCGLTeamRankData::VOCGLTeamRankData(MatchBase& season)
    : ResultHeader(FastLink::Today(), season.matchId, season.stage) {
    SetTitle("cs_team_rank");
    for (auto& [area, teams] : TeamsByArea(season)) {
        auto& rows = RankDatas[area];
        // places[i] belongs to teams[i], so the rows must be built before the list is sorted again
        // below.
        const auto places = PlacesOf(teams, PointsOf);
        for (std::size_t i = 0; i < teams.size(); ++i) {
            const TeamData& team = *teams[i];
            const auto [rank, tied] = places[i];
            rows.push_back(std::make_shared<CGLTeamRankData>(
                CGLTeamRankData{team.teamId, TeamNameOf(team.teamId), rank, tied, PointsOf(&team), IsMe(team)}));
        }
        const int newIndex = MyTeamIndex(teams);
        // Without the player's team in this area, or without an earlier place (lastRank 0), there
        // is no move to show.
        if (newIndex < 0 || teams[newIndex]->lastRank == 0) continue;
        // Sorts the teams by their places before this tournament, to find the old place of the player's team.
        std::ranges::sort(teams, {}, [](const TeamData* team) { return std::pair(team->lastRank, team->teamId); });
        // Equal old places are ordered by team id, so the old index is unambiguous: of two teams
        // with lastRank 2, id 4 stands before id 7.
        const int oldIndex = MyTeamIndex(teams);
        if (newIndex == oldIndex) continue;
        RankAnim.RoundIndex = static_cast<int>(area);
        RankAnim.NewIndex = newIndex;
        RankAnim.OldIndex = oldIndex;
    }
}

// ── the end of the regular season ──

VOCGLPlayerRankData::VOCGLPlayerRankData(const std::shared_ptr<MatchBase>& regular)
    : ResultHeader(FastLink::Today(), regular->matchId, regular->stage),
      RankDatas(VOSeasonRankData(regular).RankDatas) {
    SetTitle("cs_personal_rank");
    // The rows are shared pointers, so they can be changed through the const map. Two golfers who
    // shared place 1 become 1 and 2, and only the first is tagged.
    for (const auto& [area, rows] : RankDatas) {
        int rank = 0;
        for (const auto& row : rows) {  // golfers never share a place here, as only one of each area moves on
            row->RankT.clear();
            row->Rank = ++rank;
            row->IsTagged = rank == 1;
        }
    }
}

VOCGLMatchEndTeamRankData::VOCGLMatchEndTeamRankData(MatchBase& regular, const MatchBase& playoff)
    : ResultHeader(FastLink::Today(), regular.matchId, regular.stage) {
    SetTitle("cs_team_rank");
    const auto movesOn = [&](const TeamData* team) { return playoff.teams.contains(team->teamId); };
    for (auto& [area, teams] : TeamsByArea(regular)) {
        // false sorts before true, so teams that move on come first, then more points, then the
        // lower total. A team with 40 points that moves on stands above one with 90 that doesn't.
        std::ranges::stable_sort(teams, {}, [&](const TeamData* team) {
            return std::tuple(!movesOn(team), -PointsOf(team), GetMatchData(team->stats, MatchDataId::TOTAL));
        });
        RankRows& rows = RankDatas[area];
        for (std::size_t i = 0; i < teams.size(); ++i) {
            auto row = std::make_shared<RankItemData>();
            row->Rank = teams[i]->rank;  // not the row's number: a team with a wild card stands above better ones
            // The count includes the team itself, hence more than 1.
            const bool isTied = std::ranges::count(teams, row->Rank, &TeamData::rank) > 1;
            if (isTied && !row->IsTop3()) row->RankT += 'T';  // places with a medal are shown without the T
            row->TeamId = teams[i]->teamId;
            row->PlayerName = TeamNameOf(teams[i]->teamId);
            row->Figures = {std::to_string(PointsOf(teams[i]))};
            row->IsMine = IsMe(*teams[i]);
            rows.push_back(std::move(row));
            // The sort leaves at most one such boundary in an area. When all its teams move on
            // there is none, and no second title row.
            const bool isLastToMoveOn = movesOn(teams[i]) && i + 1 < teams.size() && !movesOn(teams[i + 1]);
            if (i == 1) rows.push_back(MakeTitleRow("cs_above_allteam_promoted"));
            // With five of eight teams moving on, titles follow the second and the fifth team.
            // With exactly two, the boundary is at i = 1 and only the first title is added.
            if (i >= 2 && isLastToMoveOn) rows.push_back(MakeTitleRow("cs_above_all_promoted"));
        }
    }
}

VOCGLPromotionData::VOCGLPromotionData(const MatchBase& playoff)
    : ResultHeader(playoff.startDate, playoff.matchId, playoff.stage) {
    SetTitle("cs_promote");
    for (const auto& [id, player] : playoff.topPlayers) {
        const ConfTeam* team = FindTeamRow(player.teamId);
        // A missing team or area row only leaves the area text empty; the golfer is still listed.
        const ConfNCAAArea* area = team ? ConfTable<ConfNCAAArea>().GetByID(team->AreaId) : nullptr;
        PromotionPlayers.push_back(
            {Name(player), AgeTh(player), area ? area->Short : "", player.teamId, IsPlayer(player)});
    }
    for (const auto& [id, team] : playoff.teams) PromotionPlayersTeams.push_back({id, TeamNameOf(id)});
}
