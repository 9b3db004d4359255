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

TourState GetTourState(const MatchSchedule& event, Date now) {
    if (event.startDate >= now) return TourState::Wait;
    if (!HasPlayer(event)) return TourState::NeedReg;
    if (event.endDate >= now) return TourState::Playing;
    return HasIndividualReward(event) ? TourState::NeedGet : TourState::End;
}

TourRankItemData::TourRankItemData(const PlayerData& player, const MatchSchedule& event, Date now)
    : RankItemData(player), PlayerId(player.playerId), playoffBattleData(event.playoffBattleData) {
    const auto& pars = Course(event).Holes.Array;
    const std::vector<int> holes = GetIndividualTourHoles(player, now);
    THRU = static_cast<int>(holes.size());
    for (std::size_t hole = 0; hole < std::min(holes.size(), pars.size()); ++hole) {
        Strokes += holes[hole];
        eagleCount += holes[hole] == -2;
        albatrossCount += holes[hole] < -2;
        hioCount += holes[hole] + pars[hole] == 1;
    }
    hasHIO = hioCount > 0;
    isEnd = holes.size() >= pars.size();
    CountryId = static_cast<int>(Country(player));
    Figures = {Utility::GetStrokesStr(Strokes), isEnd ? "F" : std::to_string(THRU), std::to_string(eagleCount),
               std::to_string(albatrossCount)};
}

void TourRankItemData::SetRank(int rank, bool isEquel) {
    Rank = rank;
    RankT = std::string(isEquel ? 1 : 0, 'T');
}

TourStandings::TourStandings(const MatchSchedule& event, Date now)
    : TourStandings(event, now, GetTourState(event, now) == TourState::End) {}

TourStandings::TourStandings(const MatchSchedule& event, Date now, bool isSettled) {
    if (event.battleDatas.empty()) return;
    for (const PlayerData* player : GetPlayerTotalRanks(*event.battleDatas.front())) {
        RunAndLogMissingData("Tour , golfer", player->playerId,
                             [&] { rows.push_back(std::make_shared<TourRankItemData>(*player, event, now)); });
    }
    SortAndRank(rows);
    if (!isSettled) return;
    const auto level =
        ApplyPlayOffResult(rows, std::ranges::find(rows, PlayOffWinner(event), &TourRankItemData::PlayerId));
    for (std::ptrdiff_t i = 0; i < level; ++i) rows[static_cast<std::size_t>(i)]->IsTagged = true;
}

const TourRankItemData* TourStandings::PlayerRow() const {
    const auto mine = std::ranges::find_if(rows, &TourRankItemData::IsMine);
    return mine == rows.end() ? nullptr : mine->get();
}

int TourStandings::RevealedHoleCount() const {
    return std::accumulate(rows.begin(), rows.end(), 0, [](int sum, const auto& row) { return sum + row->THRU; });
}

std::string TourStandings::MyPlaceText() const {
    const TourRankItemData* const mine = PlayerRow();
    if (!mine) return "-";
    const int place = mine->Rank;
    if (place == 1 && !mine->RankT.empty()) return "T1";
    if (i18nManager::GetLanguageType() != "en") return std::to_string(place);
    constexpr const char* kOrdinalEndings[] = {"th", "st", "nd", "rd"};
    const bool isTeen = place / 10 % 10 == 1;
    const char* const ending = isTeen || place % 10 > 3 ? "th" : kOrdinalEndings[place % 10];
    return std::to_string(place) + "<size=48>" + ending + "</size>";
}
