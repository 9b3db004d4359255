/*
 * Sets up and scores the two parts of a college season. In the regular season, the teams of each
 * area play among themselves and are ranked per area. The playoff reads those ranks from the saved
 * regular season, so that must exist first. It seeds up to 16 teams into a knockout bracket and
 * invites the best golfers of the areas to an individual tournament. In both parts, teams are
 * grouped before schedules and fields are made from them.
 */
#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonKinds.h"
#include "core/MissingData.h"
#include "core/RandUtil.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Goals.h"

namespace {
constexpr int kBracketTeams = 16;
constexpr std::size_t kMaxTopPlayers = 6;

// Enters the golfers with new data that takes just the team and `matchIndex` from the season, so
// its totals don't get into the round. Ids that the season doesn't know are skipped.
void AddMembers(std::vector<PlayerData>& players, const MatchBase& match, const TeamData& team) {
    for (const int id : team.playerIds) {
        if (const PlayerData* player = match.players.Find(id)) {
            players.push_back(MakePlayer(id, player->teamId, player->matchIndex));
        }
    }
}

// Seeds the area winners first, with the areas in random order, then the runners-up, and so on. The player's college
// gets the last seed if it has none by then.
std::vector<int> SeedTeams(MatchBase& regularSeason) {
    std::vector<int> areas;
    for (auto& [area, teamIds] : regularSeason.groupTeams) {
        areas.push_back(area);
        // Sorts the lists of the regular season itself, in place. Teams of equal rank keep their
        // order.
        std::stable_sort(teamIds.begin(), teamIds.end(),
                         [&](int a, int b) { return regularSeason.teams[a].rank < regularSeason.teams[b].rank; });
    }
    Utility::Shuffle(areas);

    const int clubId = FastLink::RoleMiniData().clubId;
    const auto largestArea = std::max_element(regularSeason.groupTeams.begin(), regularSeason.groupTeams.end(),
                                              [](auto& a, auto& b) { return a.value.size() < b.value.size(); });
    // Areas may differ in size, so the largest one sets how many ranks to go through. Smaller ones
    // are skipped below once they run out of teams.
    const std::size_t rankCount = largestArea == regularSeason.groupTeams.end() ? 0 : (*largestArea).value.size();
    std::vector<int> seeds;
    const auto isSeeded = [&](int teamId) { return std::ranges::find(seeds, teamId) != seeds.end(); };
    for (std::size_t rankIndex = 0; rankIndex < rankCount && seeds.size() < kBracketTeams; ++rankIndex) {
        for (const int area : areas) {
            const std::vector<int>& teamIds = regularSeason.groupTeams[area];
            if (rankIndex >= teamIds.size()) continue;
            // With six areas, the winners and runners-up take 12 seeds and three of the
            // third-placed teams take 13 to 15. The last seed then goes to the player's college if
            // it is still missing. This has to come before the check for a full bracket, which
            // then ends the loop.
            if (seeds.size() == kBracketTeams - 1 && regularSeason.teams.contains(clubId) && !isSeeded(clubId)) {
                seeds.push_back(clubId);
            }
            if (seeds.size() == kBracketTeams) break;
            seeds.push_back(teamIds[rankIndex]);
        }
    }
    return seeds;
}
}  // namespace

// ── the areas ──

void NCAARegularMatch::GroupingTeams(MatchBase& match, bool) const {
    for (const ConfTeam& team : ConfTable<ConfTeam>().GetList()) {
        if (team.MatchId == match.matchId) match.groupTeams[team.AreaId].push_back(team.Id);
    }
    for (auto& [area, teamIds] : match.groupTeams) Utility::Shuffle(teamIds);
    for (const auto& [area, teamIds] : match.groupTeams) {
        // Numbers start at 1 again in each area. As the lists were shuffled, they don't follow the
        // order of the configuration.
        int matchIndex = 0;
        for (const int teamId : teamIds) AddTeam(match, teamId, ++matchIndex, area);
    }
}

void NCAARegularMatch::CreateSchedule(MatchBase& match) const {
    const auto rows = ScheduleRows(match);
    for (const auto& [area, teamIds] : match.groupTeams) {
        // Each area plays its own copy of all tournaments, with rounds counted from 1. Three rows
        // and two areas make six schedules.
        int matchRound = 0;
        for (const ConfSchedule* row : rows) match.schedules.push_back(MakeSchedule(*row, area, ++matchRound));
    }
}

std::vector<PlayerData> NCAARegularMatch::GetBattlePlayers(const MatchBase& match,
                                                           const MatchSchedule& schedule) const {
    std::vector<PlayerData> players;
    // The schedule's group is the area it was created for, so teams of other areas stay out of the
    // field.
    for (const int teamId : match.groupTeams.Get(schedule.group)) {
        if (const TeamData* team = match.teams.Find(teamId)) AddMembers(players, match, *team);
    }
    return players;
}

