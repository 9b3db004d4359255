/*
 * Builds the rows for the two draft screens from one DraftResult. Both constructors set the header
 * and make their rows with MakeDraftRow; the start screen then mixes them, while the result screen
 * keeps the order of draft.PlayerRanks and adds place and strokes.
 */
#include "career/flow/DraftRankData.h"

#include <algorithm>

#include "career/flow/CareerQueries.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/RunAndLogMissingData.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "engine/base/Random.h"

namespace {
int StrokesOf(const PlayerData& player) { return GetMatchData(player.stats, MatchDataId::TOTAL); }

// A golfer who is not in the tables is shown as "--".
std::shared_ptr<RankItemData> MakeDraftRow(const PlayerData& player) {
    auto row = std::make_shared<RankItemData>();
    // The placeholders are set before the lookups, so what the lambda doesn't reach keeps them.
    // Figures has one entry either way, which keeps the strokes added later in second position.
    row->PlayerName = "--";
    row->Figures = {""};
    row->IsMine = IsPlayer(player);
    RunAndLogMissingData("Draft , golfer", player.playerId, [&] {
        row->PlayerName = Name(player);
        row->CountryId = Country(player);
        row->Figures = {std::to_string(Age(player))};
    });
    return row;
}

// Needs draft.ScheduleData to be set.
void SetHeader(ResultHeader& header, const DraftResult& draft) {
    header.Time = draft.ScheduleData->endDate;
    header.StageName = UIDataManager::GetDraftName(draft.MatchId);
}
}  // namespace

std::vector<SharedPlace> PlacesOf(const DraftResult& draft) { return PlacesOf(draft.PlayerRanks, StrokesOf); }

VONormalDraftRankStartData::VONormalDraftRankStartData(const DraftResult& draft) {
    SetHeader(*this, draft);
    std::ranges::transform(draft.PlayerRanks, std::back_inserter(PlayerTotalRanks), MakeDraftRow);
    Random::Shuffle(PlayerTotalRanks);
    const auto myRow = std::ranges::find_if(PlayerTotalRanks, [](const auto& row) { return row->IsMine; });
    // Has to follow the shuffle, which would move the row away again. The row that was first takes
    // the freed position.
    if (myRow != PlayerTotalRanks.end()) std::iter_swap(myRow, PlayerTotalRanks.begin());
}

VONormalDraftRankData::VONormalDraftRankData(const DraftResult& draft) {
    SetHeader(*this, draft);
    const auto places = PlacesOf(draft);
    for (int i = 0; i < static_cast<int>(places.size()); ++i) {
        // With SelectCount 2 and four golfers the list is two rows, the title, two rows. From here
        // on i no longer matches the index in PlayerTotalRanks. If everyone moves up, no title is
        // added.
        if (i == draft.SelectCount) {
            PlayerTotalRanks.push_back(std::make_shared<RankItemData>());
            PlayerTotalRanks.back()->Title = i18nManager::i18n("cs_below_players_eliminated");
        }
        const auto row = MakeDraftRow(draft.PlayerRanks[i]);
        row->Rank = places[i].rank;
        if (places[i].tied && !row->IsTop3()) row->RankT += 'T';  // places with a medal are shown without the T
        row->Figures.push_back(Utility::GetStrokesStr(StrokesOf(draft.PlayerRanks[i])));
        // Decided by position, not by place: with SelectCount 10, the golfers at i = 9 and i = 10
        // may share a place, yet only the first is tagged.
        row->IsTagged = i < draft.SelectCount;
        PlayerTotalRanks.push_back(row);
    }
}
