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
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfigManger.h"

// ── the play-off ──

NormalChampionPlayOffUIProperties::NormalChampionPlayOffUIProperties(const BattleData& playoff) {
    const auto& pars = Course(playoff).Holes;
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
    PlayerName = "--";
    RunAndLogMissingData("Champion , golfer", player.playerId, [&] {
        PlayerName = Name(player);
        CountryId = static_cast<int>(Country(player));
    });
    IsMine = IsPlayer(player);
    IsCut = player.eliminated;
    const auto count = [&](MatchDataId id) {
        return Utility::ChangeThousandsSeparator(GetMatchData(player.stats, id));
    };
    Figures = {Utility::GetStrokesStr(Strokes), count(MatchDataId::POINT), count(MatchDataId::ERNING)};
}

VONomalChampionData::VONomalChampionData(const VOScheduleData& event)
    : ResultHeader(event, event.MyBattleData()->Date()),
      MatchId(static_cast<ConfMatchEnum>(event.ConfSchedule()->MatchId)) {
    AddTournamentNumber(event.Round());
    const ConfMatch* match = ConfTable<ConfMatch>().GetByID(static_cast<int>(MatchId));
    HasOwnCup = match && match->MatchType == static_cast<int>(ConfMatchTypeEnum::SLAM);

    const BattleData& playoff = *event.PlayoffBattleData();
    ScreenPropertiesPtr playOffCard;
    if (!playoff.players.empty()) {
        RunAndLogMissingData("Play-off , event", event.ScheduleId(),
                             [&] { playOffCard = std::make_shared<NormalChampionPlayOffUIProperties>(playoff); });
    }
    const auto players = event.GetPlayerStrokesRanks();
    std::vector<std::shared_ptr<NormalChampionItemData>> rows;
    for (const PlayerData& player : players) {
        rows.push_back(std::make_shared<NormalChampionItemData>(player));
        if (playoff.players.contains(player.playerId)) rows.back()->PlayOff = playOffCard;
    }
    if (rows.empty()) throw MissingData("an event without golfers");
    // By rank, not by strokes: golfers who were in a play-off have equal strokes, but only one of them has won.
    const auto places = PlacesOf(players, [](const PlayerData& player) { return player.rank; });
    for (std::size_t i = 0; i < rows.size(); ++i) {
        rows[i]->Rank = places[i].rank;
        rows[i]->RankT = places[i].tied ? "T" : "";
    }
    Champion = rows.front();
    ChampionItemDataList.assign(rows.begin(), rows.end());
    const auto firstOut = std::ranges::find_if(ChampionItemDataList, [](const auto& row) { return row->IsCut; });
    if (firstOut == ChampionItemDataList.end()) return;
    auto line = std::make_shared<RankItemData>();
    line->Title = i18nManager::i18n("cs_below_players_eliminated");
    ChampionItemDataList.insert(firstOut, std::move(line));
}

VOScheduleEndPlayerRankData::VOScheduleEndPlayerRankData(const VOScheduleData& event)
    : ResultHeader(event, event.MyBattleData()->Date()) {
    if (!event.ConfCourse()) return;
    const auto matchId = static_cast<ConfMatchEnum>(event.ConfSchedule()->MatchId);
    for (const PlayerData& player : event.GetPlayerStrokesRanks()) {
        RunAndLogMissingData("Ranking , golfer", player.playerId, [&] {
            RankDatas.push_back(std::make_shared<ScheduleEndPlayerRankData>(player, matchId));
        });
    }
}

// ── the prize pool ──

VOBonusPoolData::VOBonusPoolData(const MatchBase& playoff) {
    int first = 0;  // the highest prize
    for (const PlayerData& player : GetPlayerRanksWithSeasonErnings(playoff)) {
        const int bonus = GetMatchData(player.stats, MatchDataId::ERNING);
        if (bonus <= 0) continue;
        first = std::max(first, bonus);
        RunAndLogMissingData("Prize pool , golfer", player.playerId, [&] {
            auto row = std::make_shared<RankItemData>(player);
            row->CountryId = static_cast<int>(Country(player));
            row->Figures = {Utility::ChangeThousandsSeparator(bonus)};
            row->Share = static_cast<float>(bonus) / static_cast<float>(first);
            playerDatas.push_back(std::move(row));
        });
    }
}
