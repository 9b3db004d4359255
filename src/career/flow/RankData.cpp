/*
 * Turns golfers' season and world statistics into table rows with finished texts, then gathers the
 * rows into the data of the ranking screens. Row constructors start from RankItemData, which fills
 * in name, rank and the own-golfer mark, and then add crest or flag and the figures. The season
 * screen builds its lists through MakeRankRows, which also marks shared places; the world ranking
 * and the college team list build their own. Each row is made inside RunAndLogMissingData, so one
 * golfer with missing data does not cost the whole list.
 */
#include "career/flow/RankData.h"

#include <algorithm>
#include <tuple>

#include "career/flow/Standings.h"
#include "career/sim/Entrants.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Seasons.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "facade/Seasons.h"

namespace {
std::vector<std::string> PointColumns(const PlayerData& player, MatchDataId points) {
    return {Utility::SafeFormat("{0:N0}", GetMatchData(player.stats, points)),
            std::to_string(GetMatchData(player.stats, MatchDataId::MATCH_COUNT)),
            Utility::SafeFormat("{0:N2}", GetAvgMatchData(player.stats, points))};
}

// Skips golfers who are not in the tables. `makeRow` also gets the golfer's place in this list, 0 without a rank.
template <class MakeRow>
RankRows MakeRankRows(const std::vector<PlayerData*>& players, const MakeRow& makeRow) {
    // Row index and player index can drift apart once a golfer is skipped, so places are read by
    // player index and the new row by back(). The tie mark is set after push_back in the same
    // callback, so a row that fails to build cannot put a "T" on the row before it.
    RankRows rows;
    const auto places = PlacesOf(players, [](const PlayerData* player) { return player->rank; });
    for (std::size_t i = 0; i < players.size(); ++i) {
        const PlayerData& player = *players[i];
        RunAndLogMissingData("Ranking , golfer", player.playerId, [&] {
            const bool isRanked = player.rank > 0;
            rows.push_back(makeRow(player, isRanked ? places[i].rank : 0));
            if (isRanked && places[i].tied) rows.back()->RankT = "T";
        });
    }
    return rows;
}

// Finds each golfer's area through the team: the group that lists the teamId gives the area.
// Golfers keep the order of GetPlayerRanks within their area, and their rank is counted anew
// there, so season ranks 4, 9 and 15 become places 1, 2 and 3.
AreaRanks MakeRowsByArea(MatchBase& match) {
    std::map<ConfNCAAAreaEnum, std::vector<PlayerData*>> areas;
    // Creates an entry for each area up front, so an area without golfers still appears with an
    // empty list, and the lookup below can reject a group key that is not an area.
    for (const auto& [name, area] : EnumList<ConfNCAAAreaEnum>()) areas[ConfNCAAAreaEnum(area)];
    for (PlayerData* const player : GetPlayerRanks(match)) {
        const auto group = std::find_if(match.groupTeams.begin(), match.groupTeams.end(), [&](const auto& entry) {
            return std::ranges::count(entry.value, player->teamId) > 0;
        });
        if (group == match.groupTeams.end()) continue;
        const auto area = areas.find(ConfNCAAAreaEnum(group->key));
        if (area != areas.end()) area->second.push_back(player);
    }
    AreaRanks rows;
    for (const auto& [area, players] : areas) {
        rows[area] = MakeRankRows(players, [](const PlayerData& player, int place) {
            return std::make_shared<SeasonRankCGLItemData>(player, place);
        });
    }
    return rows;
}
}  // namespace

// ── rows ──

RankItemData::RankItemData(const PlayerData& player)
    : Rank(player.rank), PlayerName(Name(player)), IsMine(IsPlayer(player)) {}

SeasonRankItemData::SeasonRankItemData(const PlayerData& player) : RankItemData(player) {
    CountryId = Country(player);
    Figures = PointColumns(player, MatchDataId::POINT);
}

WorldRankItemData::WorldRankItemData(const PlayerData& player, int rank) : RankItemData(player) {
    // Replaces the rank that the base constructor took from the player.
    Rank = rank;
    CountryId = Country(player);
    Figures = PointColumns(player, MatchDataId::WORLD_POINT);
}

