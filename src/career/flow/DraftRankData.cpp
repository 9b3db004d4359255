#include "career/flow/DraftRankData.h"

#include <algorithm>

#include "career/flow/Queries.h"
#include "career/flow/Standings.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/SkipMissing.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "engine/base/Random.h"

namespace {
struct DraftRow : RankItemData {
    explicit DraftRow(const PlayerData& player) : Strokes(GetMatchData(player.stats, MatchDataId::TOTAL)) {
        PlayerName = "--";
        SkipMissing("Draft , golfer", player.playerId, [&] {
            PlayerName = Name(player);
            CountryId = static_cast<int>(Country(player));
            Figures = {std::to_string(Age(player))};
        });
        IsMine = IsPlayer(player);
    }
    // A medal says enough.
    void SetRank(int rank, bool isEqual) { Rank = rank, RankT = isEqual && !IsTop3() ? "T" : ""; }
    int Strokes;
};

void SetHead(ResultHead& head, const DraftResult& draft) {
    head.Time = draft.ScheduleData->endDate;
    head.StageName = UIDataManager::GetPromotionName(draft.MatchId);
}
}  // namespace

VONormalDraftRankStartData::VONormalDraftRankStartData(const DraftResult& draft) {
    SetHead(*this, draft);
    for (const PlayerData& player : draft.PlayerRanks) PlayerTotalRanks.push_back(std::make_shared<DraftRow>(player));
    Random::Shuffle(PlayerTotalRanks);
    const auto mine = std::ranges::find_if(PlayerTotalRanks, [](const auto& row) { return row->IsMine; });
    if (mine != PlayerTotalRanks.end()) std::iter_swap(mine, PlayerTotalRanks.begin());
}

VONormalDraftRankData::VONormalDraftRankData(const DraftResult& draft) {
    SetHead(*this, draft);
    std::vector<std::shared_ptr<DraftRow>> rows;
    for (const PlayerData& player : draft.PlayerRanks) {
        rows.push_back(std::make_shared<DraftRow>(player));
        rows.back()->Figures.push_back(Utility::GetStrokesStr(rows.back()->Strokes));
        rows.back()->IsTagged = static_cast<int>(rows.size()) <= draft.SelectCount;
    }
    SetPlaces(rows);
    PlayerTotalRanks.assign(rows.begin(), rows.end());
    const auto firstOut = std::ranges::find_if(PlayerTotalRanks, [](const auto& row) { return !row->IsTagged; });
    if (firstOut == PlayerTotalRanks.end()) return;
    auto line = std::make_shared<RankItemData>();
    line->Title = i18nManager::i18n("cs_below_players_eliminated");
    PlayerTotalRanks.insert(firstOut, std::move(line));
}
