#include "career/flow/CollegeChampions.h"

#include <algorithm>

#include "career/flow/VOScheduleData.h"
#include "career/sim/Entrants.h"
#include "career/sim/RunAndLogMissingData.h"
#include "core/GolfDebug.h"
#include "core/MissingData.h"
#include "core/Numbers.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {

VOCGLChampionData::Team Summary(const TeamData& team) {
    const ConfTeam* row = ConfTable<ConfTeam>().GetByID(team.teamId);
    if (!row) GolfDebug::LogError("VOCGLChampionData , ConfTeam is null, id = ", team.teamId);
    const auto count = [&](MatchDataId id) { return GetMatchData(team.stats, id); };
    return {team.teamId,
            row ? row->Name : "--",
            team.rank,
            count(MatchDataId::TOTAL),
            count(MatchDataId::POINT),
            count(MatchDataId::ERNING)};
}
}  // namespace

VOCGLChampionData::VOCGLChampionData(const VOScheduleData& event) : ResultHeader(event, event.MyBattleData()->Date()) {
    AddTournamentNumber(event.Round());

    std::vector<Team> teams;
    for (const TeamData& team : event.GetTeamTotalRanks()) teams.push_back(Summary(team));
    const auto mine = std::ranges::find(teams, FastLink::RoleMiniData().clubId, &Team::TeamId);
    if (mine == teams.end()) throw MissingData("an event without the user's team");
    Champion = teams.front();
    MyTeam = *mine;
    IsMeChampion = mine == teams.begin();
    for (const Team& team : teams) {
        auto row = std::make_shared<RankItemData>();
        row->Rank = team.Rank;
        if (std::ranges::count(teams, team.Rank, &Team::Rank) > 1) row->RankT += 'T';
        row->TeamId = team.TeamId;
        row->PlayerName = team.Name;
        row->Figures = {Utility::GetStrokesStr(team.Strokes), Utility::ChangeThousandsSeparator(team.Point)};
        row->IsMine = team.TeamId == MyTeam.TeamId;
        TeamDatas.push_back(std::move(row));
    }

    for (const PlayerData& player : event.GetPlayerStrokesRanks()) {
        if (player.teamId == MyTeam.TeamId) {
            RunAndLogMissingData("CGLChampionUI , golfer", player.playerId, [&] {
                ResultMyTeamPlayerDatas.push_back(std::make_shared<ResultMyTeamPlayerData>(player));
            });
        }
        if (!IsPlayer(player)) continue;
        MyRank = player.rank;
        MyPoint = GetMatchData(player.stats, MatchDataId::POINT);
    }
    if (!ResultMyTeamPlayerDatas.empty()) {
        MyBonus = RoundToInt(static_cast<double>(MyTeam.Bonus) / static_cast<double>(ResultMyTeamPlayerDatas.size()));
    }
    HoleResultCounts holes;
    holes.CountMyRounds(*event.Schedule());
    MyBridie = holes.Birdie;
    MyEagle = holes.Eagle + holes.DoubleEagle;
    for (const auto& round : event.BattleDatas()) {
        if (round->players.contains(FastLink::RoleId())) MyFans += round->fans;
    }
}

VOCGLPersonlChampionData::VOCGLPersonlChampionData(const VOScheduleData& event)
    : ResultHeader(event, FastLink::Today()), MyFans(FastLink::RoleData().prestige) {
    MatchName = i18nManager::i18n("cs_personal_match");  // shown above the stage's name
    const auto ranks = event.GetPlayerStrokesRanks();
    if (ranks.empty()) throw MissingData("an event without golfers");
    const auto count = [](const PlayerData& player, MatchDataId id) { return GetMatchData(player.stats, id); };
    const PlayerData& champion = ranks.front();
    TeamId = champion.teamId;
    ChampionStrokes = count(champion, MatchDataId::TOTAL);
    ChampionPoint = count(champion, MatchDataId::POINT);
    ChampionBonus = count(champion, MatchDataId::ERNING);
    MyHoles.CountMyRounds(*event.Schedule());
    for (const PlayerData& player : ranks) {
        RunAndLogMissingData("CGLPersonlChampionUI , golfer", player.playerId, [&] {
            auto row = std::make_shared<RankItemData>(player);
            row->TeamId = player.teamId;
            row->Figures = {Utility::ChangeThousandsSeparator(count(player, MatchDataId::TOTAL)),
                            Utility::ChangeThousandsSeparator(count(player, MatchDataId::POINT))};
            if (ChampionBonus > 0)
                row->Figures.push_back(Utility::ChangeThousandsSeparator(count(player, MatchDataId::ERNING)));
            if (&player == &champion) ChampionName = row->PlayerName;
            PersonalChampionDatas.push_back(std::move(row));
        });
    }
}