SeasonRankCGLItemData::SeasonRankCGLItemData(const PlayerData& player, int rank) : RankItemData(player) {
    Rank = rank;
    TeamId = player.teamId;
    Figures = PointColumns(player, MatchDataId::POINT);
}

TeamMemberData::TeamMemberData(const PlayerData& player)
    : RankItemData(player), Grade(GetMatchData(player.stats, MatchDataId::TOTAL)) {}

DataUICGLTeamPlayerData::DataUICGLTeamPlayerData(const PlayerData& player) : TeamMemberData(player) {
    Figures = {AgeTh(player)};
}

ResultMyTeamPlayerData::ResultMyTeamPlayerData(const PlayerData& player) : TeamMemberData(player) {
    // Grade can be read here because the TeamMemberData constructor has already run.
    Figures = {std::to_string(Age(player)), Utility::GetStrokesStr(Grade)};
}

template <class Row>
RankRows MyTeamMemberRows(MatchBase& season) {
    const TeamData* team = MyTeam(season);
    if (!team) return {};
    // Keeps the concrete row type until the end, because the sort needs Grade, which RankItemData
    // lacks.
    std::vector<std::shared_ptr<Row>> members;
    for (const int id : team->playerIds) {
        const PlayerData* player = season.players.Find(id);
        if (!player) continue;
        RunAndLogMissingData("My team , golfer", id, [&] { members.push_back(std::make_shared<Row>(*player)); });
    }
    // Fewer strokes win within a rank: rank 2 with -5 comes before rank 2 with -3, and both before
    // rank 4 with -9.
    std::ranges::stable_sort(members, {}, [](const auto& member) { return std::tuple(member->Rank, member->Grade); });
    return {members.begin(), members.end()};
}
// The template's body is visible only in this file, so a new row type needs its own line here or
// linking fails.
template RankRows MyTeamMemberRows<DataUICGLTeamPlayerData>(MatchBase&);
template RankRows MyTeamMemberRows<ResultMyTeamPlayerData>(MatchBase&);

ScheduleEndPlayerRankData::ScheduleEndPlayerRankData(const PlayerData& player, ConfMatchEnum matchId)
    : RankItemData(player) {
    if (matchId == ConfMatchEnum::CGL) {
        TeamId = player.teamId;
    } else {
        CountryId = Country(player);
    }
    Figures = {std::to_string(Age(player)), std::to_string(GetMatchData(player.stats, MatchDataId::TOTAL))};
}

// ── screens ──

VOSeasonRankData::VOSeasonRankData(const std::shared_ptr<MatchBase>& match) {
    if (!match) return;
    MatchId = match->matchId;
    switch (MatchId) {
        case ConfMatchEnum::CGL: RankDatas = MakeRowsByArea(*match); break;
        case ConfMatchEnum::Tier_B:
        case ConfMatchEnum::Tier_A:
        case ConfMatchEnum::Tier_S:
            // The place in the list is ignored, as the row already shows the player's season rank;
            // MakeRankRows still adds the tie mark.
            SeasonRankItemDatas = MakeRankRows(GetPlayerRanks(*match), [](const PlayerData& player, int) {
                return std::make_shared<SeasonRankItemData>(player);
            });
            break;
        default:
            GolfDebug::LogWarning("VOSeasonRankData , VOSeasonRankData , match.matchId not process , match.matchId = ",
                                  MatchId);
            // Leaves HasData false although MatchId is already set, so screens must test HasData.
            return;
    }
    HasData = true;
}

VOWorldRankData::VOWorldRankData(const std::shared_ptr<MatchBase>& match) {
    // The season only decides whether there is a list; the rows come from the world points.
    if (!match || match->matchId == ConfMatchEnum::CGL) return;
    int myPoint = 0, myRank = 0;
    for (const auto& player : GameLogic::WorldPoint().GetWorldPointRanks(myPoint, myRank)) {
        RunAndLogMissingData("World ranking , golfer", player->playerId, [&] {
            WorldRankItemDatas.push_back(std::make_shared<WorldRankItemData>(*player, player->rank));
        });
    }
}
