/*
 * Turns the rounds of the nations cup into rows for its screens. Leads and points come in counted
 * for the home team against the world; the helpers at the top turn them round so that the player's
 * side is blue. The squads skip that step and sort golfers by country alone. The rows are built in
 * the constructors, so they show the cup as it stood at that moment.
 */
#include "career/flow/NationsCupData.h"

#include <algorithm>
#include <cstdlib>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "core/Numbers.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Seasons.h"

namespace {
using enum ConfCountryEnum;
using Sides = VOBlueAndRedData<ConfCountryEnum>;

bool IsHomeSideBlue() { return IsHomeTeamCountry(FastLink::RoleMiniData().country); }
Sides BlueAndRedSides() { return IsHomeSideBlue() ? Sides(US, INT) : Sides(INT, US); }
// A lead is counted for the home team, so it changes sign when the player is on the other side:
// home 2 up becomes -2 for an INT golfer.
int BlueLead(int homeLead) { return IsHomeSideBlue() ? homeLead : -homeLead; }

using FourPlayers = std::array<const PlayerData*, 4>;
// These are borrowed pointers; ToCupGolfers copies what the rows keep.
FourPlayers PlayersBlueFirst(const NationsCupMatch& match) {
    const auto& blue = IsHomeSideBlue() ? match.home : match.world;
    const auto& red = IsHomeSideBlue() ? match.world : match.home;
    return {blue[0], blue[1], red[0], red[1]};
}
NationsCupGolfers ToCupGolfers(const FourPlayers& players) {
    NationsCupGolfers golfers;
    std::ranges::transform(players, golfers.begin(),
                           [](const PlayerData* player) { return NationsCupGolfer{Name(*player), IsPlayer(*player)}; });
    return golfers;
}

// Skips a golfer who is not in the tables.
void AddGolferRow(RankRows& rows, const PlayerData& player, std::vector<std::string> figures) {
    RunAndLogMissingData("Nations cup , golfer", player.playerId, [&] {
        auto row = std::make_shared<RankItemData>(player);
        row->CountryId = Country(player);
        row->Figures = std::move(figures);
        // Comes last, so a lookup that fails leaves no half-filled row in the list.
        rows.push_back(std::move(row));
    });
}

// The day and weather of the last round, and the spectators of all rounds.
PlaceInfoItemData MakePlaceInfo(const VOScheduleData& tournament) {
    const auto rounds = tournament.BattleDatas();
    if (rounds.empty()) return PlaceInfoItemData(tournament.StartDate(), 0, tournament.ConfCourse(), 0, 0, 0);
    PlaceInfoItemData placeInfo{VOBattleData(rounds.back())};
    // The last round's own count is cleared before the sum, or it would count twice: rounds with
    // 100 and 150 spectators give 250, not 400.
    placeInfo.audiences = 0;
    for (const auto& round : rounds) placeInfo.audiences += round->viewer;
    return placeInfo;
}
}  // namespace

// ── the squads ──

VONMatchPlayersData::VONMatchPlayersData(const MatchBase& match)
    : ResultHeader(match.startDate, match.matchId, match.stage) {
    RankRows rows;
    for (const auto& [id, player] : match.players) {
        AddGolferRow(rows, player, {Utility::SafeFormat("{0:F1}", GameLogic::WorldPoint().GetPlayerAvgPoint(id))});
    }
    for (const auto& row : rows) {
        (IsHomeTeamCountry(row->CountryId) ? players.blueData : players.redData).push_back(row);
    }
}

// ── the player's match ──