// Ranks each area on its own, so each has its own leaders among teams and golfers. SeedTeams
// depends on this when it compares teams of an area by rank.
void NCAARegularMatch::RefreshRank(MatchBase& match) const {
    for (const auto& [area, teamIds] : match.groupTeams) {
        std::vector<TeamData*> teams;
        std::vector<PlayerData*> players;
        for (const int teamId : teamIds) {
            TeamData* team = match.teams.Find(teamId);
            if (!team) continue;
            teams.push_back(team);
            for (const int id : team->playerIds) {
                if (PlayerData* player = match.players.Find(id)) players.push_back(player);
            }
        }
        RankByPoints(teams);
        RankByPoints(players);
    }
}

// ── the bracket ──

void NCAAPlayoffMatch::GroupingTeams(MatchBase& match, bool) const {
    const auto regularSeason = GetMatch(FastLink::RoleData().matchData, match.matchId, 1);
    if (!regularSeason) throw MissingDataError("no regular season for the college playoff");
    const std::vector<int> seeds = SeedTeams(*regularSeason);
    // The position in the seeding becomes the `matchIndex`, from 1 to 16, which later decides who
    // meets whom. The bracket isn't divided into areas, so the group is 0.
    for (std::size_t i = 0; i < seeds.size(); ++i) AddTeam(match, seeds[i], static_cast<int>(i) + 1, 0);

    OrderedMap<int, const PlayerData*> bestOfArea;  // the best golfer of each area
    for (const PlayerData* player : GetPlayerRanks(*regularSeason)) {
        if (bestOfArea.size() == kMaxTopPlayers) break;
        const TeamData* team = regularSeason->teams.Find(player->teamId);
        // The ranking is gone through from the top, so the first golfer found for an area is its
        // best. The search ends when six areas have one.
        if (team && !bestOfArea.contains(team->group)) bestOfArea[team->group] = player;
    }
    for (const auto& [area, player] : bestOfArea) {
        // A copy of the regular season's data, kept apart from the entry for the playoff that the
        // next line adds.
        match.topPlayers[player->playerId] = *player;
        AddPlayer(match, player->playerId, player->teamId);  // the playoffs count from 0 for everybody
    }
}

void NCAAPlayoffMatch::CreateSchedule(MatchBase& match) const { CreateTeamSchedule(match); }

std::vector<PlayerData> NCAAPlayoffMatch::GetBattlePlayers(const MatchBase& match,
                                                           const MatchSchedule& schedule) const {
    std::vector<PlayerData> players;
    if (IsTeamTournament(Cfg(schedule))) {
        for (const auto& [id, team] : match.teams) {
            // A team's round goes up when it wins, so those knocked out no longer match the round
            // being played.
            if (team.round == schedule.matchRound) AddMembers(players, match, team);
        }
    } else {
        for (const auto& [id, player] : match.topPlayers) {
            players.push_back(MakePlayer(id, TeamId(player), player.matchIndex));
        }
    }
    return players;
}

void NCAAPlayoffMatch::HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const {
    SeasonKind::HandleOneMatchRecord(match, battleData, schedule);
    // The bracket moves on when the tournament is over. Until then, the general record is all
    // there is to do.
    if (schedule.state != MatchState::END) return;

    if (!IsTeamTournament(Cfg(schedule))) {
        for (const PlayerData& player : GetPlayerTotalRanks(schedule, 0)) {
            if (player.rank != 1 || !IsPlayer(player)) continue;
            GameLogic::Achv().DoAchvUpdate(ConfAchvTriggerEnum::LEAGUE_CHAMPION_PERSONAL_CGL, 1, true);
            GameLogic::Honor().LogHonor(ConfHonorEnum::CHAMPION_CGL_PERSONAL, true);
        }
        return;
    }
    std::vector<TeamData*> bracket;
    for (auto& [id, team] : match.teams) {
        if (team.round == schedule.matchRound) bracket.push_back(&team);
    }
    // Neighbours meet, so seed 1 plays seed 2 and seed 3 plays seed 4. Winners keep their
    // `matchIndex`, which brings these two winners together in the next round.
    std::stable_sort(bracket.begin(), bracket.end(), [](auto* a, auto* b) { return a->matchIndex < b->matchIndex; });
    for (std::size_t i = 0; i + 1 < bracket.size(); i += 2) {
        TeamData &first = *bracket[i], &second = *bracket[i + 1];
        const auto score = BattleUtils::CalculateTeamScore(battleData, first, second);
        // The higher score wins. If both are equal, the second team moves on.
        const bool firstWins = score[0] > score[1];
        (firstWins ? second : first).eliminated = true;
        ++(firstWins ? first : second).round;
        // Both scores are stored under the round of the schedule, since the winner's own round has
        // already gone up.
        SafeAddWinCount(first, schedule.matchRound, score[0]);
        SafeAddWinCount(second, schedule.matchRound, score[1]);
    }
    if (bracket.size() % 2 == 1) ++bracket.back()->round;  // the last team has no opponent and moves on
}
