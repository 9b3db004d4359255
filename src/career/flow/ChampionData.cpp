/*
 * Builds the rows for the end of a golfers' tournament and for the prize pool. The champion screen
 * makes one row per ranked golfer, attaches the play-off card to those who took part, then sets
 * the places and finally inserts the title above the cut. Lookups that can fail for a single
 * golfer run inside RunAndLogMissingData, so that one gap in the tables doesn't cost the whole
 * screen.
 */
#include "career/flow/ChampionData.h"

#include <algorithm>

#include "career/flow/Standings.h"
#include "career/flow/VOScheduleData.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Seasons.h"
#include "core/MissingData.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfigManger.h"

// ── the play-off ──

NormalChampionPlayOffUIProperties::NormalChampionPlayOffUIProperties(const BattleData& playoff) {
    const auto& pars = Course(playoff).Holes;
    // Holes are numbered from 1 but indexed from 0: on a course of 18 holes, Hole is 18 and its
    // par is pars[17].
    Hole = pars.Length();
    Par = pars[Hole - 1];
    for (const auto& [id, player] : playoff.players) {
        RunAndLogMissingData("Play-off , golfer", id, [&] {
            Golfers.push_back(std::make_shared<PlayOffGolfer>(
                PlayOffGolfer{Name(player), Country(player), IsPlayer(player), Par, player.holeStrokes}));
        });
    }
}

// ── the champion ──

NormalChampionItemData::NormalChampionItemData(const PlayerData& player)
    : Strokes(GetMatchData(player.stats, MatchDataId::TOTAL)) {
    // Set before the lookup, so that it remains when the name can't be found. The row itself
    // exists in either case.
    PlayerName = "--";
    RunAndLogMissingData("Champion , golfer", player.playerId, [&] {
        PlayerName = Name(player);
        CountryId = Country(player);
    });
    IsMine = IsPlayer(player);
    IsCut = player.eliminated;
    const auto formatStat = [&](MatchDataId id) {
        return Utility::ChangeThousandsSeparator(GetMatchData(player.stats, id));
    };
    Figures = {Utility::GetStrokesStr(Strokes), formatStat(MatchDataId::POINT), formatStat(MatchDataId::ERNING)};
}

// The steps depend on their order: the rows must match the ranked players one to one until the
// places are set, and the title row may only come after that.
VONomalChampionData::VONomalChampionData(const VOScheduleData& tournament)
    : ResultHeader(tournament, tournament.MyBattleData()->Date()), MatchId(tournament.ConfSchedule()->MatchId) {
    AddTournamentNumber(tournament.Round());
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(MatchId);
    HasOwnCup = match && match->MatchType == ConfMatchTypeEnum::SLAM;

    const BattleData& playoff = *tournament.PlayoffBattleData();
    // One card is shared by all golfers of the play-off. It stays null when there was none or when
    // its data is missing.
    ScreenPropertiesPtr playOffCard;
    if (!playoff.players.empty()) {
        RunAndLogMissingData("Play-off , event", tournament.ScheduleId(),
                             [&] { playOffCard = std::make_shared<NormalChampionPlayOffUIProperties>(playoff); });
    }
    const auto players = tournament.GetPlayerStrokesRanks();
    std::vector<std::shared_ptr<NormalChampionItemData>> rows;
    for (const PlayerData& player : players) {
        rows.push_back(std::make_shared<NormalChampionItemData>(player));
        if (playoff.players.contains(player.playerId)) rows.back()->PlayOff = playOffCard;
    }
    // Must come before rows.front() below, which needs at least one row.
    if (rows.empty()) throw MissingDataError("an event without golfers");
    // By rank, not by strokes: golfers who were in a play-off have equal strokes, but only one of them has won.
    const auto places = PlacesOf(players, [](const PlayerData& player) { return player.rank; });
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // places was made from players, and each player has added exactly one row, so the same
        // index means the same golfer.
        rows[i]->Rank = places[i].rank;
        if (places[i].tied && !rows[i]->IsTop3()) rows[i]->RankT = "T";  // places with a medal are shown without the T
    }
    Champion = rows.front();
    // The list and Champion share the row objects, so a change to the champion's row shows in
    // both.
    ChampionItemDataList.assign(rows.begin(), rows.end());
    // The title goes above the first golfer who was cut, so it divides the list correctly only if
    // all eliminated golfers come last in the ranking.
    const auto firstCut = std::ranges::find_if(ChampionItemDataList, [](const auto& row) { return row->IsCut; });
    if (firstCut == ChampionItemDataList.end()) return;
    auto titleRow = std::make_shared<RankItemData>();
    titleRow->Title = i18nManager::i18n("cs_below_players_eliminated");
    // The position was found in this list, so nothing may be added to or removed from the list in
    // between.
    ChampionItemDataList.insert(firstCut, std::move(titleRow));
}

VOScheduleEndPlayerRankData::VOScheduleEndPlayerRankData(const VOScheduleData& tournament)
    : ResultHeader(tournament, tournament.MyBattleData()->Date()) {
    if (!tournament.ConfCourse()) return;
    const auto matchId = tournament.ConfSchedule()->MatchId;
    for (const PlayerData& player : tournament.GetPlayerStrokesRanks()) {
        // A golfer whose row can't be built is left out here, whereas the champion screen shows
        // such a golfer as "--".
        RunAndLogMissingData("Ranking , golfer", player.playerId, [&] {
            RankDatas.push_back(std::make_shared<ScheduleEndPlayerRankData>(player, matchId));
        });
    }
}

// ── the prize pool ──

VOBonusPoolData::VOBonusPoolData(const MatchBase& playoff) {
    int firstPrize = 0;  // the highest prize
    for (const PlayerData& player : GetPlayerRanksWithSeasonErnings(playoff)) {
        const int bonus = GetMatchData(player.stats, MatchDataId::ERNING);
        // Skipping golfers without a prize also keeps firstPrize above 0 for the division below.
        if (bonus <= 0) continue;
        // Updated outside the guarded block, so a first golfer with missing data still sets the
        // scale. Rows already added keep their share, so the highest prize has to come first: 500
        // and then 200 give 1 and 0.4.
        firstPrize = std::max(firstPrize, bonus);
        RunAndLogMissingData("Prize pool , golfer", player.playerId, [&] {
            auto row = std::make_shared<RankItemData>(player);
            row->CountryId = Country(player);
            row->Figures = {Utility::ChangeThousandsSeparator(bonus)};
            row->Share = static_cast<float>(bonus) / static_cast<float>(firstPrize);
            playerDatas.push_back(std::move(row));
        });
    }
}