VONBattleHolesGradeData::VONBattleHolesGradeData(const std::shared_ptr<BattleData>& round)
    : PlaceInfoData(VOBattleData(round)), countrys(BlueAndRedSides()) {
    for (const auto& [id, player] : round->players) {
        // A golfer is blue when he and the player are both of the home team or both not: for an
        // INT player, false == false puts another INT golfer in blue.
        ++(IsHomeTeamCountry(Country(player)) == IsHomeSideBlue() ? playerCounts.blueData : playerCounts.redData);
    }
    const auto matches = GetNationsCupMatches(*round);
    const auto myMatch = std::ranges::find_if(matches, [](const NationsCupMatch& match) {
        return std::ranges::any_of(PlayersBlueFirst(match), [](const PlayerData* player) { return IsPlayer(*player); });
    });
    // The place and the counts are set by now, so only the holes are left out.
    if (myMatch == matches.end()) return;

    const FourPlayers players = PlayersBlueFirst(*myMatch);
    const ConfCourse& course = Course(*round);
    for (int hole = 0; hole < course.Holes.Length(); ++hole) {
        auto row = std::make_shared<NBattleHoleGradeData>();
        row->players = ToCupGolfers(players);
        row->Par = course.Holes[hole];
        // The table holds tenths, so 4237 becomes 424. Where it has fewer lengths than the course
        // has holes, the yards stay 0.
        if (hole < course.Yards.Length()) row->Yard = RoundToInt(course.Yards[hole] / 10.0);
        // The result ends with the hole that decided the match. Later holes still get a row, with
        // par and names but no strokes.
        row->IsPlayed = hole < static_cast<int>(myMatch->result.holes.size());
        if (row->IsPlayed) {
            const MatchPlayResult::Hole& result = myMatch->result.holes[static_cast<std::size_t>(hole)];
            row->upNum = BlueLead(result.lead);
            for (std::size_t i = 0; i < players.size(); ++i) {
                const int strokes = HoleScoreToPar(*players[i], hole);
                // Both scores are relative to par: on a par 4, a lowest score of -1 shows as 3
                // strokes. The minimum is the same whichever side is blue, so nothing has to be
                // swapped here.
                if (strokes == std::min(result.blue, result.red)) row->Strokes[i] = row->Par + strokes;
            }
        }
        HoleDatas.push_back(std::move(row));
    }
}

// ── all matches, and what the golfers earned ──

std::string NScheduleResultData::Result() const {
    // The sign of WinCount only tells who leads and is dropped: -3 with 2 holes left reads "3&2",
    // and -1 with none left reads "1UP".
    if (NotPlayHoleCount > 0) return Utility::SafeFormat("{0}&{1}", std::abs(WinCount), NotPlayHoleCount);
    return WinCount == 0 ? i18nManager::i18n("cs_match_tied") : Utility::SafeFormat("{0}UP", std::abs(WinCount));
}

VONScheduleResultData::VONScheduleResultData(const VOScheduleData& tournament)
    : PlaceInfoData(MakePlaceInfo(tournament)), countrys(BlueAndRedSides()) {
    // Points add up for home and world over all rounds, and get their colours only after the loop.
    NationsCupPoints points;
    for (const auto& round : tournament.BattleDatas()) {
        for (const NationsCupMatch& match : GetNationsCupMatches(*round)) {
            points.Add(match.result);
            ScheduleResultDatas.push_back(std::make_shared<NScheduleResultData>(NScheduleResultData{
                ToCupGolfers(PlayersBlueFirst(match)), BlueLead(match.result.lead), match.result.remainingHoles}));
        }
    }
    countryPoints = {points.home, points.world};
    if (!IsHomeSideBlue()) std::swap(countryPoints.blueData, countryPoints.redData);
    // The winner is a country, not a colour, so the swap above does not concern it. A finished cup
    // always names one: if the home team has not won, it is INT.
    if (tournament.State() == MatchState::END) CupWinner = points.HasHomeTeamWon() ? US : INT;
}

VONScheduleChampionData::VONScheduleChampionData(const VOScheduleData& tournament)
    : PlaceInfoData(MakePlaceInfo(tournament)) {
    // Cut to whole hundreds: 1,999 gives 1,900. Without a schedule row the bonus stays 0.
    if (const ConfSchedule* row = tournament.ConfSchedule()) Bonus = row->Purse / 100 * 100;
    // The list keeps the order of GetPlayerStrokesRanks, less the golfers that AddGolferRow skips.
    for (const PlayerData& player : tournament.GetPlayerStrokesRanks()) {
        AddGolferRow(RankDataList, player,
                     {std::to_string(GetMatchData(player.stats, MatchDataId::ERNING)),
                      std::to_string(GetMatchData(player.stats, MatchDataId::WORLD_POINT))});
    }
}
