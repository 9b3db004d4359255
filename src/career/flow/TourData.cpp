/*
 * Works out what a tour offers at a given moment and builds its leaderboard from the holes
 * revealed by then. Each row adds up its own holes when it is made, but gets its place only once
 * the rows are complete and sorted. The play-off comes last because it overrides places that the
 * sort has set. Finished rows do not follow the clock: a later moment needs a new TourStandings.
 */
#include "career/flow/TourData.h"

#include <algorithm>
#include <numeric>

#include "career/flow/Standings.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCourses.h"

// The order of the checks matters. A tour that the golfer hasn't entered stays at CanSignUp even
// after its end date, and one whose start date equals `now` still counts as not started.
TourState GetTourState(const MatchSchedule& tournament, Date now) {
    if (tournament.startDate >= now) return TourState::NotStarted;
    if (!HasPlayer(tournament)) return TourState::CanSignUp;
    if (tournament.endDate >= now) return TourState::Playing;
    return HasIndividualReward(tournament) ? TourState::CanClaimPrize : TourState::End;
}

TourRankItemData::TourRankItemData(const PlayerData& player, const MatchSchedule& tournament, Date now)
    : RankItemData(player), PlayerId(player.playerId), playoffBattleData(tournament.playoffBattleData) {
    const auto& pars = Course(tournament).Holes.Array;
    const std::vector<int> holes = GetIndividualTourHoles(player, now);
    THRU = static_cast<int>(holes.size());
    for (std::size_t hole = 0; hole < std::min(holes.size(), pars.size()); ++hole) {
        Strokes += holes[hole];
        eagleCount += holes[hole] == -2;
        albatrossCount += holes[hole] < -2;
        // `holes` has results against par, so result plus par gives the strokes: -2 on a par 3 is
        // one stroke and counts as an eagle too, -3 on a par 4 also as an albatross.
        hioCount += holes[hole] + pars[hole] == 1;
    }
    hasHIO = hioCount > 0;
    isEnd = holes.size() >= pars.size();
    CountryId = Country(player);
    Figures = {Utility::GetStrokesStr(Strokes), isEnd ? "F" : std::to_string(THRU), std::to_string(eagleCount),
               std::to_string(albatrossCount)};
}

void TourRankItemData::SetRank(int rank, bool isEquel) {
    Rank = rank;
    RankT = std::string(isEquel ? 1 : 0, 'T');
}

TourStandings::TourStandings(const MatchSchedule& tournament, Date now)
    : TourStandings(tournament, now, GetTourState(tournament, now) == TourState::End) {}

TourStandings::TourStandings(const MatchSchedule& tournament, Date now, bool shouldApplyPlayOff) {
    if (tournament.battleDatas.empty()) return;
    for (const PlayerData* player : GetPlayerTotalRanks(*tournament.battleDatas.front())) {
        RunAndLogMissingData("Tour , golfer", player->playerId,
                             [&] { rows.push_back(std::make_shared<TourRankItemData>(*player, tournament, now)); });
    }
    SortAndRank(rows);
    if (!shouldApplyPlayOff) return;
    // If three golfers were level, the winner gets place 1, the others share place 2, and all
    // three are tagged. Without a matching winner the count is 0 and no row is tagged.
    const auto playOffCount =
        RankPlayOffWinnerFirst(rows, std::ranges::find(rows, PlayOffWinnerId(tournament), &TourRankItemData::PlayerId));
    for (std::ptrdiff_t i = 0; i < playOffCount; ++i) rows[static_cast<std::size_t>(i)]->IsTagged = true;
}

const TourRankItemData* TourStandings::PlayerRow() const {
    const auto myRow = std::ranges::find_if(rows, &TourRankItemData::IsMine);
    return myRow == rows.end() ? nullptr : myRow->get();
}

int TourStandings::RevealedHoleCount() const {
    return std::accumulate(rows.begin(), rows.end(), 0, [](int sum, const auto& row) { return sum + row->THRU; });
}

std::string TourStandings::PlayerRankText() const {
    const TourRankItemData* const myRow = PlayerRow();
    if (!myRow) return "-";
    const int rank = myRow->Rank;
    if (rank == 1 && !myRow->RankT.empty()) return "T1";
    if (i18nManager::GetLanguageType() != "en") return std::to_string(rank);
    constexpr const char* kOrdinalEndings[] = {"th", "st", "nd", "rd"};
    // The tens digit decides first: 112 / 10 % 10 is 1, so 112 gets "th", while 22 goes on to its
    // last digit and gets "nd".
    const bool isTeen = rank / 10 % 10 == 1;
    const char* const ending = isTeen || rank % 10 > 3 ? "th" : kOrdinalEndings[rank % 10];
    return std::to_string(rank) + "<size=48>" + ending + "</size>";
}
