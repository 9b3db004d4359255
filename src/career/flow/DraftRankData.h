// View data of a draft from one tier to the next: who takes part (NormalDraftRankStartUI) and who moves up
// (NormalDraftRankUI).
#pragma once

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "career/flow/Standings.h"

class DraftResult;

// The places of `draft.PlayerRanks`. Equal strokes share one.
std::vector<SharedPlace> PlacesOf(const DraftResult& draft);

// Name, flag and age. The player's golfer comes first, the others in random order.
struct VONormalDraftRankStartData : ResultHead {
    VONormalDraftRankStartData() = default;
    explicit VONormalDraftRankStartData(const DraftResult& draft);
    RankRows PlayerTotalRanks;
};

// Place, name, flag, age and strokes. Golfers who move up are tagged and stand above a title row.
struct VONormalDraftRankData : ResultHead {
    VONormalDraftRankData() = default;
    explicit VONormalDraftRankData(const DraftResult& draft);
    RankRows PlayerTotalRanks;
};
