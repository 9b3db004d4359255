/*
 * Prepares the two champion screens of the college, one for team tournaments and one for the
 * individual tournament. Both walk through the ranking once to build the list rows and pick out
 * the figures of the player or the champion, then add up holes and fans over the rounds. Each
 * constructor throws MissingDataError when its central entry is absent: the player's team in the
 * first, any golfer at all in the second.
 */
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

VOCGLChampionData::Team MakeTeamSummary(const TeamData& team) {
    const ConfTeam* row = ConfTable<ConfTeam>().GetByID(team.teamId);
    if (!row) GolfDebug::LogError("VOCGLChampionData , ConfTeam is null, id = ", team.teamId);
    const auto getStat = [&](MatchDataId id) { return GetMatchData(team.stats, id); };
    // The values follow the order of the fields in Team. Rank, strokes, points and money are all
    // int, so a swap would compile unnoticed.
    return {team.teamId,
            row ? row->Name : "--",
            team.rank,
            getStat(MatchDataId::TOTAL),
            getStat(MatchDataId::POINT),
            getStat(MatchDataId::ERNING)};
}
}  // namespace

VOCGLChampionData::VOCGLChampionData(const VOScheduleData& tournament)
    : ResultHeader(tournament, tournament.MyBattleData()->Date()) {
    AddTournamentNumber(tournament.Round());

    std::vector<Team> teams;
    for (const TeamData& team : tournament.GetTeamTotalRanks()) teams.push_back(MakeTeamSummary(team));
    const auto myTeam = std::ranges::find(teams, FastLink::RoleMiniData().clubId, &Team::TeamId);
    if (myTeam == teams.end()) throw MissingDataError("an event without the user's team");
    MyTeam = *myTeam;
    IsMeChampion = MyTeam.Rank == 1;  // also if it shares the first place
    // When two teams share rank 1 and the player's team is listed second, it is still shown as the
    // champion.
    Champion = IsMeChampion ? MyTeam : teams.front();
    for (const Team& team : teams) {
        auto row = std::make_shared<RankItemData>();
        row->Rank = team.Rank;
        // Ranks 1, 2, 2, 4 give a T to both teams in second place. A shared first place gets it as
        // well.
        if (std::ranges::count(teams, team.Rank, &Team::Rank) > 1) row->RankT += 'T';
        row->TeamId = team.TeamId;
        row->PlayerName = team.Name;
        row->Figures = {Utility::GetStrokesStr(team.Strokes), Utility::ChangeThousandsSeparator(team.Point)};
        row->IsMine = team.TeamId == MyTeam.TeamId;
        TeamDatas.push_back(std::move(row));
    }

    for (const PlayerData& player : tournament.GetPlayerStrokesRanks()) {
        if (player.teamId == MyTeam.TeamId) {
            RunAndLogMissingData("CGLChampionUI , golfer", player.playerId, [&] {
                ResultMyTeamPlayerDatas.push_back(std::make_shared<ResultMyTeamPlayerData>(player));
            });
        }
        // What follows concerns the player's golfer alone. If that golfer isn't in the ranking,
        // MyRank and MyPoint stay 0.
        if (!IsPlayer(player)) continue;
        MyRank = player.rank;
        MyPoint = GetMatchData(player.stats, MatchDataId::POINT);
    }
    // The number of rows built above is the divisor, so this has to follow the loop, and an empty
    // list must be skipped.
    if (!ResultMyTeamPlayerDatas.empty()) {
        // Divided as double so that rounding has a fraction to work with: 1000 shared by 6 is
        // 166.67 and becomes 167, where integer division would give 166.
        MyBonus = RoundToInt(static_cast<double>(MyTeam.Bonus) / static_cast<double>(ResultMyTeamPlayerDatas.size()));
    }
    HoleResultCounts holes;
    holes.AddMyRounds(*tournament.Schedule());
    MyBridie = holes.Birdie;
    MyEagle = holes.Eagle + holes.DoubleEagle;
    for (const auto& round : tournament.BattleDatas()) {
        // Rounds without the player's golfer add no fans.
        if (round->players.contains(FastLink::RoleId())) MyFans += round->fans;
    }
}

VOCGLPersonlChampionData::VOCGLPersonlChampionData(const VOScheduleData& tournament)
    : ResultHeader(tournament, FastLink::Today()) {
    // Assigned after the base constructor has run, so this text is the one that stays.
    MatchName = i18nManager::i18n("cs_personal_match");  // shown above the stage's name
    const auto ranks = tournament.GetPlayerStrokesRanks();
    if (ranks.empty()) throw MissingDataError("an event without golfers");
    const auto getStat = [](const PlayerData& player, MatchDataId id) { return GetMatchData(player.stats, id); };
    // A reference into ranks, whose first element exists thanks to the check above. The loop below
    // recognises the champion by this address.
    const PlayerData& champion = ranks.front();
    TeamId = champion.teamId;
    ChampionStrokes = getStat(champion, MatchDataId::TOTAL);
    ChampionPoint = getStat(champion, MatchDataId::POINT);
    ChampionBonus = getStat(champion, MatchDataId::ERNING);
    MyHoles.AddMyRounds(*tournament.Schedule());
    for (const auto& round : tournament.BattleDatas()) MyFans += round->fans;
    for (const PlayerData& player : ranks) {
        RunAndLogMissingData("CGLPersonlChampionUI , golfer", player.playerId, [&] {
            auto row = std::make_shared<RankItemData>(player);
            row->TeamId = player.teamId;
            row->Figures = {Utility::ChangeThousandsSeparator(getStat(player, MatchDataId::TOTAL)),
                            Utility::ChangeThousandsSeparator(getStat(player, MatchDataId::POINT))};
            // The champion's money decides for the whole list, so all rows have the same number of
            // columns, two or three.
            if (ChampionBonus > 0)
                row->Figures.push_back(Utility::ChangeThousandsSeparator(getStat(player, MatchDataId::ERNING)));
            // Compares addresses, so the loop must go over ranks by reference; with copies no row
            // would match.
            if (&player == &champion) ChampionName = row->PlayerName;
            PersonalChampionDatas.push_back(std::move(row));
        });
    }
}
